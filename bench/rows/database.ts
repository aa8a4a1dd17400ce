/*
 * Measures how 100,000 SKUs get into the client's local database. `withSkus` logs in to the huge
 * account set, polls the client's log until it reports the SKUs as stored, and passes the open
 * client and the logged duration to a callback. The rows either return that duration or wait for
 * an idle client and run a timing function inside the page.
 */
import { setTimeout } from 'node:timers/promises';
import { ClientPage } from '../../e2e/ClientPage';
import type { Measurement, Surroundings } from '../measurement';

const HUGE_ACCOUNT_SET = '13800000010';
const PATIENCE = 120_000;
const SYNCED_SKUS = /synced dres_style_detail (\d+) ms/;

/** Runs `measure` once the client has stored the SKUs. `loadTime` is how long storing them took. */
export async function withSkus(
  { browser, url }: Surroundings,
  measure: (client: ClientPage, loadTime: number) => number | Promise<number>,
): Promise<number> {
  const client = await ClientPage.open(browser, url, { login: HUGE_ACCOUNT_SET });
  try {
    const deadline = Date.now() + PATIENCE;
    while (Date.now() < deadline) {
      // Lines that do not match give null, which `find(Boolean)` skips. From "synced
      // dres_style_detail 4200 ms" the first group yields 4200.
      const line = (await client.readLog()).map((text) => SYNCED_SKUS.exec(text)).find(Boolean);
      // Without this `await`, the `finally` block would close the client while `measure` is still
      // using it.
      if (line) return await measure(client, Number(line[1]));
      await setTimeout(500);
    }
    throw new Error('The SKUs are not in the local database after two minutes.');
  } finally {
    await client.close();
  }
}

const timeFirstLoad = (surroundings: Surroundings) => withSkus(surroundings, (_, loadTime) => loadTime);

const timeInPage = (name: keyof typeof import('../skuTimes')) => (surroundings: Surroundings) =>
  withSkus(surroundings, async (client) => {
    await client.waitForLocalData();
    await client.settle();
    // The call is passed as text because `loadSkuTimes` is a global of the page, set by
    // `bench/client.ts`.
    return client.page.evaluate<number>(`loadSkuTimes().then((times) => times.${name}())`);
  });

export const databaseRows: Measurement[] = [
  {
    name: '100,000 SKUs fetched and stored',
    unit: 'ms',
    measure: timeInPage('timeSkuSync'),
    reference: { name: 'written straight into SQLite', measure: timeInPage('timeSkuWrite') },
    goal: '1.5 x',
  },
  {
    name: '100,000 SKUs at the first login, with all other tables',
    unit: 'ms',
    async measure(surroundings) {
      // The service generates its goods on the first request, so only the second load is measured.
      await timeFirstLoad(surroundings);
      return timeFirstLoad(surroundings);
    },
  },
];
