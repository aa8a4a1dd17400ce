/*
 * Turns bill, label and test content into printer commands and feeds them to a transport one after
 * another. The entry points first build a list of writes, then hand it to `send`, which awaits
 * each piece before it starts the next, so the paper follows the order of the list. A rejected
 * write ends the job there, and the rest of the list is not sent.
 */
import { esc } from '../commands/esc';
import type { Command } from '../commands/PrinterCommandSvc';
import type { LogoType } from '../constants';
import { sleep } from '../timers';
import type { PrinterTypeRecord } from '../types';
import { billWrites, copyWrites, pictureUrls, type Write } from './billWrites';
import { loadPictures } from './getImageCommand';
import { labelCommand } from './labelCommand';
import { _parseXml, type XmlElement } from './parseXml';

type WriteCommand = (command: Command, withResponse?: boolean) => Promise<void>;

/** A transport with one connection, which is fed row by row. */
export interface RenderTarget {
  write: WriteCommand;
  readonly logoType: LogoType;
  readonly currDefaultPrinterType?: PrinterTypeRecord;
}

const PAUSE_MS = 5;
const TEST_DELAY_MS = 3000;

async function send(writes: readonly Write[], write: WriteCommand): Promise<void> {
  for (const { command, withResponse, afterPause } of writes) {
    // The pause comes before this command, after the previous one has been written in full.
    if (afterPause) await sleep(PAUSE_MS);
    // A QR code with a long content exceeds one packet.
    for (const piece of esc.split(command)) await write(piece, withResponse);
  }
}

/** Prints one copy of a parsed bill template, without pictures. */
export const _printBillWithSPRT890 = (
  main: XmlElement,
  transport: RenderTarget,
  skipCodeRows: boolean,
  copy: number,
  write: WriteCommand = transport.write.bind(transport),
): Promise<void> => send(copyWrites(main, copy, { skipCodeRows }), write);

/** Prints all copies of a bill template. */
export async function printXml(xml: string, transport: RenderTarget, skipCodeRows = false): Promise<void> {
  // Parsing and picture loading finish before the first write, so the printer receives nothing
  // while pictures are still on their way.
  const main = _parseXml(xml);
  const { currDefaultPrinterType = {}, logoType } = transport;
  const pictures = await loadPictures(pictureUrls(main), currDefaultPrinterType, logoType);
  await send(billWrites(main, { skipCodeRows, pictures }), transport.write.bind(transport));
}

/** Prints a `<label>` template. */
export async function printTagXml(xml: string, transport: RenderTarget): Promise<void> {
  const command = labelCommand(_parseXml(xml, 'label'));
  await send([{ command, withResponse: true }], transport.write.bind(transport));
}

export async function printTest(text: string, transport: RenderTarget): Promise<void> {
  await sleep(TEST_DELAY_MS);
  // The init command goes first, so that the text follows it and the line feed.
  const commands = [esc.printInit(), esc.printNewLine(1), esc.text(text)];
  await send(
    commands.map((command) => ({ command, withResponse: false })),
    transport.write.bind(transport),
  );
}
