/*
 * Checks against a local test service when an adjustment is saved and when the store has to show
 * newer stock first. The helpers read the stock from the service's book or post bills to it
 * directly, past the store under test. An adjustment or a processed count since the load stops the
 * save; a sale does not, because a difference is booked and not the typed total.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { SkuIds } from '../../../../local-server/book/Bill';
import { handlingOf } from '../../../../local-server/book/handleCounts';
import { countHandlingKind } from '../../../../local-server/book/kinds/countHandling';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { stockTakeKind } from '../../../../local-server/book/kinds/stockTake';
import { pricedLine } from '../../../../local-server/book/lines';
import { skuStock } from '../../../../local-server/book/stock';
import { ENGLISH_LOGIN as mobile } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { GoodsInvAdjustStore } from './GoodsInvAdjustStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

const by = { operatorId: '101' };

async function openTable() {
  const shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile });
  // Resolves a further store with its own loaded figures, so that a second one can play the
  // colleague.
  const open = async () => {
    const store = container.resolve(GoodsInvAdjustStore);
    await store.load(COAT);
    return store;
  };
  const store = await open();
  // The cast asserts that the style has at least two SKUs.
  const [sku, other] = store.skus as [(typeof store.skus)[number], (typeof store.skus)[number]];
  const ids: SkuIds = { styleId: COAT, colorId: sku.colorId, sizeId: sku.sizeId };
  const stock = () => Number(skuStock(shop.book, '1', ids));
  const post = (kind: typeof saleKind, num: number) =>
    shop.book.post(
      kind,
      { shopId: '1', lines: [pricedLine(ids, { num: String(num), price: '1', cost: '1' })] },
      by,
    );
  return { shop, store, open, key: sku.key, other: other.key, stock, post };
}

test('stock that a colleague has adjusted meanwhile is not adjusted again', async () => {
  const { store, open, key, other, stock } = await openTable();
  const before = stock();
  const colleague = await open();
  colleague.setItemValueForKey(key, 'num', String(before + 5));
  await colleague.save();

  // This store still shows the old stock, so it would book another 5 and end at `before + 10`.
  store.setItemValueForKey(key, 'num', String(before + 5));
  store.setItemValueForKey(other, 'num', '3');
  await expect(store.save()).rejects.toThrow(`: ${before + 5} (was ${before})`);
  expect([store.textOf(key, 'stock'), store.textOf(other, 'num')]).toEqual([String(before + 5), '3']);
  // The rejected save has reloaded the stock, so the first SKU now has no difference and only the
  // other one is sent.
  await store.save();
  expect(stock()).toBe(before + 5);
});

test('a processed count counts as a change, and a sale does not', async () => {
  const { shop, store, key, stock, post } = await openTable();
  const before = stock();
  post(saleKind, 2);
  // The sale has left `before - 2`, but the difference is taken from the stock shown: 1. The
  // result is `before - 1`.
  store.setItemValueForKey(key, 'num', String(before + 1));
  await store.save();
  expect(stock()).toBe(before - 1);

  await store.load(COAT);
  // The count alone does not matter yet; the handling posted below is what sets the stock.
  const count = post(stockTakeKind, before + 8);
  store.setItemValueForKey(key, 'num', String(before + 8));
  shop.book.post(countHandlingKind, handlingOf(shop.book, shop.set, [count]), by);
  await expect(store.save()).rejects.toThrow(`: ${before + 8} (was ${before - 1})`);
  // After the reload the typed figure equals the counted stock.
  expect(store.changes).toEqual([]);
});
