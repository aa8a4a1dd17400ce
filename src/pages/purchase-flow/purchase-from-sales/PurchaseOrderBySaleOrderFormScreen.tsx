/*
 * Shows the form in which the needs of sale orders become an order to one provider. The route's
 * params go into the store first, then the bill is opened, and from there the frame draws the
 * store's items and lines. Entry of goods is limited to the quantities of lines that were loaded:
 * scanning gives a notice and there is no list of goods to pick from. Saving passes through the
 * checks below and ends on the success page.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { OrderNeedParams } from '@client/contract/purchaseOrders';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { pickStaff } from '@/billing/items/itemPickers';
import type { BillLine } from '@/billing/lines/billLine';
import { checkBusinessDate, checkRequired } from '@/billing/save/saveChecks';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { pickOwnCharges, pickStockShop } from '@/billing/screen/billPickers';
import { replaceFormBySuccess } from '@/billing/screen/replaceFormBySuccess';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseOrderBySaleOrderFormStore } from './PurchaseOrderBySaleOrderFormStore';

/**
 * Serves both as the type of the route and as the name of the screen to replace after saving, so
 * that the two cannot differ.
 */
const ROUTE = 'PurchaseOrderBySaleOrderForm';

const PurchaseOrderBySaleOrderForm = observer(function PurchaseOrderBySaleOrderForm({
  navigation,
  route: { params },
}: ScreenProps<typeof ROUTE>) {
  const store = useLocalStore<PurchaseOrderBySaleOrderFormStore>();
  const { t } = useTranslation();
  useLayoutEffect(() => {
    // Bill forms report on their route whether they have goods.
    const { selvoHasGoods: _, ...needs }: OrderNeedParams & Pick<BillFormParams, 'selvoHasGoods'> = params;
    // The store sends this object as the request's jsonparam, so it may hold nothing but the
    // needs. It must be set before the bill loads, since requestBill throws without it.
    store.params = needs;
  }, [store, params]);
  // A new order has no id of its own yet, so the form is opened under the id of the provider it
  // buys from.
  useBillOpening(store, { id: String(params.offerid) });
  // Prices and discounts were settled when the lines were loaded, so the editor hides both and
  // leaves the quantities to enter.
  const entry = useGoodsEntry(store, {
    refillPay: false,
    canEditPrice: false,
    noBeNegative: true,
    lineEditor: { discountHidden: true, priceHidden: true },
  });

  // Lines of zero pieces do not count: quantities of 0 and 0 are refused with a message, while 0
  // and 3 pass.
  function checkOrders({ orderedLines }: PurchaseOrderBySaleOrderFormStore): boolean {
    if (!orderedLines.length) toast.show(t('enterQuantityAboveZero'));
    return orderedLines.length > 0;
  }
  const road = useSaveRoad(store, {
    checks: [checkOrders, checkRequired, checkBusinessDate],
    skipsSettlement: true,
    // The success page takes the place of this route, so that going back does not return to a form
    // that has been saved.
    openSuccess: (config) => replaceFormBySuccess(navigation, ROUTE, config),
  });

  // The customer is named only where the SKUs of orders are not merged, as a merged line need not
  // belong to one customer. A line without customer information gets just the two stock notes.
  function notesOf({ clientInfo, availableNum, invnum }: BillLine): string[] {
    const customers = store.bizParamStore.orderMergeSkus() ? '' : clientInfo;
    return [
      ...(customers ? [t('labelValue', { label: t('customerField'), value: customers })] : []),
      t('labelValue', { label: t('availableStock'), value: availableNum }),
      t('labelValue', { label: t('stock'), value: invnum }),
    ];
  }

  return (
    <BillFormFrame
      store={store}
      config={{
        pickers: {
          respopid: pickStaff,
          invid: (item, form) => pickStockShop(item, store, form),
          flag: () => pickOwnCharges(store),
        },
        goodsHead: store.appStore.isVavUzo && (
          <LabelledSwitch
            label={t('deductInventorySwitch')}
            testID="provider_order_deduct_inventory_switch"
            value={store.deductInventory}
            onChange={(isDeducted) => store.setDeductInventory(isDeducted)}
          />
        ),
        // Only the goods that the sale orders need can be ordered.
        onScannerCode: () => scanFeedback.notOnBill(),
        rows: { onPressOneDetailItem: entry.editLine, lineNotes: notesOf },
        payment: showsMoney(store) && {},
        // Only needed goods can be ordered, so there is no goods list.
        panes: { skuDidChanged: entry.skuDidChnaged, hiddenCustomerCornerMark: true, showsPayment: true },
        bottomBar: {
          confirmTitle: road.confirmTitle,
          onConfimClick: road.confirm,
          ...(store.usertStore.horizontalMode && { subBtnItems: store.bottomBtnItems }),
          // The same picker serves the flag item, so the charges can be entered from either place.
          onSubBtnClick: () => pickOwnCharges(store),
        },
      }}
    />
  );
});

/**
 * Supplies the store that useLocalStore returns in the form above.
 */
export const PurchaseOrderBySaleOrderFormScreen = withLocalStore(
  PurchaseOrderBySaleOrderForm,
  PurchaseOrderBySaleOrderFormStore,
);
