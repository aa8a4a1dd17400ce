/*
 * Describes forms that move, count, deliver or receive goods, and has a shared suite test how they
 * cope with lost responses. `beforeAll` empties the book and stocks two goods at two locations;
 * the forms then enter quantities of one of the two at a time. `entries` gives them all the same
 * contents, while `choose` and `chooseLine` enter these in the two sorts of form. `locationForm`
 * builds the descriptions of the forms that work on locations, and two of these also go through
 * the test of leaving.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { DeliverType } from '@client/contract/DeliverType';
import { locationCountOps, locationOps, onShelfOps } from '@client/contract/locations';
import { mergedReceiptOps } from '@client/contract/mergedReceipts';
import type { Operation } from '@client/contract/operation';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { PartnerKind } from '@client/contract/values';
import type { LineChoice } from '@client/vek-component/line-choice/LineChoice';
import { billsOf, recordForm, testLeaving, testLostResponses } from '@/app/testing/lostResponses';
import { BillType } from '@/billing/BillType';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { MultiStockInStore } from '@/pages/purchase-flow/merged-stock-in/MultiStockInStore';
import { SaleDeliverNewBillStore } from '@/pages/sale-flow/sale-deliver/SaleDeliverNewBillStore';
import { SaleFinshOweStore } from '@/pages/sale-flow/termination/SaleFinshOweStore';
import { IStockInventoryFormStore } from '@/pages/wms/location-goods/IStockInventoryFormStore';
import type { LocationGoodsStore } from '@/pages/wms/location-goods/LocationGoodsStore';
import { OnShellFormStore } from '@/pages/wms/location-goods/OnShellFormStore';
import { StockTransferFormStore } from '@/pages/wms/location-goods/StockTransferFormStore';
import type { Bill, BillKind } from '../../../local-server/book/Bill';
import { emptyBookOf } from '../../../local-server/book/bookOf';
import { locationCountKind } from '../../../local-server/book/kinds/locationCount';
import { locationMoveKind } from '../../../local-server/book/kinds/locationMove';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { putAwayKind } from '../../../local-server/book/kinds/putAway';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../../local-server/book/kinds/saleDelivery';
import { terminationKind } from '../../../local-server/book/kinds/termination';
import { pricedLine } from '../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { type Sku, skus } from '../../../local-server/seed/goods';
import { newPartner, partners } from '../../../local-server/seed/partners';
import { TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

/** Of each of the goods, at each location. */
const STOCK = 500;
const SHELF = { id: '1', name: 'A-01' };
/**
 * Gets no stock in `beforeAll`; it serves only as the target of a move.
 */
const OTHER_SHELF = { id: '2', name: 'A-02' };

let service: TestService;
let shop: TestShop;
/**
 * Filled in `beforeAll`, so `linesOf` and whatever else reads it can run only within hooks and
 * tests, not while the descriptions are built.
 */
let goods: Sku[];
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  await startLoadedTestSession(service, {
    mobile: ENGLISH_LOGIN,
    params: { sales_deliver_separate_mode: '1' },
  });
  // Must come before the purchase below, which is then the only source of stock. The content of a
  // count is worked out from exactly `STOCK` pieces.
  emptyBookOf(shop.set);
  goods = shop.set.table(skus).all().slice(0, 2);
  // Two locations with two goods each make four lines of 500 pieces. The location is added to a
  // copy of each line.
  const lines = ['-1', SHELF.id].flatMap((wmsLocatId) =>
    linesOf(STOCK).map((line) => ({ ...line, extra: { wmsLocatId } })),
  );
  shop.book.post(purchaseKind, { shopId: '1', lines }, { operatorId: '101' });
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

const linesOf = (num: number) =>
  goods.map(({ styleid: styleId, colorid: colorId, sizeid: sizeId }) =>
    pricedLine({ styleId, colorId, sizeId }, { num: String(num), price: '6', cost: '6' }),
  );

/** The goods by their place in `goods`, with their quantity. The lines of a count have the difference. */
const contentOf = ({ kind, lines }: Bill) =>
  Object.fromEntries(
    lines.map(({ styleId, colorId, sizeId, num }) => [
      goods.findIndex((sku) => sku.styleid === styleId && sku.colorid === colorId && sku.sizeid === sizeId),
      Number(num) + (kind === locationCountKind ? STOCK : 0),
    ]),
  );

/** Ann has bought 50 pieces of each of the goods, which are still to be delivered. */
const owe = () =>
  shop.book.post(
    saleKind,
    { shopId: '1', partnerId: shop.ann, deliversLater: true, lines: linesOf(50) },
    { operatorId: '101' },
  );

/** `choose` leaves the form with this quantity of one of the goods, and nothing else. */
const entries = <Store>(choose: (store: Store, index: number, num: number) => void) => ({
  // A is 2 pieces of the first of the goods, changed to 3; B is 4 pieces of the second. The keys
  // of the expected contents are places in `goods`, as in `contentOf`.
  enterA: (store: Store) => choose(store, 0, 2),
  a: { 0: 2 },
  changeA: (store: Store) => choose(store, 0, 3),
  change: { 0: 3 },
  enterB: (store: Store) => choose(store, 1, 4),
  b: { 1: 4 },
  neverCorrects: true,
});

/**
 * Rows chosen earlier are unchecked first, or going from A to B would send both goods. The row is
 * found by the ID of the goods, so the order of the list does not matter. Nothing checks the row
 * here; that is left to `changeNum`.
 */
function choose(store: LocationGoodsStore, index: number, num: number) {
  for (const row of store.checkedRows) store.onCheck(row, false);
  store.changeNum(store.goodsByLocList.find(({ matId }) => matId === goods[index]!.id)!, num);
}

const locationForm = <Store extends LocationGoodsStore & { clearData(): unknown }>(
  Form: new (...args: never[]) => Store,
  operation: Pick<Operation, 'id'>,
  kind: BillKind,
  setLocations: (store: Store) => unknown,
  send: (store: Store) => Promise<unknown>,
) => {
  // The locations must be set before the goods are loaded, since the list depends on them.
  const start = async (store: Store) => {
    setLocations(store);
    await store.getGoodsByLoc({ page: 1 });
  };
  return recordForm<Store>({
    async open() {
      const store = container.resolve<Store>(Form as never);
      await start(store);
      return store;
    },
    async save(store) {
      // If this throws, the two steps after it are skipped, and the form keeps its entries for
      // another try.
      await send(store);
      // As the page does.
      await store.clearData();
      await start(store);
    },
    operation,
    ...entries(choose),
    records: billsOf(() => shop, kind, contentOf),
    // The old form is disposed of before a new one takes over its draft. `start` is not called
    // here, so the locations and quantities have to come back from the draft alone.
    async restart(store) {
      store.dispose();
      const next = container.resolve<Store>(Form as never);
      next.restore((await next.loadDraft())!);
      return next;
    },
  });
};

const delivery = recordForm<SaleDeliverNewBillStore>({
  async open() {
    // Every opening adds a sale of 50 pieces of each of the goods, so there is enough left to
    // deliver after earlier tests.
    owe();
    const store = container.resolve(SaleDeliverNewBillStore);
    await store.open(DeliverType.Sale, { id: shop.ann, title: 'Ann' });
    return store;
  },
  // The list is loaded again only after a successful save; after a failure the choice stays as it
  // was.
  async save(store) {
    await store.save(store.checkGroupData);
    await store.reloadShown();
  },
  operation: saleDeliveryOps.deliverSales,
  ...entries(chooseLine),
  records: billsOf(() => shop, saleDeliveryKind, contentOf),
});

const termination = recordForm<SaleFinshOweStore>({
  async open() {
    const store = container.resolve(SaleFinshOweStore);
    // Each opening ends a sale of its own, so what one test terminates is not missing in the next.
    store.setBill(owe().id, BillType.Sale);
    await store.load();
    return store;
  },
  async save(store) {
    await store.finsh();
    await store.load();
  },
  operation: owedGoodsOps.terminateSale,
  ...entries(chooseLine),
  records: billsOf(() => shop, terminationKind, contentOf),
});

const mergedReceipt = recordForm<MultiStockInStore>({
  async open() {
    const store = container.resolve(MultiStockInStore);
    // A new provider for each opening, so the form finds just the one order posted below and its
    // two lines.
    const mill = shop.set.table(partners).add(newPartner(shop.set, PartnerKind.provider));
    shop.book.post(
      purchaseOrderKind,
      { shopId: '1', partnerId: mill.id, lines: linesOf(50) },
      { operatorId: '101' },
    );
    store.startWith({ dwid: mill.id });
    await store.load(true);
    return store;
  },
  // Unlike the other forms here, this one reloads after a failed save too. `finally` still passes
  // on the error of the save, unless the reload fails as well.
  async save(store) {
    // The list loads again whenever an order changes.
    await store.save().finally(() => store.list.reloadShown());
  },
  operation: mergedReceiptOps.save,
  ...entries(chooseLine),
  records: billsOf(() => shop, purchaseKind, contentOf),
});

/**
 * Does for forms with a `choice` what `choose` does for locations. It goes by position, so the
 * form must list its two lines in the order of `goods`.
 */
function chooseLine<Line, Head>({ choice }: { choice: LineChoice<Line, Head> }, index: number, num: number) {
  const [first, second] = choice.lines;
  // Index 0 chooses the first line, any other index the second. The line not chosen is unchecked,
  // so that it is not sent along.
  const [chosen, other] = index ? [second!, first!] : [first!, second!];
  choice.check([other], false);
  choice.setQuantity(chosen, num);
  choice.check([chosen], true);
}

/**
 * The bill of a count holds differences: 2 pieces counted where 500 are in stock give -498, and
 * `contentOf` adds 500 to get back to 2.
 */
const count = locationForm(
  IStockInventoryFormStore,
  locationCountOps.create,
  locationCountKind,
  (store) => store.setInventoryLocat([SHELF]),
  (store) => store.createInvLocatMoveBill(false),
);

const moves = {
  'put-away': locationForm(
    OnShellFormStore,
    onShelfOps.createBill,
    putAwayKind,
    (store) => store.setOnLocat([SHELF]),
    (store) => store.createInvLocatMoveBill(),
  ),
  'move to another location': locationForm(
    StockTransferFormStore,
    locationOps.createMoveBill,
    locationMoveKind,
    (store) => {
      // The goods leave the shelf stocked in `beforeAll`, so there is something to move.
      store.setOffLocat([SHELF]);
      store.setOnLocat([OTHER_SHELF]);
    },
    (store) => store.createInvLocatMoveBill(),
  ),
};

testLostResponses(() => service, {
  'count of a location': count,
  ...moves,
  'delivery of owed goods': delivery,
  'end of owed goods': termination,
  'receipt of several orders': mergedReceipt,
});

// Only the put-away and the move are tested for leaving; the count is not part of `moves`.
testLeaving(() => service, moves);
