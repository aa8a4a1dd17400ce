import type { ClientPage } from '../../e2e/ClientPage';
import type { Measurement } from '../measurement';
import { withSkus } from './database';

/** Each has many hits or none, since a single hit would open its style. */
const TEXTS = ['裙', '8', '88', '没', '衫'];

/** Times all the script that runs from a change of the search text until its rows are shown, the query included. */
async function timeSearches(client: ClientPage): Promise<number> {
  const { page } = client;
  await client.waitForLocalData();
  await client.navigate({ route: 'SelectMats', params: { billType: 0 } });
  const list = page.getByTestId('goods-list');
  await list
    .getByTestId(/^goods_/)
    .first()
    .waitFor();
  await client.settle();

  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  async function scriptTime() {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return 1000 * metrics.find(({ name }) => name === 'ScriptDuration')!.value;
  }

  const times: number[] = [];
  for (const text of TEXTS) {
    const [shown, start] = [await list.textContent(), await scriptTime()];
    await page.getByTestId('goods-search').fill(text);
    await page.waitForFunction(
      (before) => document.querySelector('[data-testid=goods-list]')?.textContent !== before,
      shown,
      { polling: 100 },
    );
    await client.settle();
    times.push((await scriptTime()) - start);
  }
  return times.sort((a, b) => a - b)[times.length >> 1]!;
}

export const goodsListRows: Measurement[] = [
  {
    name: 'Goods list, a letter on 100,000 SKUs',
    unit: 'ms',
    measure: (surroundings) => withSkus(surroundings, timeSearches),
  },
];
