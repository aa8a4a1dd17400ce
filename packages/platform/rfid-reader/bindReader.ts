/*
 * Supplies what the reader implementations share. One list of names drives both the
 * `PlainOperations` type and the object built from it, so the two can't drift apart. The
 * unavailable reader fills that object with a function that throws.
 */
import { UnavailableError } from '../unavailable';
import type { RFIDReader } from './types';

const PLAIN_OPERATIONS = [
  'initRFID',
  'closeRFID',
  'startRFIDScan',
  'playVoice',
  'clearRFIDData',
  'clearRFIDDataByEpcIds',
  'getPower',
  'setPower',
  'getTunnelStatus',
  'openEntryFrontDoor',
  'openExportFrontDoor',
  'closeEntryFrontDoor',
  'closeExportFrontDoor',
  'startFrontTransport',
  'startMiddleTransport',
  'startBackTransport',
  'stopFrontTransport',
  'stopMiddleTransport',
  'stopBackTransport',
] as const;

/** The operations that a native module offers under the same name and with the same arguments. */
export type PlainOperations = Pick<RFIDReader, (typeof PLAIN_OPERATIONS)[number]>;

/**
 * Calls `operationOf` once per name, when the object is built. The cast hides from the compiler
 * whether a function came back.
 */
export const plainOperations = (operationOf: (name: keyof PlainOperations) => unknown) =>
  Object.fromEntries(PLAIN_OPERATIONS.map((name) => [name, operationOf(name)])) as PlainOperations;

function refuse(): never {
  throw new UnavailableError('rfidReader');
}

export const unavailableReader: RFIDReader = {
  ...plainOperations(() => refuse),
  isAvailable: false,
  addRFIDEmit: refuse,
  removeRFIDEmit: refuse,
  stopRFIDScan: refuse,
};
