/*
 * Compares the figures of the data page with the home page, with a newly saved bill and with the
 * report that a figure opens. It then makes the statistics request fail, to see that the page
 * offers another try and recovers, and finally visits the other sections and an analysis. Amounts
 * are read from the text of the cards, so each reading first waits for the page to settle.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { statisticsOps } from '@client/contract/statistics';
import { scarves } from '../local-server/areas/sales/testSales';
import { minus } from '../local-server/core/numbers';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';

browserTest(
  'an owner follows the figures of the day to the reports behind them',
  async ({ client, service }) => {
    const { byId } = client;
    const send = testRequester(service, ENGLISH_LOGIN);
    /** The text of a card, such as "Sales Net quantity 159 Net sales ¥18,441". */
    const cardText = async (card: string) => {
      await client.settle();
      return (await byId(`stats_card_${card}`).innerText()).replace(/\s+/g, ' ');
    };
    // Returns the amount with its separators, such as "18,441", as the home page is searched for
    // the same text. `plain` makes it "18441" for the subtraction.
    const netSales = async () => /Net sales ¥([\d.,]+)/.exec(await cardText('sale'))![1]!;
    const plain = (amount: string) => amount.replaceAll(',', '');

    await client.goTo({ route: 'InformationTab' });
    const before = await netSales();
    await client.tap('Home');
    await client.findInReach(`¥${before}`);
    // Three pieces at 100, paid in full, so the net sales have to rise by exactly 300.
    const details = [scarves(3, 100)];
    await send(saleBillOps.save, { jsonparam: { action: 'add', details, finpay_cash: 300 } });
    await client.tap('Data');
    expect(minus(plain(await netSales()), plain(before))).toBe('300');

    const received = /Received (¥[\d.,]+)/.exec(await cardText('income'))![1]!;
    await byId('stats_card_income').getByText('Received').click();
    await client.see('Money received');
    await client.findInReach(received);
    await client.goBack();
    await client.page.getByText('Money received').waitFor({ state: 'detached' });
    await client.settle();

    // Fails many calls in a row, so that repeated requests fail too until `reset` is called.
    service.fail(statisticsOps.business, 'disconnect', 99);
    await byId('calendar-previous').click();
    await client.findInReach('Try again');
    // The figures of the day shown before must not stay on the page as if they belonged to the
    // chosen day.
    expect(await byId('stats_card_income').count()).toBe(0);
    service.reset();
    await client.tap('Try again');
    expect(await cardText('sale')).toMatch(/Net sales ¥/);

    const sections = {
      goods: 'Best sellers',
      customers: 'Customers in debt',
      sellers: 'Salesperson ranking',
      purchases: 'Purchase order',
    };
    // The text of each section is awaited before the next one is pressed, so every section has to
    // load.
    for (const [section, text] of Object.entries(sections)) {
      await byId(`statistics_${section}`).click();
      await client.see(text);
    }
    await client.tap('Analysis');
    await client.tap('Returns analysis');
    await client.see('Return rate');
  },
  {
    login: ENGLISH_LOGIN,
    language: 'en',
    expectedErrors: /ERR_EMPTY_RESPONSE/,
  },
);
