import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Pressable, StyleSheet } from 'react-native';
import { useTheme } from '@/theme/useTheme';

export function FilterButton({ onPress }: { onPress?(): void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Pressable role="button" aria-label={t('filter')} style={styles.button} onPress={onPress}>
      <IconFont name="filter" size={22} color={colors.primaryInfoColor} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, minHeight: 40, alignItems: 'center', justifyContent: 'center' },
});
