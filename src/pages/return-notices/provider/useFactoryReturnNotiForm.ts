/*
 * Builds the configuration of the page for a notice to a provider. useGoodsEntry supplies the ways
 * to enter goods, and useReturnNoticeForm the handlers and the flags that say what may be done.
 * The result joins the two: canSave governs the entry of goods and the save button, canStockOut
 * the second button.
 */
import { i18n } from '@client/base/i18n/i18n';
import { providerPicker } from '@/billing/purchase/providerPicker';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { useReturnNoticeForm } from '../useReturnNoticeForm';
import type { FactoryReturnNotiFormStore } from './FactoryReturnNotiFormStore';
import type { ReturnGoodsNotiParams } from './ReturnGoodsNotiParams';

/** Everything that the page of a notice to a provider does. */
export function useFactoryReturnNotiForm(
  store: FactoryReturnNotiFormStore,
  { id, refresh = () => {} }: ReturnGoodsNotiParams = {},
): BillFormConfig {
  const { t } = i18n;
  // Quantities are entered as positive numbers although the goods leave; the minus sign appears in
  // the purchase that the stock-out books.
  const entry = useGoodsEntry(store, {
    canEditPrice: store.hasMoneyRight,
    noBeNegative: true,
    lineEditor: { discountHidden: true, priceHidden: !showsMoney(store) },
  });
  // The texts are keys, which the shared hook shows when one of its checks fails.
  const notice = useReturnNoticeForm(store, id, {
    texts: {
      partnerChanged: 'supplierChangedSaveFirst',
      dateChanged: 'supplierNoticeDateChanged',
      noPartner: 'selectSupplierForReturn',
    },
    refresh,
  });
  // If canSave is false, its spread adds nothing: the goods bar and the panes are missing and the
  // rows are read-only. The stock-out button doesn't depend on canSave.
  return {
    onMore: notice.onMore,
    pickers: { dwId: providerPicker(store) },
    ...(notice.canSave && {
      goodsBar: {
        onAddClick: entry.openGoodsList,
        onScanClick: entry.openScanPage,
        onlyWantMode: true,
        goodsWanted: false,
      },
      panes: entry.panes,
    }),
    rows: notice.canSave ? enteredRows(store, entry) : { isReadOnly: true },
    bottomBar: {
      showConfirm: store.showConfirm && notice.canSave,
      confirmTitle: t('save'),
      onConfimClick: notice.save,
      isShowFinished: store.showConfirm && notice.canStockOut,
      finishTitle: t('stockOut'),
      onFinishConfimClick: notice.stockOut,
    },
  };
}
