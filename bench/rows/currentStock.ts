import type { Measurement } from '../measurement';
import { withSkus } from './database';

/** Of all lists, this one takes the service longest: it adds up every colour and size in every shop. */
export const currentStock: Measurement = {
  name: 'Current stock by colour and size, 100,000 SKUs',
  unit: 'ms',
  goal: '3000 ms',
  measure: (surroundings) =>
    withSkus(surroundings, async (client) => {
      await client.waitForLocalData();
      await client.navigate({ route: 'CurrentSpuInv' });
      const tab = await client.findInReach('按颜色尺码');
      await client.settle();
      const start = performance.now();
      await tab.click();
      // Only the rows of this tab have a price.
      await client.page.getByText('单价').first().waitFor();
      return performance.now() - start;
    }),
};
