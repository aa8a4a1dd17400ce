/*
 * Imitates a barcode scanner that types its code as fast key presses, and checks that the code
 * never ends up in whatever the user is typing. On a bill a scan adds a piece, above a bill it is
 * refused with a message, and in a warehouse search it replaces the text. The tests tell these
 * cases apart by the quantities and field values left after each scan.
 */
import type { Page } from 'playwright-core';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { browserTest } from './browserTest';

/** The keys carry their own timestamps, because a busy machine is slower than a scanner. */
async function scan(page: Page, code: string, secondsBetweenKeys = 0.01) {
  const devTools = await page.context().newCDPSession(page);
  // DevTools expects seconds, not milliseconds.
  const start = Date.now() / 1000;
  // Enter ends the code as its last key. With 13 digits and the default pace it comes 0.13 seconds
  // after the first key.
  for (const [index, key] of [...code, 'Enter'].entries()) {
    const event = {
      key,
      text: key === 'Enter' ? '\r' : key,
      timestamp: start + index * secondsBetweenKeys,
    };
    await devTools.send('Input.dispatchKeyEvent', { ...event, type: 'keyDown' });
    await devTools.send('Input.dispatchKeyEvent', { ...event, type: 'keyUp' });
  }
}

/** The test's browser has only a touchscreen. */
const MOUSE = `
  const matchAnyMedia = window.matchMedia;
  window.matchMedia = (query) => query === '(any-pointer: fine)' ? { matches: true } : matchAnyMedia(query);
`;

browserTest(
  'a scanner that types like a keyboard counts its piece while a note or a quantity is being typed',
  async ({ client }) => {
    const { page } = client;
    // Added before `goTo`, because the script only takes effect when a page loads.
    await page.addInitScript(MOUSE);
    await client.waitForLocalData();
    await client.goTo({ route: 'SaleBillForm' });
    const search = client.byId('goods-search');
    await search.waitFor();
    const note = page.getByLabel('Note', { exact: true }).first();
    await note.fill('By noon');
    // The note still has the focus from `fill`, so these keys would land in it if the app did not
    // recognise them as a scan.
    await scan(page, '6900000000014');
    await client.see('The scanner needs “Handheld mode”');
    await client.tap('Confirm');
    await client.byId('spu_10001').waitFor();
    expect(await note.inputValue()).toBe('By noon');

    await page.getByText('Select customer').first().click();
    const customerSearch = client.byId('customer_search');
    await customerSearch.waitFor();
    // The pause tells a person from a scanner.
    await page.keyboard.type('Ann', { delay: 150 });
    await client.settle();
    // This scan must not count, because the window for choosing a customer lies above the bill.
    await scan(page, '6900000000014');
    await client.see('Close the open window first');
    expect(await customerSearch.inputValue()).toBe('Ann');
    await page.keyboard.press('Escape');

    await search.fill('K26');
    await scan(page, '6900000000014');
    const quantity = client.byId('sku_10001_0_num');
    // Two pieces come from the first scan and this one. The scan made with the window open would
    // have made it three.
    await quantity.getByText('2', { exact: true }).waitFor();
    expect(await search.inputValue()).toBe('K26');

    await quantity.click();
    for (const key of ['key_1', 'key_2']) await client.byId(key).click();
    await scan(page, '6900000000021');
    // The typed 12 and one piece of the other style make 13 in total. Had the code gone into the
    // quantity, its digits would have followed the 12.
    await client.see('13');
    expect(await quantity.textContent()).toBe('12');

    await quantity.click();
    await client.byId('key_7').click();
    // At 60 milliseconds between keys the scanner is six times slower than before and must still
    // be told from a person, who took 150 above.
    await scan(page, '6900000000021', 0.06);
    await client.byId('sku_10002_0_num').getByText('2', { exact: true }).waitFor();
    expect(await quantity.textContent()).toBe('7');

    await client.navigate({
      route: 'SelectMatDetail',
      params: {
        styleid: '10003',
        billType: 0,
        isFromBill: true,
        originModel: { colorids: '2', sizeids: '9' },
      },
    });
    await client.byId('num_10003_2_9_plus').click();
    await scan(page, '6900000000021');
    await client.settle();
    // The one piece added by hand stays as it is, though the scan came while this page lay above
    // the bill.
    expect(await client.byId('num_10003_2_9').textContent()).toBe('1');
  },
  { login: ENGLISH_LOGIN, language: 'en', pad: true },
);

browserTest(
  'a code that is scanned while a quantity or an amount is typed above a bill changes neither, and the user is told',
  async ({ client }) => {
    const { page } = client;
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm' });
    // The form has to be open before the scan, or nothing would be there to receive the code.
    await client.byId('sale_bill_nav_more_btn').waitFor();
    await scan(page, '6900000000014');
    await client.tap('Confirm');
    await client.byId('sku_10001_0').click();
    const quantity = client.byId('line_num');
    await quantity.fill('12');
    await scan(page, '6900000000014');
    await client.see('Please scan goods on a bill');
    // Neither the digits nor an extra piece may reach the quantity: it is still 12, not 13.
    expect(await quantity.inputValue()).toBe('12');
    await client.standStill();
    await client.byId('line_save').click();
    await client.tap('Settle');
    const cash = client.byId('amount_finpay_cash');
    await cash.fill('100');
    await scan(page, '6900000000014');
    await client.see('Please scan goods on a bill');
    // The same rule holds for an amount of money on the page that settles the bill.
    expect(await cash.inputValue()).toBe('100');
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);

browserTest(
  'a code that is scanned into a search field of the warehouse takes the place of its text',
  async ({ client }) => {
    // Switched on before the home page is opened, so that the pages below run in this mode.
    await client.switchOn('pda_mode');
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    for (const [destination, code] of [
      [{ route: 'VAVUzo_SearchGoods' }, '6900000000021'],
      [{ route: 'VAVUzo_SendGoods', params: { tab: 'shipped' } }, 'HY7001'],
    ] as const) {
      await client.navigate(destination);
      await client.settle();
      // The old text is there to be replaced: appending would give K26 followed by the code.
      await client.byId('list-search').last().fill('K26');
      await scan(client.page, code);
      // Waits for an input whose whole value is the code, so a leftover K26 in front of it would
      // not pass.
      await client.page.waitForFunction(
        (text) => [...document.querySelectorAll('input')].some(({ value }) => value === text),
        code,
      );
    }
  },
  { login: '13800000011', language: 'en', warehouseApp: true },
);
