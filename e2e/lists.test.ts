/*
 * Checks the customer list by its rendered rows and by the requests that reached the local
 * service. The first test builds up one state step by step: pages, then sort order, filter and
 * search, until the last request has to carry them together. The other two look at what stays in a
 * reused element, namely the text and focus of the search field and the swipe position of a row.
 */
import { customerOps } from '@client/contract/customers';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { browserTest } from './browserTest';

/**
 * The total that the list shows before a filter or search narrows it. It depends on the sample
 * data.
 */
const ALL = 78;

browserTest(
  'customers are searched, sorted, filtered and loaded page by page',
  async ({ client, service }) => {
    const { page } = client;
    // The rows contain the same text.
    const balance = page.getByText('Balance', { exact: true }).first();
    const asked = () => service.callsOf(customerOps.list);
    const seeCount = (count: number) => page.getByText(String(count), { exact: true }).last().waitFor();
    await client.goTo({ route: 'CustomerList' });
    await seeCount(ALL);

    await page.mouse.move(200, 500);
    // The limit of 60 turns, about three seconds of pauses, lets a list that stops loading fail at
    // the comparison below instead of hanging.
    for (let turn = 0; asked().length < 4 && turn < 60; turn++) {
      await page.mouse.wheel(0, 1500);
      await page.waitForTimeout(50);
    }
    // The exact sequence also shows that no page was skipped or asked for twice.
    expect(asked().map(({ params }) => params.curpageno)).toEqual(['1', '2', '3', '4']);

    // The failure is meant for the next request, not for the last page's.
    await client.settle();
    service.fail(customerOps.list, { code: -1, msg: 'The server is busy' });
    await balance.click();
    await client.see('The server is busy');
    await client.tap('Confirm');
    // The first click ended in the error, so the same order is chosen again. `sortField` in the
    // last check shows that it took effect.
    await balance.click();
    // Changing the sort order scrolls to the top.
    await page.waitForFunction(() => ![...document.querySelectorAll('*')].some(({ scrollTop }) => scrollTop));

    await page.getByLabel('Filter').click();
    const city = page.getByPlaceholder('Enter city');
    await city.fill('Rome');
    await page.getByLabel('Clear').click();
    expect(await city.inputValue()).toBe('');
    await client.tap('Disabled');
    await client.standStill();
    await page.getByTestId('filter-confirm').click();
    await page.getByTestId('list-search').fill('nobody of this name');
    await client.see('Change filter');
    // One request must combine the sort order, the 'Disabled' filter as `delflag` and the search
    // text. Other parameters are ignored by the match.
    expect(asked().at(-1)?.params).toMatchObject({
      sortField: 'lastbalance',
      jsonparam: { delflag: '1', dwname: 'nobody of this name' },
    });
  },
  { login: '13800000001', language: 'en' },
);

browserTest(
  'the search field beside a detail takes one search or scan after the other',
  async ({ client }) => {
    const { keyboard } = client.page;
    const search = client.byId('list-search');
    await client.navigate({ route: 'CustomerList' });
    await client.focus(search);
    // Nothing clears the field between the two words. The result has to be 'York' and not
    // 'LondonYork', so typing after a search replaces the old text without a new click.
    for (const text of ['London', 'York']) {
      await keyboard.type(text);
      await keyboard.press('Enter');
      await client.settle();
    }
    expect(await search.inputValue()).toBe('York');
    expect(await search.evaluate((field) => field === document.activeElement)).toBe(true);
  },
  { login: ENGLISH_LOGIN, language: 'en', pad: true },
);

browserTest(
  'one row is swiped open at a time, and a recycled row does not keep the state of another customer',
  async ({ client }) => {
    const { page } = client;
    // An open row has moved its 'New bill' label past the left edge, which is why `swiped` counts
    // labels with a negative left position.
    const rows = page.getByText('New bill', { exact: true });
    /** The number of rendered rows that are swiped open. */
    const swiped = () =>
      rows.evaluateAll((words) => words.filter((word) => word.getBoundingClientRect().left < 0).length);
    await client.goTo({ route: 'CustomerList' });
    for (const row of [1, 2]) {
      const box = (await rows.nth(row).boundingBox())!;
      const [x, y] = [350, box.y - 30];
      await page.mouse.move(x, y);
      await page.mouse.down();
      // The intermediate steps make this a drag with several move events instead of one jump of
      // 200 pixels.
      await page.mouse.move(x - 200, y, { steps: 10 });
      await page.mouse.up();
      await page.waitForTimeout(500);
      // After the second swipe, 1 means that the first row has closed itself; two open rows would
      // give 2.
      expect(await swiped()).toBe(1);
    }
    for (let turn = 0; turn < 20; turn++) {
      await page.mouse.wheel(0, 300);
      await page.waitForTimeout(50);
    }
    // After up to 6000 pixels of scrolling, an element that is reused for another customer must
    // not still be shifted.
    expect(await swiped()).toBe(0);
  },
  { login: '13800000001', language: 'en' },
);
