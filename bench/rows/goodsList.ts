import type { ClientPage } from '../../e2e/ClientPage';
import type { Measurement } from '../measurement';
import { median, scriptTimer } from '../scriptTime';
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

  const time = await scriptTimer(client);
  const times: number[] = [];
  for (const text of TEXTS) {
    const shown = await list.textContent();
    const search = async () => {
      await page.getByTestId('goods-search').fill(text);
      await page.waitForFunction(
        (before) => document.querySelector('[data-testid=goods-list]')?.textContent !== before,
        shown,
        { polling: 100 },
      );
    };
    times.push(await time(search));
  }
  return median(times);
}

export const goodsListRows: Measurement[] = [
  {
    name: 'Goods list, a letter on 100,000 SKUs',
    unit: 'ms',
    measure: (surroundings) => withSkus(surroundings, timeSearches),
  },
];
