import type { Browser } from 'playwright-core';
import type { Figure, Measurement } from '../bench/measurement';
import { billRows } from '../bench/rows/bill';
import { databaseRows } from '../bench/rows/database';
import { goodsListRows } from '../bench/rows/goodsList';
import { owedGoodsStep } from '../bench/rows/owedGoods';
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
  ...billRows,
  owedGoodsStep,
  ...quantityEntryRows,
  rfidStream,
  ...yearRows,
];

const isAskedFor = ({ name }: Measurement) => name.includes(process.argv[2] ?? '');

const format = (value: number) => value.toFixed(value < 10 ? 2 : 0);

async function measureRounds(
  browser: Browser,
  { entry = 'bench/client.ts', measure }: Figure,
): Promise<number[]> {
  const webRoot = await buildClient(entry);
  const values: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const service = await startService({ port: 0, webRoot });
    values.push(
      await measure({ browser, url: service.url, state: service.state }).finally(() => service.stop()),
    );
  }
  return values;
}

async function rowOf(browser: Browser, measurement: Measurement): Promise<string> {
  const { name, unit, reference, goal } = measurement;
  const values = await measureRounds(browser, measurement);
  const range = `(${format(Math.min(...values))} to ${format(Math.max(...values))})`;
  const cells = [name.padEnd(54), `${format(median(values)).padStart(6)} ${unit}`, range.padEnd(16)];
  if (reference) {
    const base = median(await measureRounds(browser, reference));
    cells.push(`${(median(values) / base).toFixed(2)} x ${reference.name} (${format(base)} ${unit})`);
  }
  if (goal) cells.push(`goal: at most ${goal}`);
  return cells.join('  ');
}

command(async () => {
  const browser = await launchChromium();
  try {
    for (const measurement of measurements.filter(isAskedFor)) console.log(await rowOf(browser, measurement));
  } finally {
    await browser.close();
  }
});
