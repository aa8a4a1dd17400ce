/*
 * Answers what the client asks about printer models, its own printers and firmware, all from
 * constants. `checkFirmware` hands out the address that `registerFirmware` serves, so both must
 * use `FIRMWARE.path`.
 */
import { type OwnPrinter, printerOps, printerTypesData } from '@client/contract/printers';
import type { FastifyInstance } from 'fastify';
import { answer, answerOpen } from '../core/answer';

/** The first two printers of `/?devices=sample`. */
export const ownPrinters: readonly OwnPrinter[] = [
  { mac: 'dc:0d:30:00:00:01', btPassword: '1234', printerType: 190 },
  { mac: 'DC:0D:30:00:00:02', printerType: 460 },
];

/**
 * `printerType` is a string here because it is compared strictly with the request's value; the
 * number 460 would not match.
 */
const FIRMWARE = {
  printerType: '460',
  version: '2.0.0',
  path: '/confc/firmware/460-2.0.0.bin',
  bytes: 24_000,
};

export const printerAnswers = [
  answer(printerOps.types, () => ({ data: { rows: [...printerTypesData] } })),
  answer(printerOps.ownPrinters, () => ({ data: { rows: [...ownPrinters] } })),
  answerOpen(printerOps.disconnectDelays, () => ({
    data: { rows: [{ printerType: 410, disconnectDelayIos: 500, disconnectDelayAndroid: 0 }] },
  })),
  answerOpen(printerOps.checkFirmware, ({ printerType }, { origin }) => ({
    data:
      printerType === FIRMWARE.printerType
        ? { upgradeFlag: 1, upgradeUrl: origin + FIRMWARE.path, name: FIRMWARE.version }
        : { upgradeFlag: 0 },
  })),
];

/** The sample image: its version on the first line, then filler. */
export function registerFirmware(app: FastifyInstance): void {
  app.get(FIRMWARE.path, async (_, reply) => {
    // The filler counts from 0 to 250 and starts again. Writing the version then replaces the
    // first six bytes, `2.0.0` and the line break, and the length stays 24,000.
    const image = Buffer.from(Array.from({ length: FIRMWARE.bytes }, (_, index) => index % 251));
    image.write(`${FIRMWARE.version}\n`);
    return reply.type('application/octet-stream').send(image);
  });
}
