/*
 * Tests what happens to input on a form that was loaded from an existing bill when the app is
 * closed, the bill changes or a save gets no answer. An entry of `forms` posts the source, opens
 * the store and enters something. start() sets up the shop and session and returns show(), which
 * can be called repeatedly to play a restart, as the stored drafts outlive the mounted page. The
 * tests compare form hashes, the keys of stored drafts and the bills in the book. They answer the
 * question about a draft by calling the callbacks given to alertConfirm.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { deliveryAheadOps } from '@client/contract/deliveriesAhead';
import type { Operation } from '@client/contract/operation';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { saleBillOps } from '@client/contract/saleBills';
import { PickingBillType } from '@client/contract/warehouse';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import type { LineCounter } from '@/billing/counting/LineCounter';
import { sameValue } from '@/billing/items/billFormItem';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { storedDrafts } from '@/billing/testForms';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { PurchaseBillByOrderFormStore } from '@/pages/purchase-flow/purchase-by-order-form/PurchaseBillByOrderFormStore';
import { PurchaseOrderBySaleOrderFormStore } from '@/pages/purchase-flow/purchase-from-sales/PurchaseOrderBySaleOrderFormStore';
import { WaitPurchaseFormStore } from '@/pages/purchase-flow/wait-purchase/WaitPurchaseFormStore';
import { SaleReturnNotiFormStore } from '@/pages/return-notices/customer/SaleReturnNotiFormStore';
import { SaleBillByOrderFormStore } from '@/pages/sale-flow/sale-by-order-form/SaleBillByOrderFormStore';
import { TransferOutByRequireFormStore } from '@/pages/transfer-flow/answer-requisition/TransferOutByRequireFormStore';
import { CheckGoodsFormStore } from '@/pages/transfer-flow/check-goods/CheckGoodsFormStore';
import type { CheckGoodsParams } from '@/pages/transfer-flow/check-goods/CheckGoodsParams';
import { DeliverBillVerifyStore } from '@/pages/wms/check-goods/DeliverBillVerifyStore';
import { PickingBillCheckStore } from '@/pages/wms/check-goods/PickingBillCheckStore';
import { ReceiveReturnGoodsFormStore } from '@/pages/wms/received-returns/ReceiveReturnGoodsFormStore';
import type { Bill, BillInput, BillKind } from '../../../local-server/book/Bill';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../../local-server/book/kinds/customerReturnOrder';
import { deliveryAheadKind } from '../../../local-server/book/kinds/deliveryAhead';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { requisitionKind } from '../../../local-server/book/kinds/requisition';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { transferOutKind } from '../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../local-server/book/lines';
import { createPickings } from '../../../local-server/book/picking/createPickings';
import { finishPicking } from '../../../local-server/book/picking/pickGoods';
import { sendPicked } from '../../../local-server/book/picking/sendPicked';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import { WAREHOUSE } from '../../../local-server/seed/params';
import { COAT, TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

const BY = { operatorId: '101' };

/**
 * Replaced before each test, so nothing posted in one test is in the book of the next.
 */
let service: TestService;
beforeEach(async () => {
  service = await TestService.start();
});
afterEach(async () => {
  jest.restoreAllMocks();
  // The key-value store is shared by the module and not owned by the service. A draft left here
  // would be offered in the next test and be counted by drafts().
  await keyValueStore.clear();
  await service.stop();
});

/**
 * Reads the storage at every call, so the result is current but not updated later. Await
 * `draft.written` first where a write may still be under way.
 */
const drafts = () => [...storedDrafts().keys()];

/**
 * Sets the count of the first goods row. Rows of other types are filtered out, and the bill must
 * have been loaded, because there is no row before that. A `num` of 0 takes a count back.
 */
function count(store: CoreBillFormStore & { counter: LineCounter }, num = 1) {
  const [line] = store.lineRows.filter((row) => row.itemType === 'sku');
  store.counter.handleCheckCountChanged(line!, num);
}

/**
 * Changes the head and a line, so a draft has to restore both. The first size goes from the 5 that
 * was posted to 1.
 */
function editLine(store: CoreBillFormStore) {
  store.updateFormItemPropsForKey('remark', sameValue('Call first'));
  store.skuDidChnagedAtIndex({ num: 1 }, 0, COAT);
}

/**
 * What a test needs to know about one form. source() runs once per test, while open() runs at
 * every show() with the id that source() returned.
 */
interface Form {
  open(id: string): CoreBillFormStore;
  /** What the form loads after its bill has arrived. */
  isComplete?(store: CoreBillFormStore): boolean;
  /** Adds the bill that it is opened for, and returns its id. */
  source(shop: TestShop): string;
  /**
   * Must change the form hash, as the tests tell entered from loaded values by it.
   */
  enter(store: CoreBillFormStore): void;
  /** Once it is saved, no list offers its source any more. */
  isFinal?: true;
}

/**
 * One store serves incoming and outgoing transfers, so its type is set before the bill is opened.
 * The outer call fixes the type when the table is built, and the inner one creates the store when
 * it is shown.
 */
const openCheck = (type: CheckGoodsParams['type']) => () => {
  const store = container.resolve(CheckGoodsFormStore);
  store.setType(type);
  return store;
};

/**
 * Two sizes with 5 coats each. A function, so that bills don't share line objects.
 */
const lines = () =>
  ['1', '2'].map((sizeId) =>
    pricedLine({ styleId: COAT, colorId: '1', sizeId }, { num: '5', price: '100', cost: '50' }),
  );

/**
 * `head` can override the shop and the lines. Only the id is returned, because the forms load the
 * bill themselves.
 */
const post = ({ book }: TestShop, kind: BillKind, head: BillInput) =>
  book.post(kind, { shopId: '1', lines: lines(), ...head }, BY).id;

const provider = ({ set }: TestShop) => ({ partnerId: set.table(styles).get(COAT).dwid });

/**
 * Requests, creates and finishes a picking in one go. Sending the goods needs the finished bill,
 * so sendPicked can work with this result directly.
 */
function pick({ book, set }: TestShop): Bill {
  const picking = { billType: PickingBillType.Other, shopId: '1', stockShopId: '1', lines: lines() };
  return finishPicking(book, createPickings(book, set, [picking], BY)[0]!, BY);
}

const forms: Record<string, Form> = {
  'a transfer that has arrived': {
    open: openCheck('transferIn'),
    source: (shop) =>
      post(shop, transferOutKind, { shopId: '2', stockShopId: '2', extra: { invidref: '1' } }),
    enter: (store) => count(store as CheckGoodsFormStore),
    isFinal: true,
  },
  'a transfer that is to leave': {
    open: openCheck('transferOut'),
    // Posted by shop 1 with shop 2 in `invidref`, the reverse of the arriving transfer above.
    source: (shop) => post(shop, transferOutKind, { extra: { invidref: '2' } }),
    enter: (store) => count(store as CheckGoodsFormStore),
  },
  'a transfer whose check is corrected': {
    open: openCheck('transferOut'),
    source(shop) {
      const id = post(shop, transferOutKind, { extra: { invidref: '2' } });
      // Builds a map from line ID to count, with 4 for both lines where 5 were posted. The form
      // therefore opens with an earlier check that differs from the bill.
      const nums = Object.fromEntries(shop.book.get(id).lines.map((line) => [line.id, '4']));
      shop.book.mark(id, { checked: { staffId: '105', time: '2026-01-02 13:00:00', nums } });
      return id;
    },
    // A count of 0 over an earlier 4 is input too. A draft that treated 0 as nothing entered would
    // lose it.
    enter: (store) => count(store as CheckGoodsFormStore, 0),
  },
  'goods that were picked': {
    open: () => container.resolve(PickingBillCheckStore),
    source: (shop) => pick(shop).id,
    enter: (store) => count(store as PickingBillCheckStore),
  },
  'goods that were sent': {
    open: () => container.resolve(DeliverBillVerifyStore),
    // Continues from the finished picking, and the form opens the first bill that sending it
    // produces.
    source: (shop) => sendPicked(shop.book, [pick(shop)], BY)[0]!.id,
    enter: (store) => count(store as DeliverBillVerifyStore),
  },
  'the transfer for a requisition': {
    open: () => container.resolve(TransferOutByRequireFormStore),
    source: (shop) => post(shop, requisitionKind, { shopId: '2', extra: { targetinvid: '1' } }),
    enter: (store) => count(store as TransferOutByRequireFormStore),
  },
  'the purchase of a delivery': {
    open: () => container.resolve(WaitPurchaseFormStore),
    source: (shop) => post(shop, deliveryAheadKind, provider(shop)),
    enter: (store) => count(store as WaitPurchaseFormStore),
  },
  'the purchase of an order': {
    open: () => container.resolve(PurchaseBillByOrderFormStore),
    source: (shop) => post(shop, purchaseOrderKind, provider(shop)),
    enter: editLine,
  },
  'the sale of an order': {
    open: () => container.resolve(SaleBillByOrderFormStore),
    source: (shop) => post(shop, saleOrderKind, { partnerId: shop.ann }),
    enter: editLine,
  },
  'the return notice of a customer': {
    open: () => container.resolve(SaleReturnNotiFormStore),
    source: (shop) => post(shop, customerReturnNoticeKind, { partnerId: shop.ann }),
    // This form has editable lines and counts, so both are entered. The count of 0 must come back
    // from the draft just like the edit.
    enter(store) {
      editLine(store);
      count(store as SaleReturnNotiFormStore, 0);
    },
  },
  'the return order of a customer': {
    open: () => container.resolve(ReceiveReturnGoodsFormStore),
    // The lines are posted at 100 and get the price of 340 after the bill has arrived. Comparing
    // hashes before that would mistake the arriving price for a change.
    isComplete: (store) => Boolean(store.skus.every(({ price }) => Number(price) === 340)),
    source: (shop) => post(shop, customerReturnOrderKind, { stockShopId: WAREHOUSE, partnerId: shop.ann }),
    enter: editLine,
    isFinal: true,
  },
  'the purchase order for sale orders': {
    // This form has no bill of its own to load. Its id is that of a provider, and it goes into the
    // parameters before the page is opened.
    open(offerid) {
      const store = container.resolve(PurchaseOrderBySaleOrderFormStore);
      store.params = { offerid };
      return store;
    },
    // Posts the sales order but returns the partner, since the form gathers what is needed from
    // that provider.
    source(shop) {
      post(shop, saleOrderKind, { partnerId: shop.ann });
      return provider(shop).partnerId;
    },
    enter: editLine,
  },
};

/** Adds the bill of a form. `show` opens the form as after a restart of the app. */
async function start({ open, source, isComplete = () => true }: Form) {
  const shop = new TestShop(service);
  // The tests match English messages such as "meanwhile", so they log in with the English account.
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const id = source(shop);
  // The mock shows nothing and leaves the question open. A test answers through the recorded
  // arguments: index 1 accepts the draft, index 2 declines it, and `onBackKey` of index 3
  // dismisses the question.
  const asked = jest.spyOn(alertHelper, 'alertConfirm').mockImplementation(() => {});
  async function show() {
    const store = open(id);
    const page = renderHook(() => useBillOpening(store, { id }));
    // The mock keeps its calls over several shows. After one earlier question this is 1, and the
    // wait below needs a second call to see that this opening has asked.
    const before = asked.mock.calls.length;
    // Opening ends in one of two ways: the timer that stores drafts is running, or the user is
    // being asked about a draft. Going on earlier would enter values into a form that is still
    // loading.
    await waitFor(() =>
      expect(store.draft.realtimeStorageTimer || asked.mock.calls.length > before).toBeTruthy(),
    );
    await waitFor(() => expect(isComplete(store)).toBe(true));
    // Unmounting stands for closing the app. What the form keeps has to be in storage after that.
    return { store, close: () => page.unmount() };
  }
  return { shop, id, asked, show };
}

test.each(Object.entries(forms))(
  'what was entered on %s is offered again after the app was closed, until it is saved',
  async (_, form) => {
    const { enter, isFinal } = form;
    const { asked, show } = await start(form);

    // Opening a bill and leaving it without input must not create a draft, or users would be asked
    // about nothing.
    const unchanged = await show();
    expect(unchanged.store.getAutoBackEnable().canBack).toBe(true);
    unchanged.close();
    expect(drafts()).toEqual([]);

    const killed = await show();
    enter(killed.store);
    // Remembers the state with the input. Store objects can't be compared after a restart, but
    // their hashes can.
    const entered = killed.store.getFormHash();
    killed.close();
    // Neither opening so far had a draft to offer. The question has to appear at the next one.
    expect(asked).not.toHaveBeenCalled();

    const { store, close } = await show();
    // The form shows the loaded bill until the user accepts the draft. Without this check, the
    // equality below could hold for the wrong reason.
    expect(store.getFormHash()).not.toBe(entered);
    // If no question was asked, the optional calls do nothing and the next line fails.
    act(() => asked.mock.lastCall?.[1]?.());
    expect(store.getFormHash()).toBe(entered);
    // Restored input counts as unsaved, so going back needs a confirmation again.
    expect(store.getAutoBackEnable().canBack).toBe(false);
    // Copied before the save removes the draft. Another device would still hold it.
    const onOtherDevice = new Map(keyValueStore.values);
    await store.save();
    close();
    await store.draft.written;
    expect(drafts()).toEqual([]);

    // A finished source can't be opened from a list again, so its old draft has no way to be
    // offered.
    if (isFinal) return;
    // Puts the old draft back although the bill has been saved since. It is in storage, as the
    // next line shows, but opening the form must not offer it.
    for (const [key, value] of onOtherDevice) await keyValueStore.set(key, value);
    expect(drafts()).toHaveLength(1);
    asked.mockClear();
    (await show()).close();
    expect(asked).not.toHaveBeenCalled();
  },
);

// A draft may be picked up on a later day and after a colleague's correction. It should bring back
// the user's input, but neither the old date nor the old partner.
test.each<[string, BillKind]>([
  ['the sale of an order', saleKind],
  ['the purchase of an order', purchaseKind],
  ['the transfer for a requisition', transferOutKind],
])(
  '%s that was left yesterday has the date of today, and the partner that was corrected since',
  async (name, kind) => {
    const form = forms[name]!;
    const { shop, id, asked, show } = await start(form);
    const left = await show();
    form.enter(left.store);
    left.close();
    // The texts are rewritten below. A write that ended later would put today's date back.
    await left.store.draft.written;
    // A requisition has no partner, so for the transfer nothing is corrected and no partner is
    // expected.
    const { partnerId } = shop.book.get(id);
    if (partnerId) shop.book.edit(id, { partnerId: shop.bob }, BY);
    const [today, yesterday] = [dateUtil.currentDate(), '2020-01-01'];
    // Replaces today's date by one in the past within the stored text, which makes the draft look
    // as if it was left then.
    for (const [key, text] of storedDrafts()) await keyValueStore.set(key, text.replaceAll(today, yesterday));

    const { store, close } = await show();
    act(() => asked.mock.lastCall?.[1]?.());
    // Shows that the draft was accepted. Otherwise a fresh form would have the right date and
    // partner too, and the test would prove nothing.
    expect(store.fromItemsMap.get('remark')?.value).toBe(left.store.fromItemsMap.get('remark')?.value);
    await store.save();
    close();
    expect(shop.newBills(kind).at(-1)).toMatchObject({
      prodate: today,
      ...(partnerId && { partnerId: shop.bob }),
    });
  },
);

// Follows the number of drafts of one bill through entering, taking back, dismissing and saving.
// It should go 0, 1, 1, 1, 0.
test('a loaded bill has one draft, and none once its counts were taken back or saved', async () => {
  const { asked, show } = await start(forms['the transfer for a requisition']!);
  const first = await show();
  // The first pass stores a count of 1, the second returns to 0, which equals the loaded form. The
  // draft must then be gone and not be kept with empty counts.
  for (const num of [1, 0]) {
    count(first.store as TransferOutByRequireFormStore, num);
    first.store.cacheFormData();
  }
  await first.store.draft.written;
  expect(drafts()).toEqual([]);
  // Counted again without cacheFormData(), so closing has to store it.
  count(first.store as TransferOutByRequireFormStore);
  first.close();

  const { store, close } = await show();
  // The back key neither accepts nor declines, so the draft has to stay.
  act(() => asked.mock.lastCall?.[3]?.onBackKey?.());
  expect(drafts()).toHaveLength(1);
  // New input after the dismissal replaces the draft of this bill. A second key would mean two
  // drafts for one bill.
  count(store as TransferOutByRequireFormStore, 2);
  store.cacheFormData();
  await store.draft.written;
  expect(drafts()).toHaveLength(1);
  await store.save();
  close();
  expect(drafts()).toEqual([]);
});

// Reloading replaces the bill under a mounted form. Storing drafts has to go on for the new
// version of it.
test('counts are still kept after the transfer was loaded again, because a colleague has corrected it', async () => {
  const { shop, asked, show } = await start(forms['a transfer that has arrived']!);
  const { store, close } = await show();
  count(store as CheckGoodsFormStore, 1);
  // The colleague cuts the transfer from two lines to one, so the store holds an outdated bill and
  // its save is refused.
  shop.book.edit(store.id, { lines: lines().slice(0, 1) }, BY);
  await expect(store.save()).rejects.toThrow('meanwhile');
  await store.reopen();
  // A count of 2 differs from the 1 entered before the reload, so the total below tells which of
  // the two was kept.
  count(store as CheckGoodsFormStore, 2);
  close();

  const next = await show();
  act(() => asked.mock.lastCall?.[1]?.());
  expect((next.store as CheckGoodsFormStore).counter.totalReceiveNum).toBe(2);
  next.close();
});

/**
 * Plays a save whose answer never arrives: input, a rejected save, then a closed app. The form
 * can't know whether the bill was stored, and its draft has to remain for the next opening.
 */
async function loseSave(
  { enter }: Form,
  save: Pick<Operation, 'id'>,
  { store, close }: { store: CoreBillFormStore; close(): void },
) {
  enter(store);
  // Has to be set before save() is called, as it applies to the requests of that operation.
  service.loseAnswer(save, 3);
  await expect(store.save()).rejects.toThrow();
  close();
}

// Repeating a save after a lost answer must not create a second bill, whether the form can
// recognise its own save or is refused.
test.each<[string, Pick<Operation, 'id'>, BillKind]>([
  ['the sale of an order', saleBillOps.saveByOrder, saleKind],
  ['the purchase of an order', purchaseBillOps.saveByOrder, purchaseKind],
  ['the purchase of a delivery', deliveryAheadOps.save, purchaseKind],
  ['the transfer for a requisition', requisitionTransferOps.save, transferOutKind],
])('%s is stored once if the app is closed after a save without a response', async (name, save, kind) => {
  const { shop, asked, show } = await start(forms[name]!);
  // Seeded bills of the kind may exist, so the test compares with their number and not with 0.
  const before = shop.book.validBills(kind).length;
  await loseSave(forms[name]!, save, await show());
  const { store, close } = await show();
  act(() => asked.mock.lastCall?.[1]?.());
  // There are two good outcomes. The repeated save succeeds without storing again, or it is
  // refused with a message, after which the reopened form has nothing left to save.
  await store.save().catch(async (error) => {
    // Without a key the save can't be recognised. The counts may be those that are stored.
    expect(error.message).toMatch(/has been saved for .* meanwhile/);
    await store.reopen();
    expect(store.getAutoBackEnable().canBack).toBe(true);
  });
  close();
  await store.draft.written;
  expect(drafts()).toEqual([]);
  // Exactly one more than before: 0 would mean a lost bill, 2 a duplicate.
  expect(shop.book.validBills(kind)).toHaveLength(before + 1);
});

// Declining drops the last trace of a save with an unknown result, so the user has to be told
// where to look.
test('a user who declines the draft of a sale of an order is told that the sale may be stored', async () => {
  const form = forms['the sale of an order']!;
  const { asked, show } = await start(form);
  await loseSave(form, saleBillOps.saveByOrder, await show());
  // Installed after the lost save, so the expectation sees just the alerts of the second opening.
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const { close } = await show();
  act(() => asked.mock.lastCall?.[2]?.());
  expect(alert).toHaveBeenCalledWith(expect.stringMatching('The list of bills shows whether'));
  close();
  // Closing must not store the declined input again.
  expect(drafts()).toEqual([]);
});
