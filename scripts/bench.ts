import type { Measurement } from '../bench/measurement';
import { billRows } from '../bench/rows/bill';
import { loadSkus } from '../bench/rows/database';
import { goodsListRows } from '../bench/rows/goodsList';
import { quantityEntryRows } from '../bench/rows/quantityEntry';
import { rfidStream } from '../bench/rows/rfid';
import { firstLoad, startUp } from '../bench/rows/startUp';
import { launchChromium } from '../e2e/chromium';
import { startService } from '../local-server/startService';
import { buildClient } from './buildClient';
import { command } from './command';

const ROUNDS = 3;

const measurements: Measurement[] = [
  startUp,
  firstLoad,
  loadSkus,
  ...goodsListRows,
  ...billRows,
  ...quantityEntryRows,
  rfidStream,
];

const isAskedFor = ({ name }: Measurement) => name.includes(process.argv[2] ?? '');

command(async () => {
  const webRoot = await buildClient('bench/client.ts');
  const browser = await launchChromium();
  try {
    for (const { name, unit, measure } of measurements.filter(isAskedFor)) {
      const values: number[] = [];
      for (let round = 0; round < ROUNDS; round += 1) {
        const service = await startService({ port: 0, webRoot });
        values.push(
          await measure({ browser, url: service.url, state: service.state }).finally(() => service.stop()),
        );
      }
      values.sort((a, b) => a - b);
      const [median, least, most] = [values[ROUNDS >> 1], values[0], values.at(-1)].map((value) =>
        value!.toFixed(value! < 10 ? 2 : 0),
      );
      console.log(`${name.padEnd(40)} ${median!.padStart(8)} ${unit}   (${least} to ${most})`);
    }
  } finally {
    await browser.close();
  }
});
