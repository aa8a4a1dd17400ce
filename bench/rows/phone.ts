import { setTimeout } from 'node:timers/promises';
import type { CDPSession, Locator } from 'playwright-core';
import { ClientPage } from '../../e2e/ClientPage';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { skus } from '../../local-server/seed/goods';
import type { Surroundings } from '../measurement';

const ACCOUNT_SET = '7007';
/** A shop's phone is about this many times slower than the computer that runs the benchmarks. */
const SLOWDOWN = 6;
/** Time for a tap to start changing the page. */
const REACTION_MS = 700;
const KEY_SECONDS = 0.005;

/** In milliseconds. */
export interface TapTimes {
  /** From the tap to the next painted frame, as the browser measures it, in steps of 8 ms. */
  frame: number;
  /** From the tap to the last change of the page's content. */
  rest: number;
}

/** Runs in the page. */
const watchTaps = `
  globalThis.taps = [];
  new PerformanceObserver((entries) => {
    for (const entry of entries.getEntries()) if (entry.interactionId) taps.push(entry);
  }).observe({ type: 'event', durationThreshold: 16 });
`;

/** Runs in the page: the times of the last tap or key. A frame within 16 ms is not reported. */
const readTimes = `(() => {
  const start = Math.max(...taps.map(({ startTime }) => startTime));
  const last = taps.filter(({ startTime }) => startTime === start);
  if (!last.length) return { frame: 16, rest: 16 };
  return { frame: Math.max(...last.map(({ duration }) => duration)), rest: Math.max(0, lastChange - start) };
})()`;

async function typeLikeScanner(devTools: CDPSession, code: string) {
  const start = Date.now() / 1000;
  const keys = [...code, 'Enter'].map((key, index) => ({ key, timestamp: start + index * KEY_SECONDS }));
  await Promise.all(
    keys.flatMap((key) => [
      devTools.send('Input.dispatchKeyEvent', { type: 'keyDown', ...key }),
      devTools.send('Input.dispatchKeyEvent', { type: 'keyUp', ...key }),
    ]),
  );
}

/** Takes a sale and the main pages with taps alone, twice, and returns the times of each tap by its name. */
export async function timeTaps({ browser, url, state }: Surroundings): Promise<Map<string, TapTimes[]>> {
  const times = new Map<string, TapTimes[]>();
  const client = await ClientPage.open(browser, url, { login: ENGLISH_LOGIN, language: 'en' });
  const { page, byId } = client;

  async function time(name: string, act: () => Promise<unknown>) {
    await client.settle();
    await page.evaluate('taps.length = 0');
    await act();
    await setTimeout(REACTION_MS);
    await client.settle();
    times.set(name, [...(times.get(name) ?? []), await page.evaluate<TapTimes>(readTimes)]);
  }
  async function tap(name: string, target: string | Locator = name) {
    const element = await client.findInReach(target);
    await client.settle();
    const { x, y, width, height } = (await element.boundingBox())!;
    await time(name, () => page.touchscreen.tap(x + width / 2, y + height / 2));
  }

  try {
    await client.switchOn('pda_mode');
    await page.addInitScript(watchTaps);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    await client.settle();
    const devTools = await page.context().newCDPSession(page);
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    const { barcode } = state
      .accountSet(ACCOUNT_SET)
      .table(skus)
      .all()
      .find((sku) => sku.barcode)!;

    for (let round = 0; round < 2; round += 1) {
      await tap('New sale');
      await tap('Select customer');
      await tap('A customer', page.getByText('Wardrobe'));
      await tap('Select goods', byId('bill_add_goods'));
      await tap('A style', byId(/^goods_/));
      await tap('A quantity', page.getByRole('button', { name: / \+1$/ }));
      await tap('To the bill');
      await time('A scan', () => typeLikeScanner(devTools, barcode));
      await tap('Settle');
      await tap('Save');
      await tap('Another bill');
      await client.goHome();
      for (const [name, route] of [
        ['Goods', 'GoodsList'],
        ['Customers', 'Customer'],
        ['Sales bills', 'SaleBillList'],
      ] as const) {
        await tap(name, byId(`home_${route}_btn`));
        await client.goHome();
      }
      for (const name of ['Data', 'Tasks', 'Home']) await tap(name, page.getByRole('tab').getByText(name));
    }
    return times;
  } catch (error) {
    await client.shoot('bench phone');
    throw error;
  } finally {
    await client.close();
  }
}
