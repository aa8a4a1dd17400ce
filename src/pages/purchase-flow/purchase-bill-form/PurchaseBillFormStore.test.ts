/*
 * Tests the purchase bill store against the local server's book. Each test starts the session
 * first, since that provides the goods, the provider and the parameters, and then opens one or
 * more stores on it. The stores are filled by the calls that a form would make. Results are judged
 * by the last request sent, by the server's book, or by opening the saved bill in a new store,
 * which shows what really survived the round trip.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import type { SkuToReceive } from '@client/contract/mergedReceipts';
import { ListType } from '@client/contract/partners';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import { waitFor } from '@testing-library/react-native';
import { BLACK, M, S } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { PayKey } from '@/billing/money/payWays';
import { checkNotEmpty } from '@/billing/save/saveChecks';
import { OnShellTypeEnum } from '@/billing/shelf/OnShellType';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { UserStore } from '@/core/session/UserStore';
import { fetchStockListInProvider, stockInDelivery } from '@/pages/business-district/partnerApi';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { filterRows } from '../../../../local-server/core/sums';
import { skus } from '../../../../local-server/seed/goods';
import { specialGoods } from '../../../../local-server/seed/specialGoods';
import { MultiStockInApi } from '../merged-stock-in/MultiStockInApi';
import { purchaseSession } from '../testPurchaseSession';
import { PurchaseBillFormStore } from './PurchaseBillFormStore';

const CODE = '6900000000017';
const session = purchaseSession();
const open = (id?: string) => session.open(PurchaseBillFormStore, id);
/**
 * Takes the body of the latest save request only, so it must be read before another save. Without
 * any save it is undefined, whatever the type says.
 */
const lastSave = () => session.service.callsOf(purchaseBillOps.save).at(-1)?.params['jsonparam'] as object;

// Three pieces at 20 less one returned make 40. With 30 paid by card, the balance is 30 - 40 =
// -10, which the success page words as a debt of 10.
test('a part payment leaves a debt to the provider, and the bill comes back as it was saved', async () => {
  const { line, mill } = await session.start({ sales_cash_autosum: '0' });
  const store = await open();
  await store.chooseProvider(mill);
  await store.setSkus([line({ num: 3, price: 20 }), line({ num: -1, price: 20 }, M)]);
  store.updateFormItemPropsForKey(PayKey.card, sameValue(30));
  store.updateFormItemPropsForKey('remark', sameValue('By van'));
  const { pk, title, subTitles = [], items = [] } = await store.save();
  expect([title, ...subTitles.map(({ value }) => value), items[1]?.subValue]).toEqual([
    'Purchase saved',
    '¥40',
    '¥30',
    '¥10',
    '(Debt: ¥10)',
  ]);
  expect(lastSave()).toMatchObject({ roundoffNew: '1', finpay_card: 30, finpay_balance: -10 });

  const edited = await open(pk);
  // The test never sets the receiving shop, so its value here shows that a new bill falls back to
  // the shop of the user.
  const shown = ['dwid', 'remark', 'deliverInvid'].map((key) => edited.fromItemsMap.get(key)?.value);
  expect(shown).toEqual(['Mill', 'By van', edited.usertStore.user?.invname]);
  expect([edited.totalsum, edited.historyPayTotal, edited.getAutoBackEnable().canBack]).toEqual([
    40,
    30,
    true,
  ]);
});

// The charge is cut before it is added: 8.9 counts as 8, and 10.3 + 8 = 18.3 becomes 18. Cutting
// only the sum, 19.2, would give 19. The right to amounts must not change this.
test.each([
  ['with', '1'],
  ['without', '0'],
])('a total that is cut down has whole charges, for users %s the right to amounts', async (_, right) => {
  const { goods, line, mill } = await session.start({ sales_need_roundoff: '3' });
  const { id } = filterRows(goods.set.table(specialGoods).all(), { code: 'freight' })[0]!;
  const store = await open();
  store.bizParamStore.updateSensitiveField('purprice', right);
  await store.chooseProvider(mill);
  await store.setSkus([line({ num: 1, price: 10.3 })]);
  store.setSpecialGoods([{ id, name: 'Freight', value: 8.9 }]);
  const { pk } = await store.save();
  // Read from the server's book, so the check doesn't depend on what the store displays, which
  // differs between the two kinds of users.
  expect(bookOf(goods.set).get(pk).total).toBe('18');
});

test("an edit of a partner's delivery keeps what the partner has charged, and the delivery stays stocked in", async () => {
  await session.start();
  const provider = session.service.state.accountSet('7002');
  // A discount is a charge with the quantity -1, so freight and points together add 12 - 5 = 7.
  const charges = [
    ['freight', '1', '12'],
    [POINTS_DISCOUNT, '-1', '5'],
  ].map(([code, num, price]) => {
    // Looked up in the partner's own table, because the sale is posted in the partner's book and
    // not in the user's.
    const { id } = filterRows(provider.table(specialGoods).all(), { code })[0]!;
    return pricedLine({ styleId: id, colorId: '0', sizeId: '0' }, { num: num!, price: price!, cost: '0' });
  });
  // Five shirts at 60.1 are 300.5, and the charges bring that to 307.5. The sale is posted at 307,
  // so a total computed anew from the lines would differ from what was charged.
  const shirts = pricedLine(
    { styleId: '9006', colorId: '3', sizeId: '4' },
    { num: '5', price: '60.1', cost: '40' },
  );
  // The partner has taken off half a yuan.
  const sale = { shopId: '1', partnerId: '7001', lines: [shirts], charges, total: '307' };
  const { billno } = bookOf(provider).post(saleKind, sale, { operatorId: '101' });
  // Asks again at each call, so the same bill number can be looked for before and after the edit.
  const find = async (listType: ListType) =>
    (await fetchStockListInProvider({ listType, pagesize: 0 })).data?.rows?.find(
      (row) => row.billNo === billno,
    );

  // Stocking in creates the purchase bill whose `pk` is edited below.
  const { pk } = await stockInDelivery({ id: (await find(ListType.WATING_STOCK_IN))!.pk });
  const store = await open(pk);
  store.updateFormItemPropsForKey('remark', sameValue('By van'));
  await store.save();
  expect((await open(pk)).totalsum).toBe(307);
  // Saving the edit must not send the delivery back to the list of those that wait.
  expect(await find(ListType.WATING_STOCK_IN)).toBeUndefined();
  expect(await find(ListType.HAS_STOCK_IN)).toBeDefined();
});

test('an edit is refused after a colleague has offset the bill on another purchase', async () => {
  const { line, mill } = await session.start({ sales_cash_autosum: '0' });
  // Leaves the bill unsaved, so that a test can decide when each purchase reaches the server.
  const buy = async () => {
    const store = await open();
    await store.chooseProvider(mill);
    await store.setSkus([line({ num: 1, price: 20 })]);
    return store;
  };
  const { pk } = await (await buy()).save();
  // `edited` has to be loaded before `next` is saved; otherwise it would already know about the
  // offset and there would be no conflict.
  const [edited, next] = [await open(pk), await buy()];
  // The second purchase takes over the 20 of the first one, naming it by its `pk`. That changes
  // the first bill on the server while `edited` still holds the earlier state.
  next.saveVertifyData({ finpay_verifysum: -20, finpay_verifybillids: pk });
  await next.save();
  edited.updateFormItemPropsForKey(PayKey.cash, sameValue(20));
  await expect(edited.save()).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
});

test('a user without the right to purchase prices neither sends nor sees money', async () => {
  const { line, mill } = await session.start();
  const store = await open();
  store.bizParamStore.updateSensitiveField('purprice', '0');
  await store.chooseProvider(mill);
  await store.setSkus([line({ num: 3 })]);
  expect(store.bottomSumItems.flat().map(({ title }) => title)).toEqual(['Total quantity:']);
  const { subTitles = [], items = [] } = await store.save();
  // Looks at the names of the fields and not at their values, so even an amount of 0 in the
  // request would fail the test.
  expect(Object.keys(lastSave()).filter((key) => /^(finpay|total)/.test(key))).toEqual([]);
  // The success page keeps its rows and masks the amounts, rather than leaving the rows out.
  expect([...subTitles, items[2]].map((entry) => entry?.value)).toEqual(['****', '****', '****']);
});

// The keys are compared as one string, so the order of the entries counts as well as their
// presence.
test.each<[string, string | undefined, AppMode, string]>([
  ['a new bill', undefined, AppMode.VEK, 'pending vertify loadPending'],
  ['a new bill in a warehouse', undefined, AppMode.WMS, 'pending loadPending'],
  ['a held bill', '9', AppMode.VEK, 'pending vertify share print loadPending'],
  [
    'a saved bill',
    '0',
    AppMode.VEK,
    'vertify share print printBarCode copy copyAs billChangeHistory printPreview',
  ],
])('the menu of %s', async (_, invalidflag, mode, keys) => {
  const { line } = await session.start({ enable_ticket_share_by_image: '1' }, mode);
  const jsonparam = { action: 'add' as const, invalidflag, details: [line()] };
  const { api } = container.resolve(PurchaseBillFormStore);
  // Only undefined skips the saving and opens a new form. The flag '0' is a text that isn't empty,
  // hence truthy, so that bill is saved first like the held one.
  const store = await open(invalidflag && (await api.savePurchaseBillForm({ jsonparam })).pk);
  expect(store.navRightItems.map(({ key }) => key).join(' ')).toBe(keys);
});

test.each([
  ['names the offset, which pays earlier ones', AppMode.VEK, /^Add goods, or pay .*“Offset”$/],
  ['does not name it in a warehouse, which has none', AppMode.WMS, /^Please add goods first$/],
])('the refusal of a bill without goods %s', async (_, mode, text) => {
  await session.start({}, mode);
  // The spy has to be in place before the check runs, and is restored at the end so that the next
  // row counts only its own messages.
  const shown = jest.spyOn(toast, 'show');
  expect(checkNotEmpty(await open())).toBe(false);
  expect(shown).toHaveBeenCalledWith(expect.stringMatching(text));
  shown.mockRestore();
});

test('a bill that puts its goods on a location takes no scanned returns', async () => {
  const { goods, styleId, line } = await session.start({ wms_mode: '1' }, AppMode.WMS_PRO);
  // A copy of a seeded SKU, given this style, colour, size and barcode, so that scanning `CODE`
  // finds one of the session's own goods. The sync has to follow, since the store looks at the
  // client's data.
  const sample = goods.set.table(skus).get('500001');
  goods.set
    .table(skus)
    .add({ ...sample, id: '', styleid: styleId, colorid: BLACK, sizeid: S, barcode: CODE });
  await goods.sync();
  const store = await open();
  expect(container.resolve(AppStore).isVavUzo).toBe(true);
  // The rules of the shop arrive after the form has opened, so the location mode can be set only
  // once its item is shown.
  await waitFor(() => expect(store.fromItemsMap.get('wmsLocatOnMode')?.hidden).toBe(false));
  store.setGoodsWanted(false);
  store.shelf.setWmsLocatOnMode(OnShellTypeEnum.ByOrder, 'One location');
  store.applyLocatToFormHead({ id: '5', name: 'A-5' });
  // Any location mode other than `None` rules returns out, and the scan below must therefore count
  // 1 and not -1.
  expect(store.isAllowReturnGoods).toBe(false);

  await store.handleBarCode(CODE);
  await waitFor(() => expect(store.skus).toMatchObject([{ num: 1 }]));
  await store.setSkus([...store.skus, line({}, M)]);
  const saved = await store.save();
  expect(lastSave()).toMatchObject({ wmsLocatOnMode: OnShellTypeEnum.ByOrder, wmsLocatId: '5' });
  // On a saved bill the location is still shown but can no longer be changed.
  expect((await open(saved.pk)).fromItemsMap.get('wmsLocatId')).toMatchObject({
    paramValue: '5',
    disabled: true,
  });
});

// The line of 2 packs of 12 becomes 24 pieces, and the 3 ordered ones make it 27. The other three
// SKUs of the style had no line and get one with 3 each.
test('a quick order from a picture is merged into the lines, and adds the SKUs that the bill lacks', async () => {
  const { line, styleId } = await session.start();
  const store = await open();
  await store.setSkus([line({ num: 2, conversionCoefficient: 12 })]);
  await store.batchAddGoodsFromSearchGoodsByPic([{ id: styleId, __number: 3 }], true);
  expect(store.skus.map(({ num }) => num)).toEqual([27, 3, 3, 3]);
});

test('packs and pieces that were received together from two orders stay the same when their bill is saved again', async () => {
  const { goods, line, mill } = await session.start();
  const api = container.resolve(PurchaseOrderApi);
  const box = { unitId: '7', unitName: 'Box', conversionNum: 12 };
  // The first order has 24 pieces as 2 boxes of 12, the second has 3 loose pieces of the same SKU.
  for (const details of [[line({ num: 24, ...box })], [line({ num: 3 })]]) {
    await api.savePurchaseOrderForm({ jsonparam: { action: 'add', dwid: mill.id, details } });
  }
  // The lines come as JSON text inside each row; a row without them counts as having none.
  const toReceive = async () => {
    const { dataList = [] } = await MultiStockInApi.fetchStockInList({ dwids: mill.id });
    return dataList.flatMap(({ skus = '[]' }): SkuToReceive[] => JSON.parse(skus));
  };
  // Both orders meet in this one SKU, with a detail for each, and all that is left of either is
  // received at once.
  const [sku] = await toReceive();
  const details = sku!.details.map(({ detId, restNum, version }) => ({
    detId,
    version,
    num: Number(restNum),
  }));
  await MultiStockInApi.saveMergeStockIn({ jsonParam: { remark: '', details } });

  const received = bookOf(goods.set)
    .validBills(purchaseKind)
    .find(({ partnerId }) => partnerId === mill.id);
  const store = await open(received!.id);
  // 24 + 3 = 27 pieces, and 5400 is 200 for each. If the second save took boxes for pieces, or the
  // reverse, these numbers would change.
  expect([store.totalnum, store.totalsum]).toEqual([27, 5400]);
  await store.save();
  const saved = await open(received!.id);
  // The empty list shows that saving again doesn't reopen the orders.
  expect([saved.totalnum, saved.totalsum, await toReceive()]).toEqual([27, 5400, []]);
});

test('users whose goods fields include the location see where each style is kept, asked for once', async () => {
  const { line } = await session.start();
  // Set before the form opens, as the field list decides whether locations are asked for.
  Object.assign(container.resolve(UserStore), { goodsPropsTds: 'code,location' });
  const store = await open();
  await store.setSkus([line()]);
  await waitFor(() => expect(store.spus[0]?.locationName).toMatch(/^[AB]-/));
  await store.setSkus([line(), line({}, M)]);
  // Checked without waiting: the name is known already, and the single request counted below
  // confirms it.
  expect(store.spus[0]?.locationName).toMatch(/^[AB]-/);
  expect(session.service.callsOf(purchaseBillOps.styleLocations)).toHaveLength(1);
});
