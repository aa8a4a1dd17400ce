import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';

/** Where the bill's list has placed its lines, also on a covered page. */
const readLinePlaces = `[...document.querySelectorAll('[data-testid^="sku_"]')].map(
  (line) => line.closest('[style*="top:"]').style.top,
)`;

// A list that measured its rows as 0 high could display none of them later.
browserTest(
  'the lines of a bill keep their places while the settlement page covers them',
  async ({ client }) => {
    const { page } = client;
    await client.waitForLocalData();
    const skus = [1, 2, 3].map((size) => testLine({ sku: `10001_1_${size}`, price: 100 }));
    await client.navigate({ route: 'SaleBillForm', params: { skus } });
    await client.see('Settle');
    await client.settle();
    const places = await page.evaluate<string[]>(readLinePlaces);
    expect(new Set(places).size).toBe(3);

    await client.tap('Settle');
    await client.byId('amount_finpay_cash').fill('10');
    await client.settle();
    expect(await page.evaluate(readLinePlaces)).toEqual(places);
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
