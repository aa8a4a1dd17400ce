/*
 * Signs in to a local test shop in a real browser, saves one bill and finds it again after the
 * client is loaded anew. The steps use only the commands of an engine's page, so the same sale
 * runs in each engine. What the page must do is written as expressions that run inside it: one
 * finds a point to press, others tell whether a text or log entry is there. These are asked again
 * until they give an answer, so no step relies on a fixed delay. The service, the browser and the
 * failure picture are handled around the sale, and the browser closes before the service stops.
 */
import { writeFile } from 'node:fs/promises';
import { setTimeout } from 'node:timers/promises';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { TestShop } from '../../local-server/TestShop';
import { TestService } from '../../local-server/testing';
import { readLogParts, STILL_MS, storeValue, takesTaps, watchContent } from '../ClientPage';
import { shotFile } from '../shotFile';
import { type EngineName, type EnginePage, programsOf } from './engines';

/**
 * Limits one wait, not the whole sale, which has the test's own 240 seconds.
 */
const LONGEST_WAIT_MS = 30_000;

/** The middle of the last match that a press reaches, once the page stands still. */
const findInReach = (selector: string, text?: string) => `(async () => {
  const takesTaps = ${takesTaps};
  if (!globalThis.toasts) { ${watchContent} }
  if (performance.now() - lastChange < ${STILL_MS}) return null;
  for (const element of [...document.querySelectorAll(${JSON.stringify(selector)})].reverse()) {
    const isMeant = ${text === undefined} || (!element.children.length && element.textContent === ${JSON.stringify(text)});
    if (!isMeant || !(await takesTaps(element))) continue;
    const { x, y, width, height } = element.getBoundingClientRect();
    return [x + width / 2, y + height / 2];
  }
  return null;
})()`;

/** Repeats a question to the page until it has an answer. */
async function waitFor<Value>(page: EnginePage, expression: string, what: string): Promise<Value> {
  const end = Date.now() + LONGEST_WAIT_MS;
  for (;;) {
    // The question is asked before the clock is checked, so even a late answer counts.
    const value = await page.evaluate<Value | null>(expression);
    // False, null, 0 and an empty string all mean "not yet". A point is an array and therefore
    // counts even as [0, 0].
    if (value) return value;
    if (Date.now() > end) throw new Error(`The page never had ${what}.`);
    await setTimeout(100);
  }
}

/**
 * Finding the point and clicking it are two separate commands, so the page must not move in
 * between. That is why the expression answers null until the page is still.
 */
const press = async (page: EnginePage, expression: string, what: string) =>
  page.click(...(await waitFor<[number, number]>(page, expression, what)));

/** Logs in, sells, leaves for another page, and finds the bill when the client is opened again. */
async function sell(page: EnginePage, service: TestService): Promise<void> {
  const shop = new TestShop(service);
  // The text must equal the whole content of an element without children, so "Save" does not match
  // "Bill saved".
  const tap = (text: string) => press(page, findInReach('body *', text), `"${text}"`);
  const tapOn = (selector: string) => press(page, findInReach(selector), selector);
  const see = (text: string) =>
    waitFor(page, `document.body.innerText.includes(${JSON.stringify(text)})`, `"${text}"`);
  async function fill(placeholder: string, text: string) {
    await tapOn(`[placeholder="${placeholder}"]`);
    await page.type(text);
  }

  // Storage belongs to an origin, so a page of the service has to be open before values are
  // stored. The client itself loads only afterwards, at the root.
  await page.goTo(`${service.origin}/health`);
  await page.evaluate(storeValue('kLocalLaunageTag', 'en'));
  await page.evaluate(storeValue('assistantGuideSeen', true));
  await page.goTo(`${service.origin}/`);
  await tap('Password');
  await fill('Mobile number', ENGLISH_LOGIN);
  await fill('Password', '123456');
  await tapOn('[role=checkbox] > :first-child');
  await tap('Sign in');
  // The sale waits until the client's log reports its tables.
  await waitFor(page, `${readLogParts}.then((log) => log.includes('all table end'))`, 'its data');

  await tap('New sale');
  await tap('Select customer');
  await tap('Ann');
  await tapOn('[data-testid=bill_add_goods]');
  await tapOn('[data-testid^=goods_]');
  await tapOn('[data-testid^=num_][data-testid$=_plus]');
  await tap('To the bill');
  await tap('Settle');
  await tap('Save');
  await see('Bill saved');
  expect(shop.bills()).toMatchObject([{ customer: 'Ann', num: '1' }]);

  // Going to another page ends the running client, so the bill must be found by one that starts
  // afresh.
  await page.goTo(`${service.origin}/health`);
  await page.goTo(`${service.origin}/`);
  await tap('Sales bills');
  const billNo = `#${shop.newBills()[0]!.billno}`;
  await see(billNo);

  // A list whose width depends on its scroll bar may measure itself forever.
  const widthAt = (height: string) =>
    page.evaluate<number>(`(() => {
      document.getElementById('root').style.height = '${height}';
      let element = [...document.querySelectorAll('body *')].findLast(
        ({ children, textContent }) => !children.length && textContent.includes('${billNo}'));
      while (!/auto|scroll/.test(getComputedStyle(element).overflowY)) element = element.parentElement;
      return element.clientWidth;
    })()`);
  // The list is measured in a very tall root and then in a short one. If a scroll bar took 15
  // pixels, 500 would become 485 and the comparison would fail.
  expect(await widthAt('9000px')).toBe(await widthAt('400px'));
}

/**
 * Tests a sale in the given engine. The test is skipped if the engine is not installed, but fails in CI, which has to
 * install it.
 */
export function testSale(engine: EngineName, open: (programs: string[]) => Promise<EnginePage>): void {
  const programs = programsOf(engine);
  const run = async () => {
    if (!programs) throw new Error(`${engine} is not installed.`);
    // Started outside the try block, since a service that fails to start leaves nothing to stop
    // here.
    const service = await TestService.start(process.env.CLIENT_BUILD);
    let page: EnginePage | undefined;
    try {
      page = await open(programs);
      await sell(page, service);
    } catch (error) {
      // No page exists if the browser itself did not open, and then there is nothing to picture.
      if (page) await writeFile(await shotFile(`failed sale in ${engine}`), await page.shoot());
      throw error;
    } finally {
      await page?.close();
      await service.stop();
    }
  };
  // Without the programs, the test is registered only in CI, where its first line throws.
  (programs || process.env.CI ? test : test.skip)(
    `in ${engine}, a bill is saved, and found when the client is opened again`,
    run,
    240_000,
  );
}
