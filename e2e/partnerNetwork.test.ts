/*
 * Plays both sides of a trade between two account sets, 7002 as the provider and 7001 as its
 * customer. The first test posts a sale straight into the provider's book, then lets the
 * customer's client link the unknown goods to its own and stock them in, and compares stock and
 * balance in the customer's book with the figures taken beforehand. The second stays in a
 * provider's client and follows the same sales down two paths, customer first and goods first.
 */
import { partnerBalances } from '../local-server/book/balances';
import { bookOf } from '../local-server/book/bookOf';
import { saleKind } from '../local-server/book/kinds/sale';
import { pricedLine } from '../local-server/book/lines';
import { skuStock } from '../local-server/book/stock';
import { browserTest } from './browserTest';

const COAT = { styleId: '9001', colorId: '2', sizeId: '4' };

browserTest(
  'a delivery of a provider is stocked in once its goods are linked to own ones',
  async ({ client, service }) => {
    const lines = [pricedLine(COAT, { num: '5', price: '60', cost: '40' })];
    // The partner is the customer's own account set, which is why the delivery turns up in the
    // order list of a client logged in there.
    const sale = { shopId: '1', partnerId: '7001', lines };
    const provider = bookOf(service.state.accountSet('7002'));
    const { billno } = provider.post(saleKind, sale, { operatorId: '101' });
    const book = bookOf(service.state.accountSet('7001'));
    const figures = () => [skuStock(book, '1', COAT), partnerBalances(book)('7002')].map(Number);
    // Taken before the client does anything, because the assertion at the end compares differences
    // and not absolute figures.
    const [stock, balance] = figures();

    await client.waitForLocalData();
    await client.navigate({ route: 'PartnerOrderList' });
    await client.tap(`#${billno}  杭州分公司`);
    await client.tap('Stock in');
    await client.tap('Confirm');
    await client.see('HZ101 双面呢大衣 (黑色 M)');
    await client.tap('Confirm');

    await client.tap('Link goods');
    await client.tap('Select my goods');
    await client.byId('own-style').fill('HZ101');
    await client.tap('双面呢大衣 (HZ101)');
    await client.see('驼色,L');
    await client.tap('Confirm');
    await client.see('Stock in');
    await client.tap('Stock in');
    await client.tap('Confirm');
    await client.see('Done');
    // Five pieces at the price of 60 make 300, by which the balance with 7002 falls; the cost of
    // 40 plays no part.
    expect(figures()).toEqual([stock! + 5, balance! - 300]);
    await client.tap('Stocked in');
    await client.see(billno);
  },
  { login: '13800000001', language: 'en' },
);

browserTest(
  "a provider finds its customer's sales by customer, style, colour and size",
  async ({ client }) => {
    await client.navigate({ route: 'BusinessDistrictScreen' });
    await client.tap('Sales by customer');
    await client.tap('默认账套');
    await client.see('HZ106');
    await client.goBack();
    await client.goBack();
    await client.tap('Sales by goods');
    await client.tap('HZ106 真丝衬衫');
    await client.see('白色 / S');
    await client.tap('By customer');
    await client.see('默认账套');
  },
  { login: '13800000019', language: 'en' },
);
