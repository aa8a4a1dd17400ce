/*
 * Measures what a user waits for at the start: the first paint, a launch with a stored login, and
 * the size of the first load. The paint is compared with that of an empty page, and the launch
 * with a single request under the same added latency. Figures that name an `entry` are served from
 * that build; the launch uses the default one.
 */
import { gzipSync } from 'node:zlib';
import { ClientPage } from '../../e2e/ClientPage';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import type { Measurement, Surroundings } from '../measurement';

const firstPaint = () =>
  new Promise<number>((resolve) => {
    // The paint has usually happened before this runs; `buffered` delivers such earlier entries
    // too, so the promise still resolves.
    new PerformanceObserver((entries) => {
      const paint = entries.getEntriesByName('first-contentful-paint')[0];
      if (paint) resolve(paint.startTime);
    }).observe({ type: 'paint', buffered: true });
  });

async function timeFirstPaint({ browser, url }: Surroundings): Promise<number> {
  const client = await ClientPage.open(browser, url);
  const time = await client.page.evaluate(firstPaint);
  await client.close();
  return time;
}

export const startUp: Measurement = {
  name: 'Start to the first screen',
  unit: 'ms',
  entry: 'index.ts',
  measure: timeFirstPaint,
  reference: { name: 'an empty page', entry: 'bench/emptyPage.tsx', measure: timeFirstPaint },
  goal: '1.5 x',
};

const LATENCY_MS = 150;

/** Runs in the page: delays every request to the service, and notes the first one and when the tabs appear. */
const watchLaunch = `
  const times = (globalThis.launchTimes = {});
  const send = globalThis.fetch;
  globalThis.fetch = async (...request) => {
    times.firstRequest ??= performance.now();
    await new Promise((resolve) => setTimeout(resolve, ${LATENCY_MS}));
    return send(...request);
  };
  new MutationObserver(() => {
    if (!times.home && document.querySelector('[role=tab]')) times.home = performance.now();
  }).observe(document, { childList: true, subtree: true });
`;

/**
 * The expression is evaluated in the page after the launch. The reference's own `fetch` also
 * passes through the delayed version, so it includes the 150 ms as well.
 */
const timeLaunch =
  (expression: string) =>
  async ({ browser, url }: Surroundings) => {
    const client = await ClientPage.open(browser, url, { login: ENGLISH_LOGIN });
    try {
      await client.waitForLocalData();
      // An init script applies only to documents loaded later. The login and the first filling of
      // the local data therefore run without delay, and the `goTo` below is the launch that gets
      // watched.
      await client.page.addInitScript(watchLaunch);
      await client.goTo({ route: 'HomeTab' });
      await client.settle();
      return await client.page.evaluate<number>(expression);
    } finally {
      await client.close();
    }
  };

export const restoredLaunch: Measurement = {
  name: `Restored launch at ${LATENCY_MS} ms per request`,
  unit: 'ms',
  measure: timeLaunch('launchTimes.home - launchTimes.firstRequest'),
  reference: {
    name: 'one request',
    measure: timeLaunch(
      `(async (start) => (await fetch('/health'), performance.now() - start))(performance.now())`,
    ),
  },
  goal: '3.5 x',
};

export const firstLoad: Measurement = {
  name: 'First load, compressed',
  unit: 'KB',
  entry: 'index.ts',
  goal: '500 KB',
  async measure({ browser, url }) {
    const page = await browser.newPage();
    const bodies: Promise<Buffer>[] = [];
    // Some responses, such as redirects, have no readable body; they count as empty instead of
    // failing the measurement.
    page.on('response', (response) => bodies.push(response.body().catch(() => Buffer.alloc(0))));
    await page.goto(url);
    // The first text shows that the language pack has arrived.
    await page.locator('#root :text-matches("\\S")').first().waitFor();
    await page.waitForLoadState('networkidle');
    // The bodies are compressed here, so the figure does not depend on whether the service
    // compresses them. They must all be read before the page closes.
    const sizes = (await Promise.all(bodies)).map((body) => gzipSync(body).length);
    await page.close();
    return sizes.reduce((sum, size) => sum + size, 0) / 1024;
  },
};
