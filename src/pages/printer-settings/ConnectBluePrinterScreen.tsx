/*
 * Lets the user search for and match a Bluetooth printer, then offers to turn the match into a
 * saved configuration. On consent it puts a fresh Bluetooth draft into the store and opens the
 * edit screen, where the draft is completed and saved.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { ConnectType } from '@client/contract/printerConfig';
import { PrintBleSettingView } from '@client/print-module/scan-screen/PrintBleSettingView';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BleSettingStore } from './BleSettingStore';
import { useBlePrintService } from './useBlePrintService';

function ConnectBluePrinter() {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useModuleStore<BleSettingStore>();
  // Has no value until the service is ready. Until then the page shows only its header.
  const service = useBlePrintService();

  /** A matched printer prints nothing until it is saved for a purpose. A new configuration is one for receipts. */
  function offerToSave() {
    alertHelper.alertConfirm(t('_printing.saveForReceipts'), () => {
      // Must come before the navigation, because the edit screen shows whatever draft the store
      // holds.
      store.addConfig(ConnectType.bluetooth);
      navigation.navigate(store.modeRoute);
    });
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('connectPrinter')} />
      {service && <PrintBleSettingView service={service} matchSuccess={offerToSave} />}
    </View>
  );
}

/**
 * The same store class as the edit screen uses, which is how the draft reaches it.
 */
export const ConnectBluePrinterScreen = withModuleStore(ConnectBluePrinter, BleSettingStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor } });
