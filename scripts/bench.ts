/*
 * Measures the speed of the client in a browser and prints one line for each figure. Each
 * measurement gets its client build, then runs for several rounds, each against a service of its
 * own, and the median is shown with the range. Some rows are also compared with a reference that
 * is measured the same way. The tap times follow at the end, with their best values instead. All
 * rows share one browser and run one after another, so that they don't slow each other down.
 */
import type { Browser } from 'playwright-core';
import type { Measurement, Surroundings } from '../bench/measurement';
import { billRows } from '../bench/rows/bill';
import { currentStock } from '../bench/rows/currentStock';
import { databaseRows } from '../bench/rows/database';
import { goodsListRows } from '../bench/rows/goodsList';
import { owedGoodsStep } from '../bench/rows/owedGoods';
import { type TapTimes, timeTaps } from '../bench/rows/phone';
import { quantityEntryRows } from '../bench/rows/quantityEntry';
import { rfidStream } from '../bench/rows/rfid';
import { firstLoad, restoredLaunch, startUp } from '../bench/rows/startUp';
import { yearRows } from '../bench/rows/year';
import { median } from '../bench/scriptTime';
import { launchChromium } from '../e2e/chromium';
import { startService } from '../local-server/startService';
import { buildClient } from './buildClient';
import { command } from './command';

const ROUNDS = 3;

const measurements: Measurement[] = [
  startUp,
  restoredLaunch,
  firstLoad,
  ...databaseRows,
  ...goodsListRows,
  currentStock,
  ...billRows,
  owedGoodsStep,
  ...quantityEntryRows,
  rfidStream,
  ...yearRows,
];

/**
 * The first argument selects rows by a part of their name. Without one, the empty string matches
 * every name.
 */
const isAskedFor = ({ name }: { name: string }) => name.includes(process.argv[2] ?? '');

/**
 * Small values keep two decimals: 3.14159 becomes "3.14", and 12.6 becomes "13".
 */
const format = (value: number) => value.toFixed(value < 10 ? 2 : 0);

async function measureRounds<Result>(
  browser: Browser,
  measure: (surroundings: Surroundings) => Promise<Result>,
  entry = 'bench/client.ts',
): Promise<Result[]> {
  const webRoot = await buildClient(entry);
  const values: Result[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // A new service for each round keeps what one round changes in the state from reaching the
    // next. It is stopped even if the measurement fails.
    const service = await startService({ port: 0, webRoot });
    values.push(
      await measure({ browser, url: service.url, state: service.state }).finally(() => service.stop()),
    );
  }
  return values;
}

async function rowOf(browser: Browser, measurement: Measurement): Promise<string> {
  const { name, unit, reference, goal } = measurement;
  const values = await measureRounds(browser, measurement.measure, measurement.entry);
  const range = `(${format(Math.min(...values))} to ${format(Math.max(...values))})`;
  const cells = [name.padEnd(54), `${format(median(values)).padStart(6)} ${unit}`, range.padEnd(16)];
  if (reference) {
    // The ratio compares medians: 30 ms against a reference of 20 ms gives "1.50 x".
    const base = median(await measureRounds(browser, reference.measure, reference.entry));
    cells.push(`${(median(values) / base).toFixed(2)} x ${reference.name} (${format(base)} ${unit})`);
  }
  if (goal) cells.push(`goal: at most ${goal}`);
  return cells.join('  ');
}

/** The best of all rounds, the first and the second time, because a busy machine only ever adds to them. */
async function* tapRows(browser: Browser): AsyncGenerator<string> {
  const rounds = await measureRounds(browser, timeTaps);
  for (const [name, times] of rounds[0]!) {
    // Takes the minimum over the rounds separately for each position in the list: first taps of
    // 48, 40 and 52 ms give 40, whatever the second taps took.
    const best = (figure: keyof TapTimes) =>
      times
        .map((_, at) => format(Math.min(...rounds.map((taps) => taps.get(name)![at]![figure]))))
        .join(', ');
    const cells = [`phone: ${name}`.padEnd(54), `next frame ${best('frame')} ms`.padEnd(24)];
    yield [...cells, `at rest ${best('rest')} ms`.padEnd(24), 'goal: at most 200 ms, 1000 ms'].join('  ');
  }
}

command(async () => {
  const browser = await launchChromium();
  try {
    for (const measurement of measurements.filter(isAskedFor)) console.log(await rowOf(browser, measurement));
    // One call times all taps, so these rows are selected together, by the word "phone" alone.
    if (isAskedFor({ name: 'phone' })) for await (const row of tapRows(browser)) console.log(row);
  } finally {
    await browser.close();
  }
});
