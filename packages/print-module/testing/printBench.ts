import { settings } from '@client/base/config/settings';
import { netRequest } from '@client/base/request/netRequest';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { Platform } from 'react-native';
import { readPaper } from '../../../local-server/paper/readPaper';
import { linesOf } from '../../../local-server/paper/sheet';
import { PrintLogUtl } from '../sdk/PrintLogUtl';

/** The sample printers by their role in tests. */
export const printers = {
  /** One of the account's own; model 190, which requires the password. */
  get locked() {
    return bluetooth.printer('XT423-0001');
  },
  /** One of the account's own; model 460, with new firmware. */
  get upgradable() {
    return bluetooth.printer('ZR98-0002');
  },
  get plain() {
    return bluetooth.printer('CC3-0003');
  },
  get unpairable() {
    return bluetooth.printer('POS-Unpairable');
  },
  get taken() {
    return bluetooth.printer('POS-Taken');
  },
  get silent() {
    return bluetooth.printer('POS-Silent');
  },
};

/** What a printer has printed, as the non-empty lines of each sheet. */
export const paperOf = ({ printed }: { printed: Uint8Array }): string[][] =>
  readPaper(printed).map((sheet) => linesOf(sheet).filter(Boolean));

export const billOf = (text: string, attributes = ''): string =>
  `<main ${attributes}><row>${text}</row></main>`;

export const labelOf = (text: string): string => `! 0 200 200 240 1\r\nTEXT 24 0 0 0 ${text}\r\nPRINT`;

/** Collects the SDK's log lines. */
export function captureSdkLog(): string[] {
  const lines: string[] = [];
  PrintLogUtl.setDebug(true, (line) => lines.push(line));
  return lines;
}

export const runOn = (os: string) => jest.replaceProperty<{ OS: string }, 'OS'>(Platform, 'OS', os);

/** Points the fixed servers at a test's service. */
export function pointServersAt(origin: string): void {
  for (const servers of Object.values(settings.servers)) servers.main = origin;
  netRequest.setBaseUrl(origin);
}

/** With fake timers: advances the time until `work` has settled, and settles like it. */
export async function advanceUntil<Result>(work: Promise<Result>, step = 20): Promise<Result> {
  let isSettled = false;
  const markSettled = () => {
    isSettled = true;
  };
  work.then(markSettled, markSettled);
  await jest.advanceTimersByTimeAsync(0);
  while (!isSettled) await jest.advanceTimersByTimeAsync(step);
  return work;
}

/** With real timers: waits until `check` no longer throws. */
export async function eventually(check: () => unknown): Promise<void> {
  const deadline = Date.now() + 15_000;
  for (;;) {
    try {
      await check();
      return;
    } catch (error) {
      if (Date.now() > deadline) throw error;
      await new Promise((resolve) => setTimeout(resolve, 10));
    }
  }
}
