/*
 * Builds a sale with known figures for a new seller and then reads its profit from two sides: from
 * the seller ranking down to the customer, and from the profit analysis of the style down to its
 * prices. The sale is saved by a direct request before the client logs in, so the screens start
 * out with it.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { styles } from '../local-server/seed/goods';
import { staff } from '../local-server/seed/organisation';
import { COAT, TestShop } from '../local-server/TestShop';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';
import { Shopkeeper } from './dayInTheShop/Shopkeeper';

browserTest(
  'a profit can be followed from the seller ranking to the prices of a style',
  async ({ client, service }) => {
    const { page } = client;
    const keeper = new Shopkeeper(client, false);
    const { set, bob } = new TestShop(service);
    // Copies a staff member without the id, so that the new seller has valid fields but no sales
    // besides the one made below.
    const { id: _, ...fields } = set.table(staff).get('103');
    const { id: deliver } = set.table(staff).add({ ...fields, name: 'Zoe Seller' });
    // The cost price is fixed first because the expected profit depends on it.
    const { code, name } = set.table(styles).change(COAT, { purprice: '60' });
    const coats = (num: number, price: number) => ({
      mat_propdres_styleid: COAT,
      mat_propdres_colorid: '1',
      mat_propdres_sizeid: '1',
      num,
      price,
      realprice: price,
    });
    // Sales are 300 x 100 + 200 x 50 = 40,000 and costs 500 x 60 = 30,000, which leaves the profit
    // of 10,000 and the margin of 25% expected below. The two prices also give the price page
    // something to tell apart.
    const details = [coats(300, 100), coats(200, 50)];
    await testRequester(service, ENGLISH_LOGIN)(saleBillOps.save, {
      jsonparam: { action: 'add', dwid: bob, deliver, details },
    });
    await client.logIn(ENGLISH_LOGIN);

    await client.goTo({ route: 'InformationTab' });
    await client.byId('statistics_sellers').click();
    await client.tap('Zoe Seller');
    await keeper.expectOnScreen('Sales profit 10,000 Profit margin 25%');
    await client.shoot('walk clerk');
    await client.tap('Sales by customer');
    await keeper.expectOnScreen('Bob');

    await client.navigate({ route: 'ProfitLoss' });
    await page.getByPlaceholder('Style no. or name').fill(code);
    await client.tap(`${code} ${name}`);
    await client.shoot('walk analysis');
    await page.getByRole('button', { name: 'Prices' }).click();
    await keeper.expectOnScreen('Pieces sold by price');
    await client.settle();
    await client.shoot('walk prices');
  },
  { language: 'en' },
);
