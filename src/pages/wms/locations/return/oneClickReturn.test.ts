/*
 * Runs the store against a local test service with a real book of bills and stock, and checks the
 * grouping and price functions on their own. The start helper stocks the returns location through
 * a purchase and hands back a loaded store. The first tests then break or repeat saves and compare
 * the group statuses with the bills and stock in the book. Service and account set are shared by
 * the file, so start empties the book each time.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import type { BillBody } from '@client/contract/bills';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import type { PickerParams } from '@/components/entity-picker/PickerParams';
import { NONE_ROW, type PickerRow } from '@/components/entity-picker/pickerRow';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf, emptyBookOf } from '../../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../../local-server/book/kinds/purchase';
import { RETURNS_LOCATION } from '../../../../../local-server/book/LocationStock';
import { pricedLine } from '../../../../../local-server/book/lines';
import { stockOf } from '../../../../../local-server/book/stock';
import type { AccountSet } from '../../../../../local-server/core/AccountSet';
import { type Style, styles } from '../../../../../local-server/seed/goods';
import { TestService } from '../../../../../local-server/testing';
import { OneClickReturnStore } from './OneClickReturnStore';
import { buildReturnPrice, type GoodsLine, groupGoodsByProvider } from './returnGroups';

const SHOP = '1';

let service: TestService;
let set: AccountSet;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/** Three pieces of a style of each of the given number of providers, at the location of returned goods. */
async function start(providers: number, mobile?: string) {
  set = await startLoadedTestSession(service, { mobile });
  emptyBookOf(set);
  const byProvider = new Map<string, Style>();
  for (const style of set.table(styles).all()) {
    // Keeps the first fitting style of each provider, so the number of styles equals the number of
    // groups that the store will form.
    if (style.dwid && style.comboFlag === '0' && !byProvider.has(style.dwid))
      byProvider.set(style.dwid, style);
  }
  const lines = [...byProvider.values()].slice(0, providers).map((style) => {
    const sku = {
      styleId: style.id,
      colorId: style.colorids.split(',')[0]!,
      sizeId: style.sizeids.split(',')[0]!,
    };
    return {
      ...pricedLine(sku, { num: '3', price: style.purprice, cost: style.purprice }),
      extra: { wmsLocatId: RETURNS_LOCATION },
    };
  });
  // The stock comes from an ordinary purchase bill, so this bill is the first one in the book.
  bookOf(set).post(purchaseKind, { shopId: SHOP, lines }, { operatorId: '101' });
  const store = container.resolve(OneClickReturnStore);
  await store.loadAllGoods(RETURNS_LOCATION, SHOP);
  return store;
}

/**
 * Skips the purchase posted by start; what remains are the returns.
 */
const returns = () => bookOf(set).validBills(purchaseKind).slice(1);
const statuses = ({ groups }: OneClickReturnStore) => groups.map(({ status }) => status);

// The first run has one save refused and another stored without an answer. The second run sends
// the unfinished groups again with their kept hash keys. Three bills of -3 pieces and a stock of 3
// - 3 = 0 show that nothing was returned twice.
test('each provider gets one return, also after a refused save and a lost response', async () => {
  const store = await start(3);
  service.fail(purchaseBillOps.save, { code: -1, msg: 'Busy' });
  // All attempts of the second save: the service stores the bill, but the client never hears of it.
  service.loseAnswer(purchaseBillOps.save, 10);
  await store.generateAll();
  expect(statuses(store)).toContain('fail');
  service.reset();
  await store.generateAll();
  expect(statuses(store)).toEqual(['done', 'done', 'done']);
  expect(
    returns()
      .map(({ partnerId, totalNum }) => [partnerId, totalNum])
      .sort(),
  ).toEqual(store.groups.map(({ dwid }) => [dwid, '-3']).sort());
  // Also covers the group whose answer was lost: its bill id must have come from the error of the
  // repeated save.
  expect(store.groups.map(({ pk }) => pk).sort()).toEqual(
    returns()
      .map(({ id }) => id)
      .sort(),
  );
  expect(stockOf(bookOf(set), { shopId: SHOP }).map(({ num }) => num)).toEqual(['0', '0', '0']);
});

test('goods that a colleague has returned already are not returned again', async () => {
  const store = await start(2);
  // A second store that loads before the first one saves, so it still holds groups for goods that
  // are gone by the time it sends them.
  const other = container.resolve(OneClickReturnStore);
  await other.loadAllGoods(RETURNS_LOCATION, SHOP);
  await store.generateAll();
  await other.generateAll();
  expect(statuses(other)).toEqual(['fail', 'fail']);
  expect(other.groups[0]!.errMsg).toMatch(/已没有可用库存/);
  expect(returns()).toHaveLength(2);

  // The pieces of a return that is edited still lie there. The form of a shop doesn't send the location.
  const { pk } = store.groups[0]!;
  // Bills are saved in group order, so the first save call belongs to the first group, whose bill
  // id is edited below.
  const { jsonparam } = service.callsOf(purchaseBillOps.save)[0]!.params as {
    jsonparam: BillBody;
  };
  // Turns the recorded save into an edit of the stored bill. The hash key is removed, since with
  // it the body would look like a repeat of the first save.
  const edit = (num: number) => {
    const details = jsonparam.details.map((line) => ({ ...line, num }));
    const body = {
      ...jsonparam,
      action: 'edit' as const,
      pk,
      hashkey: undefined,
      totalsum: undefined,
      wmsLocatId: undefined,
      details,
    };
    return container.resolve(PurchaseFlowApi).savePurchaseBillForm({ jsonparam: body });
  };
  // The limit is the free stock plus what the bill itself holds. After the edit to -2, one piece
  // is free, so -3 still fits as 1 + 2 = 3, while -4 exceeds it and is refused.
  await edit(-2);
  await edit(-3);
  await expect(edit(-4)).rejects.toThrow('可用库存只有3件');
});

test('choosing no provider in the picker leaves the group as it was', async () => {
  const store = await start(1);
  const before = store.groups;
  const pickNone = (_route: string, params: unknown) =>
    (params as PickerParams).completeHanlder?.([NONE_ROW as PickerRow]);
  store.assignProvider(before[0]!, pickNone as OpenRoute);
  // Compares the array by identity: a change to a group would have replaced it, even with equal
  // content.
  expect(store.groups).toBe(before);
});

test('without the right to purchase prices no amounts are sent', async () => {
  const store = await start(1, '13800000017');
  await store.generateAll();
  const { jsonparam } = service.callsOf(purchaseBillOps.save).at(-1)!.params as {
    jsonparam: { details: object[] };
  };
  expect(Object.keys(jsonparam)).not.toContain('totalsum');
  // The exact key list proves that price, realprice and total are absent, not merely undefined or
  // zero.
  expect(Object.keys(jsonparam.details[0]!)).toEqual([
    'mat_propdres_styleid',
    'mat_propdres_colorid',
    'mat_propdres_sizeid',
    'num',
  ]);
});

/**
 * Has just the two fields that grouping and pricing read; the cast covers the rest.
 */
const line = (styleid: number) => ({ styleid, invNum: 3 }) as GoodsLine;

test('goods without a provider come last, in one group that waits for it', () => {
  const providers = new Map([
    [1, '0'],
    [2, '7'],
    [3, '8'],
    [4, '7'],
  ]);
  // Style 1 has the provider '0' and style 5 has none, and both land in the pending group. Styles
  // 2 and 4 share provider 7, which comes before 8 because it is met first.
  const groups = groupGoodsByProvider([1, 2, 3, 4, 5].map(line), (id) => providers.get(Number(id)));
  expect(groups.map(({ dwid, status, skus }) => [dwid, status, skus.length])).toEqual([
    ['7', 'idle', 2],
    ['8', 'idle', 1],
    ['', 'pending', 2],
  ]);
});

test('a returned line has the exact purchase price and a negative total', () => {
  // The price is rounded before it is multiplied: 12.505 becomes 12.51, and 12.51 times -3 is
  // -37.53. Multiplying first would give -37.515.
  const options = { hasPriceRight: true, round: 2, purPriceOf: () => '12.505' };
  expect(buildReturnPrice(line(1), options)).toEqual({
    num: -3,
    price: 12.51,
    realprice: 12.51,
    total: -37.53,
  });
});
