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
  const field = page.getByRole('searchbox').filter({ visible: true }).last();
  await client.navigate(destination);
  await page.mouse.move(200, 600);
  while ((await page.evaluate<number>(OFFSET)) < 100) {
    await page.mouse.wheel(0, 700);
    await page.waitForTimeout(100);
  }
  await field.click();
  await page.keyboard.type('ha');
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
      expect([route, await searchScrolled(client, destination)]).toEqual([route, 'hall']);
    }
  },
  options,
);

browserTest(
  'a search waits until an input method has composed the text',
  async ({ client, service }) => {
    const { page } = client;
    await client.navigate({ route: 'CustomerList' });
    await client.settle();
    await client.byId('list-search').click();
    const devTools = await page.context().newCDPSession(page);
    for (const text of ['xu', 'xu guo']) {
      const end = text.length;
      await devTools.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
      await page.waitForTimeout(500);
    }
    await devTools.send('Input.insertText', { text: '徐国' });
    const asked = () => service.callsOf(customerOps.list).map(({ params }) => params.jsonparam);
    while (asked().length < 2) await page.waitForTimeout(50);
    expect(asked()[1]).toMatchObject({ dwname: '徐国' });
  },
  options,
);
