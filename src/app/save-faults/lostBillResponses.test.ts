/*
 * Runs bill forms against a live test service and describes, for a shared suite, how each is
 * opened, filled, changed, saved and restarted, and what the posted bill must then contain. All
 * but the sale of an order go through `billForm`, which turns a form class, an operation and a
 * bill kind into such a description. The descriptions are built while the module loads, but
 * service and shop exist only after `beforeAll`, so both are handed over as functions. `stores`
 * and `refusals` carry state between steps: the opened forms, and the errors still to be answered.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { KWError } from '@client/base/request/KWError';
import { VoidedRecord } from '@client/base/request/VoidedRecord';
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import { inventoryOps } from '@client/contract/inventory';
import type { Operation } from '@client/contract/operation';
import { pickingBillOps } from '@client/contract/pickingBills';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { requireGoodsOps } from '@client/contract/requisitions';
import { customerReturnNoticeOps, providerReturnNoticeOps } from '@client/contract/returnNotices';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { transferOutOps } from '@client/contract/transfers';
import { waitFor } from '@testing-library/react-native';
import { billsOf, recordForm, testLostResponses } from '@/app/testing/lostResponses';
import { fieldText } from '@/billing/billRecord';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import { testLine } from '@/billing/lines/testLines';
import { dropDrafts } from '@/billing/testForms';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { BizDistrictPurchaseBillFormStore } from '@/pages/business-district/purchase-form/BizDistrictPurchaseBillFormStore';
import { PurchaseBatchBillFormStore } from '@/pages/purchase-flow/purchase-batch/PurchaseBatchBillFormStore';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseOrderBillFormStore } from '@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormStore';
import { SaleReturnNotiFormStore } from '@/pages/return-notices/customer/SaleReturnNotiFormStore';
import { FactoryReturnNotiFormStore } from '@/pages/return-notices/provider/FactoryReturnNotiFormStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleBillByOrderFormStore } from '@/pages/sale-flow/sale-by-order-form/SaleBillByOrderFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { SampleClothingLendingFormStore } from '@/pages/sample-lending/form/SampleClothingLendingFormStore';
import { fInventoryFormStore } from '@/pages/stock-count/form/fInventoryFormStore';
import { RequireGoodsFormStore } from '@/pages/transfer-flow/require-goods-form/RequireGoodsFormStore';
import { TransferOutFormStore } from '@/pages/transfer-flow/transfer-out-form/TransferOutFormStore';
import { ReceiveReturnFormStore } from '@/pages/wms/picking-bills/ReceiveReturnFormStore';
import { TransferOutPickingStore } from '@/pages/wms/picking-bills/TransferOutPickingStore';
import type { Bill, BillKind } from '../../../local-server/book/Bill';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../../local-server/book/kinds/customerReturnOrder';
import { pickingBillKind } from '../../../local-server/book/kinds/pickingBill';
import { providerReturnNoticeKind } from '../../../local-server/book/kinds/providerReturnNotice';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { requisitionKind } from '../../../local-server/book/kinds/requisition';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { sampleLendingKind } from '../../../local-server/book/kinds/sampleLending';
import { stockTakeKind } from '../../../local-server/book/kinds/stockTake';
import { transferOutKind } from '../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

let service: TestService;
let shop: TestShop;
/**
 * `open` adds every form here, so that drafts can be dropped after a test and `next` can find the
 * form opened last.
 */
const stores: CoreBillFormStore[] = [];
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
afterEach(() => dropDrafts(stores));
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/** What the last save of a form was refused with. The next one answers it, as the user does with the buttons of the question. */
const refusals = new WeakMap<CoreBillFormStore, unknown>();

/**
 * Saves as a user does who tries again: a refusal remembered from the previous call is answered
 * first, then the form is saved. Any error other than a voided record or a change made meanwhile
 * needs no answer, and the same save is simply repeated.
 */
async function save(store: CoreBillFormStore) {
  const refusal = refusals.get(store);
  // Forgotten before it is answered, so one refusal gets one answer. If the answer itself throws,
  // that error reaches the caller without being remembered, and the next call starts with a plain
  // save.
  refusals.delete(store);
  if (refusal instanceof VoidedRecord) await store.continueAsNew();
  else if (refusal instanceof KWError && refusal.msgId === CHANGED_MEANWHILE) {
    // Both values come from the extra information of the error, in the order of the keys. The
    // version decides the branch below: with one, the form saves over that version; without one,
    // it is reopened.
    const [version, settled] = ['version', 'settledByOthers'].map((key) =>
      fieldText(refusal.extErrorInfo, key),
    );
    if (version) await store.saveOver(version, settled!);
    else await store.reopen();
  }
  try {
    await store.save();
  } catch (error) {
    // Remembered and thrown again: the test sees the failure, and the next `save` of the same form
    // knows what to answer.
    refusals.set(store, error);
    throw error;
  }
}

/** Coats by size. */
const linesOf = (pieces: Record<string, number>) =>
  Object.entries(pieces).map(([size, num]) => testLine({ sku: `${COAT}_2_${size}`, num, price: 10 }));

/**
 * Reduces a posted bill to what the entries below can state. An empty `partnerId` falls through to
 * the first of three extra fields that is not null or undefined, then to ''. Lines of 3 and 1
 * pieces in sizes 3 and 4 read `{ 3: 3, 4: 1 }`; of two lines in one size, only the last would
 * show.
 */
const contentOf = ({ partnerId, extra, lines, remark }: Bill) => ({
  partner: partnerId || (extra['invidref'] ?? extra['targetinvid'] ?? extra['receiverId'] ?? ''),
  remark,
  pieces: Object.fromEntries(lines.map(({ sizeId, num }) => [sizeId, Number(num)])),
});

/** `partners` are the customers, suppliers or other shops of the two bills. */
function billForm(
  Form: StoreClass<CoreBillFormStore>,
  operation: Pick<Operation, 'id'>,
  kind: BillKind,
  [first, second]: readonly [string, string],
  { remark = 'Call first', neverCorrects = false } = {},
) {
  // Without an ID or a model the form starts as a new bill. It must be in `stores` before anything
  // else happens, as `next` relies on the last entry.
  function open() {
    const store = container.resolve(Form);
    stores.push(store);
    store.setID('');
    store.setModel(null);
    return store;
  }
  // The lines go in first, because the total that the next call passes on to the payments depends
  // on them.
  async function enter(store: CoreBillFormStore, pieces: Record<string, number>, partner: string) {
    await store.setSkus(linesOf(pieces));
    store.handleTotalSumToPayway();
    // Picks the partner field, whatever it holds, and the required fields whose value is empty,
    // zero or not a number. All of these get the partner's ID, while a required field with another
    // number keeps it. The array is complete before the first update, so updates cannot alter the
    // selection.
    const required = [...store.fromItemsMap.values()].filter(
      (item) => item === store.partnerItem || (item.isRequired && !Number(item.paramValue)),
    );
    for (const { key } of required) store.updateFormItemPropsForKey(key, sameValue(partner));
  }
  return recordForm<CoreBillFormStore>({
    open: async () => open(),
    // The next bill opens behind the success page.
    next: async () => stores.at(-1)!,
    save,
    operation,
    // The remark is entered under both keys, so that one description serves forms that use either
    // of them. `enter` leaves it out, which is why B expects an empty one.
    async enterA(store) {
      await enter(store, { 3: 3, 4: 1 }, first);
      for (const key of ['remark', 'rem']) store.updateFormItemPropsForKey(key, sameValue(remark));
    },
    a: { partner: first, remark, pieces: { 3: 3, 4: 1 } },
    // Index 0 is the line of size 3, since JavaScript lists integer-like keys in ascending order.
    // Its quantity goes from 3 to 5 and size 4 stays at 1, as `change` expects.
    changeA: (store) => store.skuDidChnagedAtIndex({ num: 5 }, 0, COAT),
    change: { pieces: { 3: 5, 4: 1 } },
    // B has a size that A lacks and no remark, so anything left over from A would show in the
    // bill.
    enterB: (store) => enter(store, { 5: 2 }, second),
    b: { partner: second, remark: '', pieces: { 5: 2 } },
    readdress: first
      ? (store) => store.updateFormItemPropsForKey(store.receiverKey!, sameValue(second))
      : undefined,
    neverCorrects,
    records: billsOf(() => shop, kind, contentOf),
    colleague: { remark: 'Checked' },
    // Stands in for a restart of the app. The draft must be written before the new form loads it,
    // or an older one or none could be found. The new form also joins `stores`, so `next` returns
    // it from then on.
    async restart(store) {
      await store.draft.written;
      store.draft.cancelTimer();
      const next = open();
      next.restoreDraft((await next.loadCacheFormData())!);
      return next;
    },
  });
}

/**
 * `as const` makes these pairs rather than arrays of any length, as the last parameter of
 * `billForm` demands.
 */
const customers = ['2001', '2002'] as const;
const providers = ['9001', '9002'] as const;
const shops = ['2', '3'] as const;

const returnOrder = billForm(ReceiveReturnFormStore, returnOrderOps.save, customerReturnOrderKind, customers);

/**
 * Wraps the `open` of `billForm`, so the form is still registered in `stores`.
 */
async function openReturnOrder() {
  const store = (await returnOrder.open()) as ReceiveReturnFormStore;
  // The location arrives some time after opening. `enter` writes the partner's ID into empty
  // required fields, so entering too early could put a customer where the location belongs.
  await waitFor(() => expect(store.fromItemsMap.get('wmsLocatId')?.paramValue).toBeTruthy());
  return store;
}

/** The order is A already. */
const saleOfOrder = recordForm<SaleBillByOrderFormStore>({
  async open() {
    // Indexes 0 and 1 become sizes 3 and 4, with 3 and 1 pieces, which is the content of `a`.
    const lines = [3, 1].map((num, index) =>
      pricedLine(
        { styleId: COAT, colorId: '2', sizeId: `${index + 3}` },
        { num: `${num}`, price: '10', cost: '5' },
      ),
    );
    // Posted straight into the book, so the only save that goes through the form is that of the
    // sale. Every opening posts an order of its own.
    const { id } = shop.book.post(
      saleOrderKind,
      { shopId: '1', partnerId: customers[0], remark: 'Call first', lines },
      { operatorId: '101' },
    );
    const store = container.resolve(SaleBillByOrderFormStore);
    stores.push(store);
    store.setID(id);
    await store.loadForm();
    return store;
  },
  save,
  operation: saleBillOps.saveByOrder,
  // Loading the order has already filled the form.
  enterA() {},
  a: { partner: customers[0], remark: 'Call first', pieces: { 3: 3, 4: 1 } },
  // Size 3 goes from the 3 pieces ordered to 2, so the changed sale takes less than the order has.
  changeA: (store) => store.skuDidChnagedAtIndex({ num: 2 }, 0, COAT),
  change: { pieces: { 3: 2, 4: 1 } },
  neverCorrects: true,
  records: billsOf(() => shop, saleKind, contentOf),
  colleague: { remark: 'Checked' },
});

// The stock count has no partner: its empty IDs leave `readdress` undefined. The purchase from
// several providers names one provider twice, so its A and B differ in pieces and remark only.
testLostResponses(() => service, {
  'sales bill': billForm(SaleBillFormStore, saleBillOps.save, saleKind, customers),
  purchase: billForm(PurchaseBillFormStore, purchaseBillOps.save, purchaseKind, providers),
  'stock count': billForm(fInventoryFormStore, inventoryOps.saveStockTake, stockTakeKind, ['', ''], {
    remark: '',
  }),
  'sale order': billForm(SaleOrderBillFormStore, saleOrderOps.save, saleOrderKind, customers),
  'purchase from a partner': billForm(
    BizDistrictPurchaseBillFormStore,
    purchaseBillOps.save,
    purchaseKind,
    providers,
  ),
  'purchase order': billForm(PurchaseOrderBillFormStore, purchaseOrderOps.save, purchaseOrderKind, providers),
  'sample lending': billForm(
    SampleClothingLendingFormStore,
    sampleLendingOps.save,
    sampleLendingKind,
    customers,
  ),
  transfer: billForm(TransferOutFormStore, transferOutOps.save, transferOutKind, shops),
  requisition: billForm(RequireGoodsFormStore, requireGoodsOps.save, requisitionKind, shops),
  'return notice of a customer': billForm(
    SaleReturnNotiFormStore,
    customerReturnNoticeOps.save,
    customerReturnNoticeKind,
    customers,
  ),
  'return notice to a provider': billForm(
    FactoryReturnNotiFormStore,
    providerReturnNoticeOps.save,
    providerReturnNoticeKind,
    providers,
  ),
  'purchase from several providers': billForm(
    PurchaseBatchBillFormStore,
    purchaseBillOps.saveBatch,
    purchaseKind,
    ['9012', '9012'],
    { neverCorrects: true },
  ),
  'return order': { ...returnOrder, open: openReturnOrder },
  'picking of a transfer': billForm(
    TransferOutPickingStore,
    pickingBillOps.createManually,
    pickingBillKind,
    shops,
    { neverCorrects: true },
  ),
  'sale of an order': saleOfOrder,
});
