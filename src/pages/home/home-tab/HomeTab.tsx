import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export function HomeTab() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.page}>
      <EText style={styles.text}>{t('pageNotBuilt')}</EText>
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, justifyContent: 'center', backgroundColor: colors.primaryGroupBackgroundColor },
    text: { textAlign: 'center', fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
  });
