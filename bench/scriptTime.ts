import type { ClientPage } from '../e2e/ClientPage';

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
    // Promise callbacks, in which React renders, count as a task but not as script.
    const time = (name: string) => 1000 * metrics.find((metric) => metric.name === name)!.value;
    const notScript = time('LayoutDuration') + time('RecalcStyleDuration') + time('DevToolsCommandDuration');
    return { task: time('TaskDuration') - notScript, script: time('ScriptDuration') };
  }
  return async (step: () => Promise<unknown>): Promise<number> => {
    const start = await now();
    await step();
    await client.settle();
    const end = await now();
    if (process.env.DBG) console.log(end.task - start.task, end.script - start.script);
    return end.script - start.script;
  };
}
