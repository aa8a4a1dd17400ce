/*
 * Shows the deliveries to check and takes codes from the scan button as well as from the scanner
 * hook. Both use one handler, which looks for a bill first and passes other codes on to the scan
 * service.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { Keyboard } from 'react-native';
import { ReloadingReport } from '@/components/report/ReloadingReport';
import { openScanner } from '@/core/scan/openScanner';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { CheckGoodsStore } from './CheckGoodsStore';

/** The deliveries to check. The code of a bill opens its check. */
export const CheckGoodsScreen = withLocalStore(function CheckGoods() {
  const { t } = useTranslation();
  const store = useLocalStore<CheckGoodsStore>();
  const { scanCodeByData } = useGlobalData(ScanDataSvc);

  async function openScanned(code: string) {
    // The keyboard is closed only if a bill was found. The order matters, as a bill's code should
    // not be handled as goods.
    if (await store.searchBillNo(code)) Keyboard.dismiss();
    else await scanCodeByData(code);
  }
  // The callers don't wait for the promise, so a failure has to be caught and shown here.
  const handleCode = (code: string) => void openScanned(code).catch(alertHelper.alert);
  useScannerCodes(handleCode);

  return (
    <ReloadingReport
      event="CheckGoodsSuccess"
      rightItem={<HeaderIcon name="scan" label={t('_scan.title')} onPress={() => openScanner(handleCode)} />}
    />
  );
}, CheckGoodsStore);
