import { PickingBillType } from '@client/contract/warehouse';
import type { Locator } from 'playwright-core';
import type { BillLine } from '../local-server/book/Bill';
import { bookOf } from '../local-server/book/bookOf';
import { purchaseKind } from '../local-server/book/kinds/purchase';
import { saleKind } from '../local-server/book/kinds/sale';
import { pricedLine, withNum } from '../local-server/book/lines';
import { createPickings } from '../local-server/book/picking/createPickings';
import { type Sku, skus } from '../local-server/seed/goods';
import { locations } from '../local-server/seed/locations';
import { WAREHOUSE } from '../local-server/seed/params';
import { pickingWaves } from '../local-server/seed/pickingWaves';
import { browserTest, type Surroundings } from './browserTest';
import type { Destination } from './ClientPage';
import { editLineQuantity } from './steps';

const KEEPER = '106';

/** One SKU of each of the first styles. */
function goodsOf({ service }: Surroundings, count: number) {
  const all = service.state.accountSet('7001').table(skus).all();
  return [...new Map(all.map((sku) => [sku.styleid, sku])).values()].slice(0, count);
}

/** Puts three pieces of each style on two shelves, and makes one task to pick them all. */
function preparePicking(surroundings: Surroundings) {
  const set = surroundings.service.state.accountSet('7001');
  const book = bookOf(set);
  const author = { operatorId: KEEPER };
  const goods = goodsOf(surroundings, 7);
  const shelves = ['P-01', 'P-02'].map(
    (name) =>
      set.table(locations).add({ invId: WAREHOUSE, name, locatNo: name, capacity: '99', delFlag: '0' }).id,
  );
  const linesOf = (num: string) =>
    goods.map(({ styleid: styleId, colorid: colorId, sizeid: sizeId }) =>
      pricedLine({ styleId, colorId, sizeId }, { num, price: '6', cost: '6' }),
    );
  for (const wmsLocatId of shelves) {
    const lines = linesOf('2').map((line) => ({ ...line, extra: { wmsLocatId } }));
    book.post(purchaseKind, { shopId: WAREHOUSE, lines }, author);
  }
  const [bill] = createPickings(
    book,
    set,
    [
      {
        billType: PickingBillType.Other,
        partnerId: '',
        sourceId: '',
        shopId: WAREHOUSE,
        stockShopId: WAREHOUSE,
        lines: linesOf('4'),
      },
    ],
    author,
    { pickerId: KEEPER, locationIds: shelves },
  );
  /** The test id of a style's row at one of the shelves. */
  const rowAt = (shelf: number, { styleid }: Sku) => {
    const isHere = ({ styleId, extra }: BillLine) =>
      styleId === styleid && extra['wmsLocatId'] === shelves[shelf];
    return `pick_${bill!.lines.find(isHere)!.id}`;
  };
  return { goods, rowAt, waveId: set.table(pickingWaves).all().at(-1)!.id };
}

const options = { language: 'en', login: '13800000011' };
const SMALL_TERMINAL = { width: 360, height: 560 };

/** `button` is what the open page shows. */
async function openWithScanner({ client }: Surroundings, destination: Destination, button: string) {
  await client.switchOn('pda_mode');
  await client.goTo({ route: 'HomeTab' });
  await client.waitForLocalData();
  await client.navigate(destination);
  await client.see(button);
  await client.settle();
}

/** Whether the whole row is on the screen, and not under another element or a message. */
const isInSight = (row: Element): boolean => {
  const { left, top, bottom } = row.getBoundingClientRect();
  const message = document.querySelector('[role=alert]')?.getBoundingClientRect();
  const isFree = (y: number) =>
    row.contains(document.elementFromPoint(left + 20, y)) &&
    !(message && y > message.top && y < message.bottom);
  return isFree(top + 2) && isFree(bottom - 2);
};

async function waitForSight(row: Locator) {
  const element = await row.elementHandle();
  await row.page().waitForFunction(isInSight, element!, { timeout: 5000 });
}

/** Scans the goods one after the other, and waits until the row of each can be seen. */
async function scanAll({ client }: Surroundings, goods: Sku[], rowOf: (sku: Sku) => Locator) {
  for (const sku of goods) {
    await client.scanWithKeys(sku.barcode);
    await waitForSight(rowOf(sku));
  }
}

for (const pad of [false, true]) {
  browserTest(
    `a line that was scanned can be seen on the bill of a ${pad ? 'pad' : 'phone'}`,
    async (surroundings) => {
      const { client } = surroundings;
      const goods = goodsOf(surroundings, 7);
      await openWithScanner(surroundings, { route: 'SaleBillForm' }, 'Settle');
      await scanAll(surroundings, [...goods, goods[0]!], ({ styleid }) =>
        client.byId(pad ? `sku_${styleid}_0_num` : `sku_${styleid}_0`),
      );
    },
    { ...options, login: '13800000001', pad },
  );
}

browserTest(
  'after a long bill, the next one opens at its top',
  async (surroundings) => {
    const { client } = surroundings;
    await client.page.setViewportSize(SMALL_TERMINAL);
    await openWithScanner(surroundings, { route: 'SaleBillForm' }, 'Settle');
    await scanAll(surroundings, goodsOf(surroundings, 7), ({ styleid }) => client.byId(`sku_${styleid}_0`));
    await client.byId('sale_bill_nav_more_btn').click();
    await client.tap('Hold bill');
    await client.tap('Confirm');
    await waitForSight(client.page.getByText('Select customer'));
  },
  { ...options, login: '13800000001' },
);

browserTest(
  'a saved bill that is loaded again after a change by a colleague keeps its place',
  async (surroundings) => {
    const { client, service } = surroundings;
    const author = { operatorId: '102' };
    const book = bookOf(service.state.accountSet('7001'));
    const goods = goodsOf(surroundings, 7);
    const lines = goods.map(({ styleid: styleId, colorid: colorId, sizeid: sizeId }) =>
      pricedLine({ styleId, colorId, sizeId }, { num: '2', price: '6', cost: '6' }),
    );
    const { id } = book.post(saleKind, { shopId: '1', lines }, author);
    await client.page.setViewportSize(SMALL_TERMINAL);
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm', params: { id } });
    const lastRow = `sku_${goods.at(-1)!.styleid}_0`;
    await editLineQuantity(client, lastRow, '5');
    // A press may leave a part of the row under the bar at the bottom.
    await client.byId(lastRow).evaluate((row) => row.scrollIntoView({ block: 'center' }));
    book.edit(id, { lines: lines.map((line) => withNum(line, '3')) }, author);
    await client.tap('Save');
    await client.tap('Save anyway');
    await client.tap('Open it again');
    await client.see('¥126');
    await waitForSight(client.byId(lastRow));
  },
  { ...options, login: '13800000001' },
);

browserTest(
  'goods that were scanned can be seen while they are picked and put away, and another location opens at its top',
  async (surroundings) => {
    const { client } = surroundings;
    const { goods, waveId, rowAt } = preparePicking(surroundings);
    const params = { waveId, isAutoStartPicking: true };
    await openWithScanner(surroundings, { route: 'VAVUzo_PickingGoodsDetail', params }, 'All picked');
    await scanAll(surroundings, [goods[0]!, goods.at(-1)!], (sku) => client.byId(rowAt(0, sku)));
    await client.tap('P-01');
    await client.tap('P-02');
    await waitForSight(client.byId(rowAt(1, goods[0]!)));

    await client.navigate({ route: 'VAVUzo_OnShellForm' });
    await client.see('Put-away location');
    await client.settle();
    await scanAll(surroundings, goods, ({ styleid, colorid, sizeid }) =>
      client.byId(`goods_${styleid}_${colorid}_${sizeid}`),
    );
  },
  options,
);
