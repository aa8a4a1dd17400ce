import { setTimeout } from 'node:timers/promises';
import type { ClientPage } from '../e2e/ClientPage';

/** Time for a step to start changing the page. */
const REACTION_MS = 500;

export const median = (values: readonly number[]) => [...values].sort((a, b) => a - b)[values.length >> 1]!;

/**
 * Returns a function that times all the script that a step causes, rendering included, until the page is idle. It
 * counts processor time, so other programs disturb it little.
 */
export async function scriptTimer(client: ClientPage) {
  const devTools = await client.page.context().newCDPSession(client.page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  async function now() {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return 1000 * metrics.find(({ name }) => name === 'ScriptDuration')!.value;
  }
  return async (step: () => Promise<unknown>): Promise<number> => {
    const start = await now();
    await step();
    // Waiting for an element would add the script that looks for it.
    await setTimeout(REACTION_MS);
    await client.settle();
    return (await now()) - start;
  };
}
