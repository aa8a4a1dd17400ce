/*
 * Drives list searches in a browser and checks the scroll offset, the text left in the field and
 * the requests that the local service recorded. `OFFSET` is source text that the page evaluates,
 * so a test can read it once or embed it in a condition to wait for. `searchScrolled` types a word
 * in two halves around such a wait. `compose` leaves a composition open, so that a test can look
 * at the list before it calls the returned `complete`.
 */
import { customerOps } from '@client/contract/customers';
import { BillType } from '../src/billing/BillType';
import { browserTest } from './browserTest';
import type { ClientPage, Destination } from './ClientPage';

const options = { language: 'en', login: '13800000001' };

/** How far the page is scrolled down. */
const OFFSET = `Math.max(...[...document.querySelectorAll('*')]
  .filter((element) => element.getClientRects().length)
  .map(({ scrollTop }) => scrollTop))`;

/** Scrolls the list of a page, and pauses in its search until the rows are there. Returns what the field has then. */
async function searchScrolled(client: ClientPage, destination: Destination): Promise<string> {
  const { page } = client;
  // A locator is resolved at each use, so it can be built before the navigation and still finds
  // the field of the new page.
  const field = page.getByRole('searchbox').filter({ visible: true }).last();
  await client.navigate(destination);
  await page.mouse.move(200, 600);
  // A list without rows has nothing to scroll, so the wheel is turned again until the offset
  // reaches 100.
  while ((await page.evaluate<number>(OFFSET)) < 100) {
    await page.mouse.wheel(0, 700);
    await page.waitForTimeout(100);
  }
  await client.focus(field);
  await page.keyboard.type('ha');
  // The second half must not be typed before the list has jumped to its top. If that jump took the
  // focus or the text away, the field would not end with 'hall'.
  await page.waitForFunction(`${OFFSET} === 0`);
  await page.keyboard.type('ll');
  return field.inputValue();
}

browserTest(
  'a list that is searched starts at its top, and keeps the letters that are typed after that',
  async ({ client }) => {
    for (const destination of [
      { route: 'CustomerList' },
      { route: 'CustomerSelect' },
      { route: 'SelectMats', params: { billType: BillType.Sale } },
    ]) {
      const { route } = destination;
      // The route stands in both arrays so that a failed comparison names the list it belongs to.
      expect([route, await searchScrolled(client, destination)]).toEqual([route, 'hall']);
    }
  },
  options,
);

/** Types into the field that has the focus as an input method does, and stops before the text is complete. */
async function compose(client: ClientPage, ...steps: string[]) {
  const devTools = await client.page.context().newCDPSession(client.page);
  for (const text of steps) {
    // Each step replaces the composition before it, with the caret at its end: 'xu guo' takes the
    // place of 'xu'.
    const end = text.length;
    await devTools.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
    // The pause gives a search that does not wait for the composition time to send its request,
    // which the tests would then find.
    await client.page.waitForTimeout(500);
  }
  return { complete: (text: string) => devTools.send('Input.insertText', { text }) };
}

browserTest(
  'a search waits until an input method has composed the text',
  async ({ client, service }) => {
    const { page } = client;
    await client.navigate({ route: 'CustomerList' });
    await client.settle();
    await client.byId('list-search').click();
    const customer = await compose(client, 'xu', 'xu guo');
    await customer.complete('徐国');
    const asked = () => service.callsOf(customerOps.list).map(({ params }) => params.jsonparam);
    // Request 0 is the list as it opened, so request 1 has to be the search. One sent for 'xu'
    // would take that place and fail the match.
    while (asked().length < 2) await page.waitForTimeout(50);
    expect(asked()[1]).toMatchObject({ dwname: '徐国' });

    // A browser on an Android tablet names itself like one on a Linux computer.
    await page.evaluate(
      `Object.defineProperty(navigator, 'maxTouchPoints', { value: 5, configurable: true })`,
    );
    await client.byId('list-search').fill('');
    // Here the composition is never completed, and the loop below still ends when the latest
    // request contains 'hall': with touch points, the text is searched while it is being composed.
    await compose(client, 'hall');
    const searched = () => Object.values(asked().at(-1) ?? {});
    while (!searched().includes('hall')) await page.waitForTimeout(50);
    // Deleting the own property uncovers the browser's value again, which works because it was
    // defined as configurable.
    await page.evaluate('delete navigator.maxTouchPoints');

    await client.navigate({ route: 'CustomerAdd' });
    await client.tap('+86');
    await page.getByPlaceholder('Country or code').click();
    const country = await compose(client, 'zhong');
    // The unfiltered entry is still there during the composition. It may go once the text is
    // complete.
    await client.see('Argentina');
    await country.complete('中国');
    await page.getByText('Argentina').waitFor({ state: 'detached' });
    await client.see('中国');
  },
  options,
);

browserTest(
  'orders to pick start at their top after a search, which has a page of its own',
  async ({ client }) => {
    const { page } = client;
    await client.navigate({ route: 'VAVUzo_WaitPicking' });
    await client.see('Create picking list');
    await page.mouse.move(200, 500);
    await page.mouse.wheel(0, 700);
    // `wheel` returns before the scrolling has happened, so the test waits for it. Otherwise the
    // final check for 0 could pass on a list that never moved.
    await page.waitForFunction(`${OFFSET} > 100`);
    await client.byId('list-search').click();
    await client.see('Select several');
    await client.byId('list-search').last().fill('B2511-002');
    await client
      .byId(/^hit-goods/)
      .first()
      .click();
    await client.tap('Confirm');
    await client.see('新中式外套半身裙两件套');
    await page.waitForFunction(`${OFFSET} === 0`);
  },
  { language: 'en', login: '13800000011', warehouseApp: true },
);
