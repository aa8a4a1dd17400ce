/*
 * Follows owed goods from a sale bill to their delivery, and compares the numbers on the page with
 * the stock in the books. Customer and bill are sent to the service directly under the login that
 * the browser uses, so the page finds them when it opens. A second test checks that a new sort
 * order brings a scrolled list back to its top.
 */
import { customerOps } from '@client/contract/customers';
import { saleBillOps } from '@client/contract/saleBills';
import { scarves } from '../local-server/areas/sales/testSales';
import { bookOf } from '../local-server/book/bookOf';
import { stockOf } from '../local-server/book/stock';
import { sumRows } from '../local-server/core/sums';
import { SEPARATE_DELIVERY_LOGIN } from '../local-server/seed/accounts';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';

browserTest(
  'owed goods are delivered in part, set aside, and delivered from the list',
  async ({ client, service }) => {
    const send = testRequester(service, SEPARATE_DELIVERY_LOGIN);
    const book = bookOf(service.state.accountSet('7008'));
    // Adds up the stock of the style over all its rows, because the two lines of the bill differ
    // in size.
    const stock = () => Number(sumRows(stockOf(book, { styleId: '10001' }), 'num'));
    const { pk: id = '' } = await send(customerOps.save, { jsonparam: { nameshort: 'Ann' } });
    // Read before the bill is saved. The later difference of -2, with 8 pieces sold, shows that
    // delivery lowers the stock and the bill alone does not.
    const firstStock = stock();
    // Two lines of 5 and 3 pieces make the 8 to deliver.
    const details = [scarves(5), scarves(3, 10, { mat_propdres_sizeid: '2' })];
    await send(saleBillOps.save, { jsonparam: { action: 'add', dwid: id, details } });
    const byId = (testId: string | RegExp) => client.byId(testId).last();

    await client.navigate({ route: 'SaleDeliverNewOwe', params: { customerItem: { id, title: 'Ann' } } });
    await client.see('To deliver: 8');
    // Three steps down take the first line from 5 to 2. Delivering these leaves 8 - 2 = 6, of
    // which 3 are on this line.
    for (let times = 3; times > 0; times -= 1)
      await client
        .byId(/^line_.*_minus$/)
        .first()
        .click();
    await client.page.getByRole('checkbox', { name: 'One colour / One size' }).click();
    await client.tap('Deliver (2)');
    await client.tap('Continue delivery');
    await client.see('To deliver: 6');

    await client.page.getByRole('checkbox', { name: 'One colour / One size' }).click();
    // Setting the remaining 3 pieces aside is not a delivery: 6 are still owed and the stock stays
    // at -2.
    await byId('set-aside').click();
    await client.tap('Confirm');
    await client.page.getByTestId('wait-deliver-count').getByText('3').waitFor();
    await client.see('To deliver: 6');
    expect(stock() - firstStock).toBe(-2);

    await byId('wait-deliver').click();
    await client.tap('Deliver (3)');
    await client.tap('Continue delivery');
    await client.see('To deliver: 3');
    // The 3 pieces set aside have now left as well, which makes -2 - 3 = -5 in total.
    expect(stock() - firstStock).toBe(-5);
  },
  { login: SEPARATE_DELIVERY_LOGIN, language: 'en' },
);

browserTest(
  'in another order, owed goods and orders to pick start at the top',
  async ({ client }) => {
    const { page } = client;
    // Kept as source text so that it can be negated below. The `!` applies to the result of the
    // whole `some` call.
    const isScrolled = `[...document.querySelectorAll('div')].some(({ scrollTop }) => scrollTop > 0)`;
    for (const [route, order] of [
      ['SaleDeliverNewOwe', 'By time'],
      ['VAVUzo_WaitPicking', 'Customer'],
    ] as const) {
      await client.goTo({ route });
      await client.see('Colour / Size');
      await client.settle();
      await page.mouse.move(200, 500);
      await page.mouse.wheel(0, 2000);
      // The list must really have moved first, or the check after the tap would pass without a
      // change.
      await page.waitForFunction(isScrolled);
      await client.tap(order);
      await page.waitForFunction(`!${isScrolled}`);
    }
  },
  { login: SEPARATE_DELIVERY_LOGIN, language: 'en' },
);
