import { setTimeout } from 'node:timers/promises';
import { ClientPage } from '../../e2e/ClientPage';
import type { Measurement, Surroundings } from '../measurement';

const HUGE_ACCOUNT_SET = '13800000010';
const PATIENCE = 120_000;
const SYNCED_SKUS = /synced dres_style_detail (\d+) ms/;

async function timeFirstLoad({ browser, url }: Surroundings): Promise<number> {
  const client = await ClientPage.open(browser, url, { login: HUGE_ACCOUNT_SET });
  try {
    const deadline = Date.now() + PATIENCE;
    while (Date.now() < deadline) {
      const line = (await client.readLog()).map((text) => SYNCED_SKUS.exec(text)).find(Boolean);
      if (line) return Number(line[1]);
      await setTimeout(500);
    }
    throw new Error('The SKUs are not in the local database after two minutes.');
  } finally {
    await client.close();
  }
}

export const loadSkus: Measurement = {
  name: '100,000 SKUs fetched and stored',
  unit: 'ms',
  async measure(surroundings) {
    // The service makes its goods for the first client that asks: the second one counts.
    await timeFirstLoad(surroundings);
    return timeFirstLoad(surroundings);
  },
};
