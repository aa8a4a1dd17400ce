/*
 * Exercises the ways of choosing from and arranging lists. The filter test is registered twice,
 * for a phone and for a pad, and checks the request that the filter finally sends; the other test
 * drags one shop above another and opens the list again to see that the order was kept.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { browserTest } from './browserTest';

const OWNER = { login: '13800000001', language: 'en' };

for (const pad of [false, true]) {
  browserTest(
    `a filter takes a shop, a salesperson and a customer from their pickers on a ${pad ? 'pad' : 'phone'}`,
    async ({ client, service }) => {
      const { page } = client;
      const choose = async (row: string, search: string, name: string) => {
        await client.tap(row);
        await page.getByTestId('picker-search').fill(search);
        // On a pad the picker opens in a side panel beside the bill list, on a phone there is
        // none. It is checked while the picker is still open.
        expect(await page.getByTestId('side-panel').count()).toBe(pad ? 1 : 0);
        // Picks within a second of each other count as a double tap.
        await page.waitForTimeout(1000);
        await client.tap(name);
        await page.getByTestId('picker-search').waitFor({ state: 'detached' });
      };
      await client.navigate({ route: 'SaleBillList' });
      await page.getByLabel('Filter').filter({ visible: true }).last().click();
      await page.getByPlaceholder('Enter note').fill('urgent');
      await choose('Select shop', '意法', '意法二店');
      await choose('Select salesperson', 'Y004', '张小强');
      await choose('Select customer', '零售', '零售客户');
      await client.standStill();
      await page.getByTestId('filter-confirm').click();
      await client.see('Nothing');

      const { jsonparam } = service.callsOf(saleBillOps.list).at(-1)?.params ?? {};
      // The pickers are searched by name or code, but the request carries ids, for instance 2 for
      // the shop 意法二店. Only the values are compared, so the names of the parameters and their
      // order don't matter.
      expect(Object.values(jsonparam ?? {})).toEqual(expect.arrayContaining(['urgent', '2', '104', '2001']));
    },
    { ...OWNER, pad },
  );
}

browserTest(
  'shops are dragged into an order that outlasts a reload',
  async ({ client }) => {
    const { page } = client;
    const topOf = async (name: string) =>
      (await page.getByText(name, { exact: true }).last().boundingBox())!.y;
    await client.navigate({ route: 'ShopSelect', params: {} });
    await client.tap('Sort');
    await client.settle();
    // Both positions are measured before the press, since rows may shift once one of them is
    // lifted.
    const [from, to] = [await topOf('九堡仓库'), await topOf('四季青总店')];
    await page.mouse.move(200, from + 10);
    await page.mouse.down();
    // A row is lifted by holding it.
    await page.waitForTimeout(600);
    // Moving in small steps gives the list a series of move events to follow, where a single jump
    // would give it just one.
    await page.mouse.move(200, to, { steps: 20 });
    await client.settle();
    await page.mouse.up();
    await client.tap('Save order');
    await client.see('Saved');

    await client.goTo({ route: 'ShopSelect' });
    await client.settle();
    expect(await topOf('九堡仓库')).toBeLessThan(await topOf('四季青总店'));
  },
  OWNER,
);
