import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { SmartScannerStore } from '@/core/scan/SmartScannerStore';
import { BillTool } from '../tools/BillTool';
import { BillGoodsAddView } from '../widgets/goods/BillGoodsAddView';
import type { BillFormProps } from './BillFormConfig';

/** The tools of a bill and its ways of adding goods. */
export const GoodsBar = observer(function GoodsBar({
  store,
  config,
  addHidden,
}: BillFormProps & { addHidden?: boolean }) {
  const { t } = useTranslation();
  const { currConnScanner } = useGlobalData(SmartScannerStore);
  const { isCheckAccount, isPDA, RFIDBill } = store.usertStore;

  function turnScanner() {
    store.setGoodsWanted(!store.goodsWanted);
    toast.show(`${t('switchedToPrefix')}${t(store.goodsWanted ? 'takeByScan' : 'returnByScan')}`);
  }

  return (
    <BillGoodsAddView
      leftViews={<BillTool store={store} />}
      addHidden={addHidden}
      scanHidden={isCheckAccount}
      smartCodeShow={Boolean(currConnScanner) || isPDA}
      goodsWanted={store.goodsWanted || !store.isAllowReturnGoods}
      onlyWantMode={!store.isAllowReturnGoods}
      rfid={RFIDBill && Boolean(config.goodsBar?.onRFIDClick)}
      onSmartCodeClick={turnScanner}
      {...config.goodsBar}
    />
  );
});
