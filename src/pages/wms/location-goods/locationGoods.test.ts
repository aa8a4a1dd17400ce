import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { locationCountOps, locationOps, onShelfOps } from '@client/contract/locations';
import { soundPlayer } from '@client/platform/sound/simulator';
import type { NumberChange } from '@client/vek-component/number-input/numberChange';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { approve } from '../../../../local-server/book/approvals';
import { type BillKind, idsOf, type LineInput, skuKey } from '../../../../local-server/book/Bill';
import { skuText } from '../../../../local-server/book/billRows';
import { bookOf, emptyBookOf } from '../../../../local-server/book/bookOf';
import { goodsAtLocations, numOnShelf } from '../../../../local-server/book/goodsAtLocations';
import { locationMoveKind } from '../../../../local-server/book/kinds/locationMove';
import { pickingBillKind } from '../../../../local-server/book/kinds/pickingBill';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { finishPicking } from '../../../../local-server/book/picking/pickGoods';
import { locationStockOf } from '../../../../local-server/book/stock';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { skus, styles } from '../../../../local-server/seed/goods';
import { uniCodeOf } from '../../../../local-server/seed/uniCodes';
import { TestService } from '../../../../local-server/testing';
import { IStockInventoryFormStore } from './IStockInventoryFormStore';
import type { LocationGoodsStore } from './LocationGoodsStore';
import { OnShellFormStore } from './OnShellFormStore';
import { StockTransferFormStore } from './StockTransferFormStore';

const SHOP = '1';
const SHELF = { id: '1', name: 'A-01' };
const OTHER_SHELF = { id: '2', name: 'A-02' };

let service: TestService;
let set: AccountSet;
let shown: jest.SpyInstance;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

const skuAt = (index: number) => set.table(skus).all()[index]!;

/** Three pieces of one SKU and five of another: at the default location, and again on a shelf. */
async function start(params?: Record<string, string>) {
  set = await startLoadedTestSession(service, { params });
  emptyBookOf(set);
  const lines = ['-1', SHELF.id].flatMap((wmsLocatId) =>
    ['3', '5'].map((num, index) => {
      const { styleid: styleId, colorid: colorId, sizeid: sizeId } = skuAt(index);
      return {
        ...pricedLine({ styleId, colorId, sizeId }, { num, price: '6', cost: '6' }),
        extra: { wmsLocatId },
      };
    }),
  );
  bookOf(set).post(purchaseKind, { shopId: SHOP, lines }, { operatorId: '101' });
  shown = jest.spyOn(toast, 'show');
  soundPlayer.played.length = 0;
}
beforeEach(() => start());
afterEach(() => jest.restoreAllMocks());

const lastToast = () => shown.mock.lastCall?.[0];
const quantities = ({ shoppingCarList }: LocationGoodsStore) => shoppingCarList.map(({ __opNum }) => __opNum);
const rowOf = ({ goodsList }: LocationGoodsStore, index: number) =>
  goodsList.find(({ matId }) => matId === skuAt(index).id)!;

async function open<Store extends LocationGoodsStore>(kind: new (...args: never[]) => Store): Promise<Store> {
  const store = container.resolve<Store>(kind as never);
  if (store instanceof StockTransferFormStore) store.setOffLocat([SHELF]);
  if (store instanceof IStockInventoryFormStore) store.setInventoryLocat([SHELF]);
  await store.getGoodsByLoc({ page: 1 });
  return store;
}

/** The form, then the quantity after typing 4 of 3 pieces, after four scans of them, and after a check of the row. */
test.each([
  ['a put-away', OnShellFormStore, undefined, 3, 3],
  ['a move', StockTransferFormStore, undefined, 4, 3],
  ['a count', IStockInventoryFormStore, 4, 4, undefined],
])(
  '%s takes typed, scanned and checked quantities by its own rules',
  async (_, kind, typed, scanned, checked) => {
    const alert = jest.spyOn(alertHelper, 'alert').mockReturnValue();
    const byHand = await open<LocationGoodsStore>(kind);
    byHand.changeNum(rowOf(byHand, 0), 4);
    expect(rowOf(byHand, 0).__opNum).toBe(typed);
    // The toast of the next scan would replace a toast.
    expect(alert).toHaveBeenCalledTimes(typed === undefined ? 1 : 0);
    for (const wrong of [-1, Number.NaN]) expect(byHand.changeNum(rowOf(byHand, 0), wrong)).toBe(false);

    const byScan = await open<LocationGoodsStore>(kind);
    const { barcode } = skuAt(0);
    // Quick scans are looked up at the same time.
    await Promise.all([byScan.scanGoods(barcode), byScan.scanGoods(barcode)]);
    for (let scan = 0; scan < 2; scan++) await byScan.scanGoods(barcode);
    expect([quantities(byScan), byScan.totalCount, byScan.viewSelect]).toEqual([[scanned], scanned, true]);

    const byCheck = await open<LocationGoodsStore>(kind);
    byCheck.onCheck(rowOf(byCheck, 0), true);
    expect(rowOf(byCheck, 0).__opNum).toBe(checked);
  },
);

test('goods that are not at the location are counted, but neither moved nor put on shelves', async () => {
  const { barcode, id } = skuAt(7);
  for (const [kind, reason] of [
    [OnShellFormStore, 'noMatchingGoods'],
    [StockTransferFormStore, '_location.notHere'],
  ] as const) {
    const store = await open<LocationGoodsStore>(kind);
    await store.scanGoods(barcode);
    expect([store.shoppingCarList, lastToast()]).toEqual([[], i18n.t(reason)]);
    expect(soundPlayer.played.at(-1)).toBe('add_mat_failure.mp3');
  }
  const count = await open(IStockInventoryFormStore);
  for (let scan = 0; scan < 2; scan++) await count.scanGoods(barcode);
  expect(count.shoppingCarList).toMatchObject([{ matId: id, invNum: 0, __opNum: 2 }]);
  expect(lastToast()).toMatch(/: 1$/);
});

test('a unique code counts once, and a typed quantity adds no code', async () => {
  await start({ enable_uni_code: '1' });
  const store = await open(StockTransferFormStore);
  const [first, other] = [uniCodeOf(skuAt(0).id, 1), uniCodeOf(skuAt(1).id, 1)];
  await Promise.all([store.scanGoods(first), store.scanGoods(first)]);
  expect(quantities(store)).toEqual([1]);
  store.changeNum(rowOf(store, 0), 2);
  await store.scanGoods(other);
  store.changeNum(rowOf(store, 0), 3);
  expect(store.shoppingCarList.map(({ uniCode }) => uniCode)).toEqual([[first], [other]]);
  // A reload keeps the codes.
  await store.loadChosen();
  store.setViewSelect(false);
  await store.getGoodsByLoc({ page: 1 });
  expect([first, 'U0000010001'].map((code) => store.checkHasSameUnicode(code))).toEqual([true, false]);
});

test('a move is saved once, also if its response was lost, and leaves the total stock unchanged', async () => {
  const store = await open(StockTransferFormStore);
  store.setOnLocat([SHELF]);
  expect([store.onLocat, lastToast()]).toEqual([undefined, i18n.t('chooseDifferentLocations')]);
  store.setOnLocat([OTHER_SHELF]);
  store.changeNum(rowOf(store, 0), 2);
  store.changeNum(rowOf(store, 1), 1);
  store.onCheck(rowOf(store, 1), false);
  service.loseAnswer(locationOps.createMoveBill, 5);
  await store.createInvLocatMoveBill().catch(() => {});
  service.reset();
  await store.createInvLocatMoveBill();
  const { styleid: styleId, colorid: colorId, sizeid: sizeId } = skuAt(0);
  const stock = locationStockOf(bookOf(set), { styleId, colorId, sizeId });
  expect(stock.map(({ locationId, num }) => [locationId, num])).toEqual([
    ['-1', '3'],
    [SHELF.id, '1'],
    [OTHER_SHELF.id, '2'],
  ]);
});

test.each([
  ['put-away', OnShellFormStore],
  ['move', StockTransferFormStore],
])('a %s of goods that others have taken meanwhile is refused, and shows what is left', async (_, kind) => {
  const openForm = () => open<OnShellFormStore | StockTransferFormStore>(kind);
  const [store, other] = [await openForm(), await openForm()];
  for (const one of [store, other]) {
    one.setOnLocat([OTHER_SHELF]);
    one.changeNum(rowOf(one, 0), 3);
    one.changeNum(rowOf(one, 1), 4);
  }
  other.onCheck(rowOf(other, 0), false);
  await other.createInvLocatMoveBill();
  await expect(store.createInvLocatMoveBill()).rejects.toThrow(skuText(set, idsOf(skuAt(1))));
  expect(store.shoppingCarList.map(({ __realInvNum, __opNum }) => [__realInvNum, __opNum])).toEqual([
    [3, 3],
    [1, 4],
  ]);
});

test.each([
  ['another put-away', OnShellFormStore, '0'],
  ['another put-away that waits for approval', OnShellFormStore, '1'],
  ['another move', StockTransferFormStore, '0'],
])('chosen goods can be left out after %s has taken all of them', async (_, kind, needsApproval) => {
  await start({ wms_locat_on_need_confirm: needsApproval });
  const openForm = () => open<OnShellFormStore | StockTransferFormStore>(kind);
  const [store, other] = [await openForm(), await openForm()];
  for (const one of [store, other]) {
    one.setOnLocat([OTHER_SHELF]);
    one.changeNum(rowOf(one, 0), 3);
  }
  await other.createInvLocatMoveBill();
  store.changeNum(rowOf(store, 1), 5);
  await expect(store.createInvLocatMoveBill()).rejects.toThrow(skuText(set, idsOf(skuAt(0))));
  const [taken] = store.shoppingCarList;
  expect(taken).toMatchObject({ __realInvNum: 0, __opNum: 3 });
  store.enter(taken!, { opType: 'minus' });
  expect(quantities(store)).toEqual([2, 5]);
  store.onCheck(store.shoppingCarList[0]!, false);
  expect(await store.createInvLocatMoveBill()).toBeDefined();
});

test('after a lost response, a move of other goods is saved as another bill', async () => {
  const store = await open(StockTransferFormStore);
  store.setOnLocat([OTHER_SHELF]);
  store.changeNum(rowOf(store, 0), 2);
  service.loseAnswer(locationOps.createMoveBill, 5);
  await expect(store.createInvLocatMoveBill()).rejects.toThrow();
  service.reset();
  store.onCheck(rowOf(store, 0), false);
  store.changeNum(rowOf(store, 1), 4);
  expect(await store.createInvLocatMoveBill()).toBeDefined();
  expect(
    bookOf(set)
      .validBills(locationMoveKind)
      .map(({ totalNum }) => totalNum),
  ).toEqual(['2', '4']);
});

test('"Select all" takes the goods of all pages, keeps typed quantities, and names what picking lists keep', async () => {
  const alert = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const lines = Array.from({ length: 25 }, (_, index) => shelfLine(index, '2'));
  post(purchaseKind, ...lines);
  post(pickingBillKind, shelfLine(7, '1'));
  const store = await open(StockTransferFormStore);
  expect(store.goodsByLocList).toHaveLength(20);
  const typed = rowOf(store, 0);
  store.changeNum(typed, typed.__realInvNum - 1);
  await store.handleClickCheckAll();
  expect([store.checkedRows.length, store.totalCount]).toEqual([24, 24 * 2 + 3 + 5 - 1]);
  expect(alert.mock.lastCall?.[0]).toMatch(/picking list has some of their pieces/);
  await store.handleClickCheckAll();
  expect(store.totalCount).toBe(0);
});

test('a code entered as a search counts one piece, and all goods are listed again', async () => {
  const store = await open(IStockInventoryFormStore);
  store.setSearchValue(skuAt(0).barcode);
  await store.getGoodsByLoc({ page: 1 });
  expect(store.goodsByLocList).toHaveLength(1);
  const searching = store.submitSearch();
  expect([await store.awaitScans(), store.totalCount]).toEqual([true, 1]);
  await searching;
  expect([store.totalCount, store.searchValue, store.goodsByLocList.length]).toEqual([1, '', 2]);
});

test('goods of an earlier search are not shown when the next one fails', async () => {
  const store = await open(StockTransferFormStore);
  store.setSearchValue(skuAt(0).barcode);
  service.fail(locationOps.jobGoods, { code: -1, msg: 'Busy' });
  await expect(store.getGoodsByLoc({ page: 1 })).rejects.toThrow('Busy');
  expect([store.goodsByLocList, store.pagination.error?.message]).toEqual([[], 'Busy']);
});

test('with several locations, each row of a put-away has its own', async () => {
  const store = await open(OnShellFormStore);
  await store.setOnShellMode('multiLoc');
  store.setGoodsOnLoc(rowOf(store, 0), [SHELF]);
  store.setGoodsOnLoc(rowOf(store, 1), [OTHER_SHELF]);
  await store.createInvLocatMoveBill();
  expect(service.callsOf(onShelfOps.createBill).at(-1)!.params['jsonParam']).toMatchObject({
    details: [
      { actualNum: 3, locatId: SHELF.id },
      { actualNum: 5, locatId: OTHER_SHELF.id },
    ],
  });
});

test('the draft of a count is offered in its company only, and only if goods were counted', async () => {
  const store = await open(IStockInventoryFormStore);
  await store.draft.clearStorage();
  store.setRemark('Shelf by the door');
  store.draft.dispose();
  expect(await store.loadDraft()).toBeUndefined();
  await store.scanGoods(skuAt(0).barcode);
  // Leaving the form writes the last edits.
  store.draft.dispose();

  const next = container.resolve(IStockInventoryFormStore);
  const draft = await next.loadDraft();
  next.restore(draft!);
  expect([next.inventoryLocat, next.remark, next.totalCount]).toEqual([SHELF, 'Shelf by the door', 1]);

  await startLoadedTestSession(service, { mobile: '13800000015' });
  expect(await container.resolve(IStockInventoryFormStore).loadDraft()).toBeUndefined();
});

const by = { operatorId: '101' };

/** `num` pieces of one of the SKUs on the shelf. */
function shelfLine(index: number, num: string) {
  const { styleid: styleId, colorid: colorId, sizeid: sizeId } = skuAt(index);
  const line = pricedLine({ styleId, colorId, sizeId }, { num, price: '6', cost: '6' });
  return { ...line, extra: { wmsLocatId: SHELF.id } };
}

const post = (kind: BillKind, ...lines: LineInput[]) => bookOf(set).post(kind, { shopId: SHOP, lines }, by);

function pick(index: number, num: string) {
  finishPicking(bookOf(set), post(pickingBillKind, shelfLine(index, num)), by);
}

/** What a count of the shelf should find, by the index of the SKU. */
const onShelf = () =>
  Object.fromEntries(
    goodsAtLocations(bookOf(set), SHOP)
      .filter(({ locationId }) => locationId === SHELF.id)
      .map((goods) => [
        set
          .table(skus)
          .all()
          .findIndex((sku) => skuKey(idsOf(sku)) === skuKey(goods)),
        numOnShelf(goods),
      ]),
  );

async function saveCount(store: IStockInventoryFormStore, checkAll = false) {
  const saved = await store.createInvLocatMoveBill(checkAll);
  approve(bookOf(set), saved!.pk!);
}

test('a count sends checked goods without a quantity as 0, and expects no goods that were picked before', async () => {
  pick(1, '2');
  const store = await open(IStockInventoryFormStore);
  store.changeNum(rowOf(store, 0), 2);
  store.onCheck(rowOf(store, 1), true);
  await saveCount(store);
  expect(service.callsOf(locationCountOps.create).at(-1)!.params['jsonParam']).toMatchObject({
    checkAll: 0,
    details: [
      { invNum: 3, num: 2 },
      { invNum: 3, num: 0 },
    ],
  });
  expect(onShelf()).toEqual({ 0: '2', 1: '0' });
});

test('goods that nobody has counted are named before a count books them as 0', async () => {
  const store = await open(IStockInventoryFormStore);
  const uncounted = async (checkAll: boolean) =>
    (await store.loadMissing(checkAll)).uncounted.map(({ matId }) => matId);
  store.changeNum(rowOf(store, 0), 0);
  expect([await uncounted(false), await uncounted(true)]).toEqual([[], [skuAt(1).id]]);
  store.onCheck(rowOf(store, 1), true);
  expect(await uncounted(false)).toEqual([skuAt(1).id]);
  // An entered quantity is not saved either while its row is not checked.
  store.changeNum(rowOf(store, 1), 5);
  expect(await uncounted(true)).toEqual([]);
  store.onCheck(rowOf(store, 1), false);
  expect([await uncounted(false), await uncounted(true)]).toEqual([[], [skuAt(1).id]]);
});

test('a count takes only a typed 0, not a quantity that was stepped back to 0 or emptied', async () => {
  const store = await open(IStockInventoryFormStore);
  const enter = (change: NumberChange) => store.enter(rowOf(store, 0), change);
  const counted = () => store.checkedRows.map(({ __opNum }) => __opNum);
  enter({ opType: 'plus' });
  expect(counted()).toEqual([1]);
  enter({ opType: 'minus' });
  expect(counted()).toEqual([]);
  enter({ opType: 'replace', val: 0 });
  expect(counted()).toEqual([0]);
  enter({ opType: 'replace', val: 0, isEmptied: true });
  expect(counted()).toEqual([]);
});

test('missing goods that a picker may have are named before a count is saved', async () => {
  const store = await open(IStockInventoryFormStore);
  store.changeNum(rowOf(store, 0), 1);
  const missing = async (checkAll: boolean) =>
    (await store.loadMissing(checkAll)).withPickers.map(({ matId }) => matId);
  expect(await missing(true)).toEqual([]);

  const pickings = [0, 1].map((index) => post(pickingBillKind, shelfLine(index, '2')));
  expect([await missing(false), await missing(true)]).toEqual([[skuAt(0).id], [skuAt(0).id, skuAt(1).id]]);
  store.changeNum(rowOf(store, 0), 3);
  expect(await missing(false)).toEqual([]);
  finishPicking(bookOf(set), pickings[1]!, by);
  expect(await missing(true)).toEqual([]);
});

test.each([
  ['a pick', () => pick(1, '2')],
  ['a sale', () => post(saleKind, { ...shelfLine(1, '2'), extra: {} })],
  [
    'a move',
    () => post(locationMoveKind, { ...shelfLine(1, '2'), extra: { offLocatId: '1', onLocatId: '2' } }),
  ],
])(
  'goods that left the location with %s have to be looked at again before a count is saved',
  async (_, takeTwo) => {
    const store = await open(IStockInventoryFormStore);
    store.changeNum(rowOf(store, 0), 2);
    // The first piece may be one of those that leave.
    const { barcode, styleid } = skuAt(1);
    await store.scanGoods(barcode);
    takeTwo();
    for (let scan = 0; scan < 2; scan++) await store.scanGoods(barcode);
    const { code } = set.table(styles).get(styleid);
    await expect(saveCount(store)).rejects.toThrow(new RegExp(`\n${code}.*：3（原5）$`));
    expect(store.goodsList).toMatchObject([
      { matId: skuAt(1).id, __opNum: 3, __isChecked: true, __isOutdated: true },
      { matId: skuAt(0).id, __opNum: 2, __isChecked: true },
    ]);
    await saveCount(store);
    expect(onShelf()).toEqual({ 0: '2', 1: '3' });
  },
);

test('a count of the whole location asks about goods that came there since it was opened', async () => {
  const store = await open(IStockInventoryFormStore);
  store.changeNum(rowOf(store, 0), 3);
  post(purchaseKind, shelfLine(7, '4'));
  await expect(saveCount(store, true)).rejects.toThrow(/：4（原0）$/);
  // They are not counted yet.
  expect(store.checkedRows).toMatchObject([{ matId: skuAt(0).id }]);
  store.changeNum(rowOf(store, 7), 4);
  await saveCount(store, true);
  expect(onShelf()).toEqual({ 0: '3', 1: '0', 7: '4' });
});

test('a difference that another count has posted since the goods were counted is not posted again', async () => {
  const counts = [await open(IStockInventoryFormStore), await open(IStockInventoryFormStore)];
  for (const store of counts) store.changeNum(rowOf(store, 0), 4);
  for (const store of counts) {
    await store.getGoodsByLoc({ page: 1 });
    const saved = await store.createInvLocatMoveBill(false);
    approve(bookOf(set), saved!.pk!);
  }
  expect(rowOf(await open(IStockInventoryFormStore), 0).invNum).toBe(4);
});

test('goods picked from the goods list are counted in pieces, and compared with the books at the save', async () => {
  const store = container.resolve(IStockInventoryFormStore);
  store.setInventoryLocat([SHELF]);
  const { id, styleid, colorid, sizeid } = skuAt(1);
  const ids = { mat_propdres_styleid: styleid, mat_propdres_colorid: colorid, mat_propdres_sizeid: sizeid };
  store.addOtherLocGoods([{ ...ids, num: '2', conversionCoefficient: '2' }]);
  await store.createInvLocatMoveBill(true);
  expect(service.callsOf(locationCountOps.create).at(-1)!.params['jsonParam']).toMatchObject({
    checkAll: 1,
    details: [{ matId: id, invNum: 5, num: 4 }],
  });
});
