/*
 * Runs a warehouse keeper's work on shelf locations in the client and compares it with the books
 * of the local service. `stockUp` opens the books of one account set and returns helpers that
 * share them: `buy` and `addShelf` prepare stock without the client, and `numsAt` reads the
 * result. Each test prepares its stock first, then loads the client and waits for local data, and
 * only after that scans codes and saves bills.
 */
import { PartnerKind } from '@client/contract/values';
import { SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import { approve } from '../local-server/book/approvals';
import type { SkuIds } from '../local-server/book/Bill';
import { bookOf } from '../local-server/book/bookOf';
import { locationCountKind } from '../local-server/book/kinds/locationCount';
import { purchaseKind } from '../local-server/book/kinds/purchase';
import { putAwayKind } from '../local-server/book/kinds/putAway';
import { pricedLine } from '../local-server/book/lines';
import { locationStockOf } from '../local-server/book/stock';
import { skus, styles } from '../local-server/seed/goods';
import { locations } from '../local-server/seed/locations';
import { WAREHOUSE } from '../local-server/seed/params';
import { partners } from '../local-server/seed/partners';
import { browserTest, type Surroundings } from './browserTest';

const COMPANY = '7001';
const KEEPER = '13800000011';
const options = { language: 'en', login: KEEPER };

/** Goods of the test's own styles, and what the books say about them. */
function stockUp({ service }: Surroundings) {
  const set = service.state.accountSet(COMPANY);
  const book = bookOf(set);
  // Three articles are taken. `barcodes` and `goods` keep the same order, so one index means the
  // same article in both.
  const barcodes = set.table(skus).all().slice(0, 3);
  const goods = barcodes.map(({ styleid: styleId, colorid: colorId, sizeid: sizeId }) => ({
    styleId,
    colorId,
    sizeId,
  }));
  // Posts a purchase straight to the book, so the goods lie at the given location at once.
  const buy = (sku: SkuIds, num: string, wmsLocatId: string) =>
    book.post(
      purchaseKind,
      {
        shopId: WAREHOUSE,
        lines: [{ ...pricedLine(sku, { num, price: '6', cost: '6' }), extra: { wmsLocatId } }],
      },
      { operatorId: '106' },
    );
  const addShelf = (name: string) =>
    set.table(locations).add({ invId: WAREHOUSE, name, locatNo: `HW-${name}`, capacity: '20', delFlag: '0' })
      .id;
  // Gives the quantities as strings in the order of `goods`, with '0' for an article that has no
  // stock record at the location.
  const numsAt = (locationId: string) =>
    goods.map((sku) => locationStockOf(book, { shopId: WAREHOUSE, locationId, ...sku })[0]?.num ?? '0');
  return { book, set, barcodes: barcodes.map(({ barcode }) => barcode), goods, buy, addShelf, numsAt };
}

browserTest(
  'a keeper creates locations, puts goods on one and returns goods of customers to their providers',
  async (surroundings) => {
    const { client } = surroundings;
    const { page } = client;
    const { book, set, barcodes, goods, buy, numsAt } = stockUp(surroundings);
    const [sku, unassigned] = goods as [SkuIds, SkuIds];
    const provider = set
      .table(partners)
      .all()
      .find(({ dwxzcode }) => dwxzcode === PartnerKind.provider)!;
    buy(sku, '8', '-1');
    // Before the client synchronises the styles.
    set.table(styles).change(unassigned.styleId, { dwid: '' });
    // These goods lie where returns of customers are kept, and their style has just lost its
    // provider. That is why one has to be chosen by hand later in the test.
    buy(unassigned, '2', String(SALE_BACK_LOCAT_ID));
    await client.switchOn('pda_mode');
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();

    await client.navigate({ route: 'VAVUzo_WarehouseAdmin' });
    await page.getByLabel('New locations').click();
    await page.getByLabel('Area').fill('C');
    await page.getByPlaceholder('From').fill('1');
    await page.getByPlaceholder('To').fill('5');
    // The range 1 to 5 in area C is previewed with numbers of two digits.
    await client.see('C-01 to C-05');
    await client.tap('Save');
    await client.see('C-05');
    await client.tap('C-01');
    await client.tap('Location QR code');
    await client.see('Print label');

    // The client created this location, so its id has to be looked up before a label for it can be
    // scanned.
    const shelf = set
      .table(locations)
      .all()
      .find(({ name }) => name === 'C-01')!;
    // Other stock may lie at '-1' besides the 8 pieces bought above, so the check uses the
    // difference: 5 pieces fewer here, 5 on the shelf.
    const before = Number(numsAt('-1')[0]);
    await client.goTo({ route: 'VAVUzo_OnShellForm' });
    await client.see('Put-away location');
    await client.settle();
    // The scanned text holds the warehouse and the location id. The location is scanned before the
    // goods that go onto it.
    await client.scanWithKeys(`CWM:${WAREHOUSE},${shelf.id}`);
    await client.see('C-01');
    for (let piece = 1; piece <= 5; piece++) {
      await client.scanWithKeys(barcodes[0]!);
      // Waiting for each new quantity keeps two scans from running into each other.
      await client.see(`Quantity: ${piece}`);
    }
    await client.byId('confirm-goods').click();
    await client.tap('Confirm');
    await client.see('Saved');
    expect([numsAt(shelf.id)[0], numsAt('-1')[0]]).toEqual(['5', String(before - 5)]);
    expect(book.validBills(putAwayKind).at(-1)).toMatchObject({ totalNum: '5', operatorId: '106' });

    await client.goTo({ route: 'VAVUzo_LocDetail', params: { locId: SALE_BACK_LOCAT_ID } });
    await client.tap('Return to suppliers');
    await client.tap('No supplier chosen');
    await client.tap(provider.name);
    // The number of purchase bills before the step, so that `slice` leaves just the new ones.
    // Returns to providers are purchase bills too, with a negative total.
    const bills = book.validBills(purchaseKind).length;
    await client.tap('Create returns (2)');
    await client.see('Create returns (0)');
    const returns = book.validBills(purchaseKind).slice(bills);
    expect(returns.map(({ partnerId }) => partnerId)).toContain(provider.id);
    expect(returns.every(({ totalNum }) => Number(totalNum) < 0)).toBe(true);
    // `every` is also true for an empty list, so a location without stock records counts as
    // cleared.
    expect(
      locationStockOf(book, { locationId: String(SALE_BACK_LOCAT_ID) }).every(({ num }) => num === '0'),
    ).toBe(true);
  },
  options,
);

browserTest(
  'a keeper moves goods to another shelf, and goes on with an interrupted count',
  async (surroundings) => {
    const { client } = surroundings;
    const { book, barcodes, goods, buy, addShelf, numsAt } = stockUp(surroundings);
    // The shelves exist in the books before the client loads its data. D-01 starts with 5, 2 and 0
    // pieces of the three articles, D-02 with none.
    const [first, second] = [addShelf('D-01'), addShelf('D-02')];
    buy(goods[0]!, '5', first);
    buy(goods[1]!, '2', first);
    await client.switchOn('pda_mode');
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();

    await client.navigate({ route: 'VAVUzo_StockTransferForm' });
    await client.see('Move goods');
    await client.settle();
    // The order matters: the first shelf scanned gives the goods, the second receives them.
    for (const [id, name] of [
      [first, 'D-01'],
      [second, 'D-02'],
    ]) {
      await client.scanWithKeys(`CWM:${WAREHOUSE},${id}`);
      await client.see(name!);
    }
    // `Object.values` follows the order in which `stockUp` writes the fields. Changing that order
    // to anything but style, colour, size would break the test ids here and in the count below.
    const key = Object.values(goods[0]!).join('_');
    for (let piece = 0; piece < 3; piece++) await client.byId(`goods_${key}_plus`).click();
    await client.byId('confirm-goods').click();
    await client.tap('Confirm');
    await client.see('Saved');
    // Three of the five pieces have moved: 5 - 3 = 2 stay on D-01 and 3 are on D-02. The second
    // article is untouched.
    expect([numsAt(first), numsAt(second)]).toEqual([
      ['2', '2', '0'],
      ['3', '0', '0'],
    ]);

    await client.navigate({ route: 'VAVUzo_StockInventoryForm' });
    await client.see('Location stock count');
    await client.settle();
    await client.scanWithKeys(`CWM:${WAREHOUSE},${first}`);
    await client.see('D-01');
    // The first article is scanned twice and the others once, which makes a count of 2, 1 and 1.
    // The books have 2, 2 and 0 at this point.
    for (const [index, barcode] of [0, 0, 1, 2].map((one) => [one, barcodes[one]!] as const)) {
      await client.scanWithKeys(barcode);
      await client.byId(`goods_${Object.values(goods[index]!).join('_')}`).waitFor();
      await client.settle();
    }
    // The entries have to be stored before the client is killed, so this wait is given a longer
    // time.
    await client.settle(700);
    // From here on `reopened` is the client to use; the earlier one is gone.
    const reopened = await client.killAndReopen({ route: 'VAVUzo_StockInventoryForm' });
    await reopened.see('You have unsaved entries');
    await reopened.tap('Carry on');
    await reopened.see('Selected 3');
    await reopened.byId('confirm-goods').click();
    await reopened.tap('Whole location');
    await reopened.see('counted as 0');
    await reopened.tap('Confirm');
    await reopened.see('Saved');
    // The count is approved directly in the book before the stock is read. It then takes one piece
    // from the second article and adds one of the third, which the books did not have here.
    approve(book, book.bills(locationCountKind).at(-1)!.id);
    expect(numsAt(first)).toEqual(['2', '1', '1']);
  },
  options,
);
