import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';
import { editLineQuantity } from './steps';

/** Where the bill's list has placed its lines, and how wide it has made them, also on a covered page. */
const readLinePlaces = `[...document.querySelectorAll('[data-testid^="sku_"]')].map((line) => {
  const { top, width } = line.closest('[style*="top:"]').style;
  return top + ' ' + width;
})`;

// A list that measured itself or its rows without a size could display none of them later.
browserTest(
  'the lines of a bill keep their places while another page covers them, also when one is changed there',
  async ({ client }) => {
    const { page } = client;
    await client.waitForLocalData();
    const skus = [1, 2, 3].map((size) => testLine({ sku: `10001_1_${size}`, price: 100 }));
    await client.navigate({ route: 'SaleBillForm', params: { skus } });
    await client.see('Settle');
    await client.settle();
    const places = await page.evaluate<string[]>(readLinePlaces);
    expect(new Set(places).size).toBe(3);

    await editLineQuantity(client, /^sku_\d+_1$/, '5');
    await client.byId('line_save').waitFor({ state: 'hidden' });
    await client.settle();
    expect(await page.evaluate(readLinePlaces)).toEqual(places);

    await client.tap('Settle');
    await client.byId('amount_finpay_cash').fill('10');
    await client.settle();
    expect(await page.evaluate(readLinePlaces)).toEqual(places);
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
