import { useTranslation } from '@client/base/i18n/localization';
import { PrintBleSettingView } from '@client/print-module/scan-screen/PrintBleSettingView';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { useBlePrintService } from './useBlePrintService';

export function ConnectBluePrinterScreen() {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const service = useBlePrintService();
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('y9zg5a7')} />
      {service && <PrintBleSettingView service={service} />}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor } });
