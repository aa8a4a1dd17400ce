import { useGlobalData, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { ReloadingReport } from '@/components/report/ReloadingReport';
import { openScanner } from '@/core/scan/openScanner';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { CheckGoodsStore } from './CheckGoodsStore';

/** The deliveries to check. The code of a bill opens its check. */
export const CheckGoodsScreen = withLocalStore(function CheckGoods() {
  const { t } = useTranslation();
  const { scanCodeByData } = useGlobalData(ScanDataSvc);
  useScannerCodes(scanCodeByData);
  const openCamera = () => openScanner(scanCodeByData);
  return (
    <ReloadingReport
      event="CheckGoodsSuccess"
      rightItem={<HeaderIcon name="scan" label={t('_scan.title')} onPress={openCamera} />}
    />
  );
}, CheckGoodsStore);
