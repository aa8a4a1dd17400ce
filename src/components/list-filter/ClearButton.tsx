import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Pressable } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { getFilterFieldStyles } from './filterFieldStyles';

export function ClearButton({ onPress }: { onPress(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getFilterFieldStyles);
  const { colors } = useTheme();
  return (
    <Pressable role="button" aria-label={t('clear')} style={styles.clear} onPress={onPress}>
      <IconFont name="close" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}
