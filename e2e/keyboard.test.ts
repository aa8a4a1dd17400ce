/*
 * Checks the app with a hardware keyboard and with the keyboard on the screen. The first tests
 * follow the focus through lists, drawers and dialogs, and make sure that a double tap acts once.
 * The later ones imitate a phone's keyboard, either by faking the visual viewport or by making the
 * window lower, and watch what stays in view. Scripts that fake a browser property are added
 * before `goTo`, since they take effect when a page loads.
 */
import type { Page } from 'playwright-core';
import { browserTest } from './browserTest';

/**
 * The label wins over the text, so a button with only an icon can be recognised too.
 */
const focusedText = (page: Page) =>
  page.evaluate(() => document.activeElement?.ariaLabel ?? document.activeElement?.textContent ?? '');

const isFocusInDialog = (page: Page) =>
  page.evaluate(() => Boolean(document.activeElement?.closest('[role=dialog]')));

/**
 * Looks at the focus before each press, so it presses nothing if the element already has it. After
 * `limit` presses without success the last check fails and shows where the focus ended up.
 */
async function tabTo(page: Page, text: string, limit: number) {
  for (let presses = 0; presses < limit && (await focusedText(page)) !== text; presses += 1) {
    await page.keyboard.press('Tab');
  }
  expect(await focusedText(page)).toBe(text);
}

browserTest(
  'a list, its filter drawer and its swipe actions work with the keyboard',
  async ({ client }) => {
    const { page } = client;
    await client.navigate({ route: 'CustomerList' });
    await client.settle();
    expect(await page.title()).toMatch(/^Customers/);
    expect(await page.locator('html').getAttribute('lang')).toBe('en');

    await page.getByLabel('Filter').press('Enter');
    await page.getByTestId('filter-confirm').waitFor();
    // Thirty steps forward and thirty back are meant to pass both ends of the drawer, where the
    // focus has to wrap around and not escape to the page behind.
    for (const key of [...Array(30).fill('Tab'), ...Array(30).fill('Shift+Tab')]) {
      expect(await isFocusInDialog(page)).toBe(true);
      await page.keyboard.press(key);
    }

    await page.getByText('Start date').click();
    await page.getByTestId('date-confirm').waitFor();
    await tabTo(page, 'Day', 6);
    // Escape closes only the topmost window: the date picker goes, while the drawer below stays
    // and needs an Escape of its own.
    await page.keyboard.press('Escape');
    await page.getByTestId('date-confirm').waitFor({ state: 'detached' });

    await page.getByPlaceholder('Enter city').press('Escape');
    await page.getByRole('dialog').waitFor({ state: 'detached' });
    // The focus returns to the button that opened the drawer, so a keyboard user can go on from
    // there.
    expect(await focusedText(page)).toBe('Filter');

    // The action that a finger reaches by swiping a row must be within 20 presses of Tab.
    await tabTo(page, 'Disable', 20);
    await page.keyboard.press('Enter');
    await page.getByRole('dialog').waitFor();
  },
  { login: '13800000001', language: 'en' },
);

browserTest(
  'Space ticks the consent box',
  async ({ client }) => {
    await client.page.getByRole('checkbox', { checked: false }).last().press('Space');
    // This needs a new locator, because one that asks for an unticked box stops matching as soon
    // as the box is ticked.
    await client.page.getByRole('checkbox', { checked: true }).last().waitFor();
  },
  { language: 'en' },
);

browserTest(
  'a double tap on Filter or Back counts once',
  async ({ client }) => {
    const { page } = client;
    await client.navigate({ route: 'SaleBillList' });
    await client.navigate({ route: 'CustomerList' });
    await client.settle();
    const filter = await page.getByRole('button', { name: 'Filter' }).last().boundingBox();
    // The mouse presses twice at one point, whatever lies there by then. The second press could
    // hit the opening drawer or its backdrop, yet the drawer must still be open for the confirm
    // button below.
    await page.mouse.dblclick(filter!.x + 20, filter!.y + 20);
    await client.settle();
    await client.standStill();
    await page.getByTestId('filter-confirm').click();
    await client.settle();

    await page.getByTestId('header_back').last().dblclick();
    await client.settle();
    // Two pages were opened, so a Back that counted twice would have gone past the sales list.
    expect(await page.title()).toMatch(/^Sales/);
  },
  { login: '13800000001', language: 'en' },
);

/** An iPhone's keyboard makes only the visual viewport smaller. */
const fakeViewport = `
  const viewport = Object.assign(new EventTarget(), { width: 390, height: 844, offsetTop: 0, offsetLeft: 0, scale: 1 });
  Object.defineProperty(window, 'visualViewport', { value: viewport });
`;

browserTest(
  'a keyboard that covers the page hides neither the field nor the buttons at the foot',
  async ({ client }) => {
    const { page } = client;
    await page.addInitScript(fakeViewport);
    await client.goTo({ route: 'SaleBillForm' });
    const note = page.getByPlaceholder('Enter note').last();
    await note.click();
    const bottoms = async () => {
      const boxes = [await note.boundingBox(), await page.getByText('Settle').last().boundingBox()];
      return boxes.map((box) => Math.round(box!.y + box!.height));
    };
    const [, footBefore] = await bottoms();
    await page.evaluate(`visualViewport.height = 500; visualViewport.dispatchEvent(new Event('resize'))`);
    await client.settle();
    const [field, foot] = await bottoms();
    expect(field).toBeLessThan(foot!);
    // The viewport loses 844 - 500 = 344 pixels, and the buttons at the foot have to rise by just
    // as much.
    expect(foot).toBe(footBefore! - 344);
    await page.evaluate(`visualViewport.height = 844; visualViewport.dispatchEvent(new Event('resize'))`);
    expect((await bottoms())[1]).toBe(footBefore);
  },
  { login: '13800000015', language: 'en' },
);

browserTest(
  'an iPhone has a decimal point for prices, and a minus for balances',
  async ({ client }) => {
    const { page } = client;
    await page.addInitScript(`Object.defineProperty(navigator, 'platform', { value: 'iPhone' })`);
    const keyboardOf = (row: string) => page.getByTestId(row).locator('input').getAttribute('inputmode');
    await client.goTo({ route: 'GoodsForm' });
    expect(await keyboardOf('goods_purprice')).toBe('decimal');
    await client.navigate({ route: 'ReceivableAdjustBillEdit' });
    // The decimal keyboard of an iPhone has no minus key, so a field that accepts negative amounts
    // must not ask for it.
    expect(await keyboardOf('form_money')).toBeNull();
  },
  { login: '13800000015', language: 'en' },
);

browserTest(
  'on a low screen, the buttons below a calendar stay in view, and nothing floats above a keyboard',
  async ({ client }) => {
    const { page } = client;
    await page.setViewportSize({ width: 360, height: 640 });
    await client.navigate({ route: 'SaleReturnTable' });
    await client.tap('Last 30 days');
    await client.tap('Custom');
    await client.settle();
    const confirm = await page.getByText('Confirm', { exact: true }).last().boundingBox();
    // The lower edge of the button has to be inside the window's 640 pixels.
    expect(confirm!.y + confirm!.height).toBeLessThan(640);
    await client.tap('Confirm');

    await client.navigate({ route: 'CustomerList' });
    const add = page.getByRole('button', { name: 'Add', exact: true });
    await add.waitFor();
    await page.getByTestId('list-search').last().click();
    // Here the keyboard takes 300 pixels from the window itself, while the search field has the
    // focus. The floating button has to leave and come back with the full height.
    await page.setViewportSize({ width: 360, height: 340 });
    await add.waitFor({ state: 'detached' });
    await page.setViewportSize({ width: 360, height: 640 });
    await add.waitFor();
  },
  { login: '13800000015', language: 'en' },
);
