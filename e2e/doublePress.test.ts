/*
 * Taps buttons two or three times in quick succession and checks that each action still happens
 * once. Two scenarios run on both devices, from a new style to a printed bill and from an order to
 * its delivery; a third looks at a second tap that lands on a page just opened. Taps are sent as
 * raw mouse events with timestamps of their own. After each one the open pages and layers are
 * compared, and at the end the stored bills and the number of save calls show whether anything ran
 * twice.
 */
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { printConfigOps } from '@client/contract/printing';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import type { ElementHandle, Locator } from 'playwright-core';
import { saleOrderKind } from '../local-server/book/kinds/saleOrder';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { styles } from '../local-server/seed/goods';
import { COAT, TestShop } from '../local-server/TestShop';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest, type Surroundings } from './browserTest';
import type { ClientPage } from './ClientPage';
import { openTestShop } from './steps';

const SIZE_S = '3';
const QUIET_MS = 300;
/**
 * Written into the events' timestamps; nothing waits for this long.
 */
const SECONDS_BETWEEN_TAPS = 0.05;

/**
 * A string is looked up by the client, while a locator or handle is used as it is.
 */
type Target = Locator | ElementHandle;

/** The pages above the home on the main stack. */
const readOpenPages = `(function names({ routes }) {
  const { state } = routes.at(-1);
  return state?.type === 'stack' ? names(state) : routes.slice(1).map(({ name }) => name).join(' ');
})(masterNavigator.getRootState())`;

/**
 * Returns a function that taps the middle of an element as it lies now. Its events carry their own timestamps, so that
 * the time between two taps does not depend on how busy the machine is.
 */
async function tapper(client: ClientPage, target: string | Target) {
  const element = typeof target === 'string' ? await client.findInReach(target) : target;
  // A trial click scrolls the element into view and waits until it can be clicked, but does not
  // press it. The position is measured after that, as scrolling would change it.
  await element.click({ trial: true });
  const { x, y, width, height } = (await element.boundingBox())!;
  const devTools = await client.page.context().newCDPSession(client.page);
  const start = Date.now() / 1000;
  // The point stays fixed, so a later tap hits whatever lies there by then. Tap 1 is stamped with
  // the start, tap 2 with 0.05 s later and tap 3 with 0.10 s. The events are sent at once, and the
  // caller awaits the returned promises.
  return (clickCount: number, secondsBetween = SECONDS_BETWEEN_TAPS) =>
    (['mousePressed', 'mouseReleased'] as const).map((type) =>
      devTools.send('Input.dispatchMouseEvent', {
        type,
        x: x + width / 2,
        y: y + height / 2,
        button: 'left',
        clickCount,
        timestamp: start + (clickCount - 1) * secondsBetween,
      }),
    );
}

/**
 * Taps a point twice, or three times. With `isLate` the further taps arrive when the first one's page or panel has
 * opened, and hit whatever is there.
 */
async function doubleTap(client: ClientPage, target: string | Target, isLate: boolean, isTriple: boolean) {
  // Measured once for all taps, before the first one can change the page.
  const tap = await tapper(client, target);
  async function settleAfter(events: Promise<unknown>[]) {
    await Promise.all(events);
    // An animation changes no content, so the tap itself counts as a change.
    await client.page.evaluate('globalThis.lastChange = performance.now()');
    await client.settle(QUIET_MS);
  }
  // The first tap is already on its way here. If it is not late, the others follow without waiting
  // for its effect; if it is, the page comes to rest first, and awaiting the finished events again
  // below does no harm.
  const first = tap(1);
  if (isLate) await settleAfter(first);
  await settleAfter([...first, ...tap(2), ...(isTriple ? tap(3) : [])]);
}

/** The steps of a test that taps every button twice. */
function doubleTapper({ client, service }: Surroundings, isPad: boolean) {
  const { page } = client;
  const shop = new TestShop(service);
  // Takes the last match, since an id can occur more than once in the document.
  const byId = (id: string) => client.byId(id).last();
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();

  /** Fails if a page or a layer has opened twice. */
  async function twice(target: string | Target, { isLate = false, isTriple = false } = {}) {
    const layers = page.getByRole('dialog');
    // Layers that were open before the tap are allowed to stay.
    const layersBefore = await layers.count();
    await doubleTap(client, target, isLate, isTriple);
    // With only the home page open the text is empty and gives a list of one empty name, which
    // passes the check below.
    const pages = (await page.evaluate<string>(readOpenPages)).split(' ');
    // Removing duplicates must change nothing: "A B B" would become "A B" and fail.
    expect(pages).toEqual([...new Set(pages)]);
    // The index counts from zero, so this is the second layer beyond those open before. One new
    // layer is fine; a second one has to go away, or the wait fails.
    await layers.nth(layersBefore + 1).waitFor({ state: 'detached' });
  }

  /** Starts on the home page, and ends on the settlement page. */
  async function startBill(title: string, customer: string) {
    await twice(title);
    await twice('Select customer', { isTriple: true });
    await twice(customer);
    // The phone has to open the goods first, while on the pad they can be tapped right away.
    if (!isPad) await twice(byId('bill_add_goods'));
    await twice(byId('goods_N100'));
    // A stepper is the one button that counts both taps, so this adds two pieces.
    await twice(button('S +1'));
    // The button has another name on each device. Only the phone gets the late second tap here.
    await twice(isPad ? button(/^Add/) : 'To the bill', { isLate: !isPad });
    await twice('Settle', { isLate: true });
  }

  return { shop, byId, button, twice, startBill };
}

// Registers both scenarios for each device, with the same expected bills and calls.
for (const size of ['phone', 'pad'] as const) {
  const isPad = size === 'pad';
  const options = { language: 'en', pad: isPad };

  browserTest(
    `on a ${size}, each double tap counts once, from a new style to its printed bill`,
    async (surroundings) => {
      const { client, service } = surroundings;
      const { page } = client;
      const { shop, byId, button, twice, startBill } = doubleTapper(surroundings, isPad);

      await client.waitForLocalData();
      await twice(byId('home_GoodsList_btn'));
      await twice(button('Add'));
      await byId('goods_code').locator('input').fill('N100');
      await byId('goods_name').locator('input').fill('Linen shirt');
      await byId('goods_purprice').locator('input').fill('10.10');
      await byId('goods_stdprice2').locator('input').fill('19.95');
      for (const [cell, name] of [
        ['Select colour', 'Black'],
        ['Select size', 'S'],
      ] as const) {
        await twice(cell);
        await client.tap(name);
        await twice(button(/^Confirm/));
      }
      await twice('Save');
      await twice('Cancel', { isLate: true });
      await client.goHome();

      await twice(byId('home_Customer_btn'));
      await twice(button('Add'));
      await page.getByPlaceholder('Enter name').fill('Zoe Park');
      await twice('Save');
      await client.goHome();

      await startBill('New sale', 'Zoe Park');
      // Less than the total of 2 × 19.95 = 39.90, so the paid sum and the total can be told apart
      // in the stored bill.
      await byId('amount_finpay_cash').fill('20.5');
      await twice('Save');
      await client.see('Bill saved');
      await twice('Print');
      for (const text of ['Confirm', 'Add printer', 'Cloud print', 'Device number']) await twice(text);
      await page.getByPlaceholder('Enter the device number').fill('BOX-1');
      await twice('Confirm');
      await twice('Save');
      await client.see('Saved');
      await twice(byId('header_back'));
      await twice('Print');
      await twice('Another bill', { isLate: true });
      // The finished bill's pages must be gone: the new form is the only page above the home.
      expect(await page.evaluate(readOpenPages)).toBe('SaleBillForm');
      await twice(byId('bill_scan'));
      await twice('Done');
      await client.goHome();

      await twice('Sales bills');
      await twice(page.getByText(`#${shop.newBills()[0]?.billno}`));
      await twice('History');

      // The quantity is 2 because the stepper counted both taps, yet there is one bill.
      expect(shop.bills()).toEqual([{ customer: 'Zoe Park', num: '2', total: '39.9', paid: '20.5' }]);
      // Looks at the requests themselves, as a repeated save might not show on any page.
      for (const { save } of [goodsOps, customerOps, printConfigOps, saleBillOps])
        expect(service.callsOf(save)).toHaveLength(1);
      // "Print" was double tapped before and after the printer was set up, but only one printout
      // may come of it.
      expect(service.state.paper.printouts()).toHaveLength(1);
    },
    { ...options, login: ENGLISH_LOGIN },
  );

  browserTest(
    `on a ${size}, each double tap counts once, from a new order to its delivery`,
    async (surroundings) => {
      const { client, service } = surroundings;
      const { shop, byId, twice, startBill } = doubleTapper(surroundings, isPad);

      const allStyles = shop.set.table(styles);
      // A copy of the coat with the code and the single size that `startBill` taps, so both
      // scenarios can share those steps.
      allStyles.add({ ...allStyles.get(COAT), id: '', code: 'N100', sizeids: SIZE_S });
      await openTestShop(client);
      await startBill('New order', 'Ann');
      await byId('amount_finpay_cash').fill('10.1');
      await twice('Save');
      await client.see('Order saved');
      await client.goHome();
      await twice('Deliver');
      await twice('(Delivered: 0, To deliver: 2)');
      await twice('Settle');
      await twice('Offset');
      // The deposit paid with the order, which is now set against the delivery.
      await client.tap('¥10.1');
      await twice('Confirm');
      await client.tap('Cash');
      await twice('Save');
      await client.see('Bill saved');

      // The order and the sales bill share customer, quantity and total, and differ in what was
      // paid: 10.1 as a deposit, and 680 - 10.1 = 669.9 on delivery.
      const coats = { customer: 'Ann', num: '2', total: '680' };
      expect(shop.bills(saleOrderKind)).toEqual([{ ...coats, paid: '10.1' }]);
      expect(shop.bills()).toEqual([{ ...coats, paid: '669.9' }]);
      for (const save of [saleOrderOps.save, saleBillOps.saveByOrder])
        expect(service.callsOf(save)).toHaveLength(1);
    },
    options,
  );
}

/** Notes when the settlement page has been added to the document. */
const noteSettlementPage = `new MutationObserver((_, observer) => {
  if (!document.querySelector('[data-testid=paid-summary]')) return;
  globalThis.pageAddedAt = Date.now();
  observer.disconnect();
}).observe(document, { childList: true, subtree: true })`;

// Covers the case in which "Save" appears at the very spot where "Settle" was tapped. The second
// tap must save nothing, and a later, deliberate one must still work.
browserTest(
  'a second tap on "Settle" that comes as the settlement page appears saves nothing',
  async ({ client, service }) => {
    const { page } = client;
    await client.waitForLocalData();
    // Opens the form with a line already on it, so that "Settle" is the first button needed.
    const skus = [testLine({ sku: '10001_1_1', price: 100 })];
    await client.navigate({ route: 'SaleBillForm', params: { skus } });
    const settle = await client.findInReach('Settle');
    const { x, y } = (await settle.boundingBox())!;
    // Prepared before the page changes, so the second tap goes to the old place of "Settle".
    const tap = await tapper(client, settle);
    // Must be watching before the first tap, or the page could be added unnoticed and
    // `pageAddedAt` would stay unset.
    await page.evaluate(noteSettlementPage);
    await Promise.all(tap(1));
    // Waits until "Save" covers the corner of the box that "Settle" had; before that, the second
    // tap would prove nothing.
    await page.waitForFunction(`document.elementFromPoint(${x}, ${y})?.closest('[aria-label=Save]')`);
    // A busy machine is too slow for the second tap, so its time is set.
    await page.evaluate('realNow = Date.now; Date.now = () => pageAddedAt + 100');
    // Stamped a full second after the first tap instead of 0.05 s, while the page's clock reads
    // 100 ms after the settlement page was added.
    await Promise.all(tap(2, 1));
    await client.settle();
    expect(service.callsOf(saleBillOps.save)).toEqual([]);

    // With the real clock back, the same button has to save, which shows that it was blocked only
    // for a moment.
    await page.evaluate('Date.now = realNow');
    await client.tap('Save');
    await client.see('Bill saved');
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
