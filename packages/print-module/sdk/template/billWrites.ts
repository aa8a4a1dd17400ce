import { esc } from '../commands/esc';
import { type Command, concat, PIECE_SIZE } from '../commands/PrinterCommandSvc';
import { childrenNamed, copiesOf, type XmlElement } from './parseXml';

export interface Write {
  command: Command;
  withResponse: boolean;
  /** Printers that are fed row by row need a short pause before this write. */
  afterPause?: boolean;
}

export interface BillOptions {
  skipCodeRows?: boolean;
  /** The command pieces of each picture by its URL. A picture that is missing here is left out. */
  pictures?: ReadonlyMap<string, readonly Command[]>;
  /** The pictures of rows with characters that the printer lacks. */
  drawnRows?: ReadonlyMap<XmlElement, Command>;
}

/** Moves the last line past the tear bar. */
const LINES_AFTER_COPY = 3;

const SCRIPT_RUNS = /([\u4e00-\u9fa5]+)|[^\u4e00-\u9fa5]+/g;

const confirmed = (command: Command): Write => ({ command, withResponse: true });
const unconfirmed = (command: Command): Write => ({ command, withResponse: false });

const showsInCopy = ({ attributes: { showInNum } }: XmlElement, copy: number): boolean =>
  !showInNum || showInNum.split(',').some((entry) => Number.parseInt(entry, 10) === copy);

function codeWrites(images: XmlElement[]): Write[] {
  const writes = [confirmed(esc.printNewLine())];
  const codes = images.map(({ attributes }) => attributes);
  for (const { toprem, imagetype, url } of codes) {
    if (toprem)
      writes.push({ ...unconfirmed(esc.text(toprem)), afterPause: true }, unconfirmed(esc.printNewLine(1)));
    if (imagetype === 'qrcode' && url) writes.push(confirmed(esc.printQRCode(url)));
  }
  for (const { imagetype, url } of codes) {
    if (imagetype === 'barcode' && url) writes.push(confirmed(esc.printBarCode(url)));
  }
  return writes;
}

function textWrites({ text, attributes }: XmlElement): Write[] {
  const font = esc.font(attributes.font ?? 0);
  const runs = [...`${text}\n`.matchAll(SCRIPT_RUNS)];
  const line = concat(runs.flatMap(([run, chinese]) => [font?.(chinese !== undefined) ?? '', esc.text(run)]));
  return esc.commandLength(line) > PIECE_SIZE ? esc.split(line).map(confirmed) : [unconfirmed(line)];
}

function rowWrites(row: XmlElement, { skipCodeRows, pictures, drawnRows }: BillOptions): Write[] {
  const images = childrenNamed(row, 'image');
  if (images.length) return skipCodeRows ? [] : codeWrites(images);

  const { align = '', picture } = row.attributes;
  const alignment = esc.align(align)?.();
  const drawn = drawnRows?.get(row);
  const text = () => (drawn ? [confirmed(drawn)] : textWrites(row));
  const content = picture ? (pictures?.get(picture) ?? []).map(confirmed) : text();
  return alignment ? [{ ...unconfirmed(alignment), afterPause: true }, ...content] : content;
}

/** The writes of one copy of a bill. Copies count from 1. */
export const copyWrites = (main: XmlElement, copy: number, options: BillOptions = {}): Write[] => [
  confirmed(esc.printInit()),
  ...childrenNamed(main, 'row').flatMap((row) => (showsInCopy(row, copy) ? rowWrites(row, options) : [])),
];

/** The writes of all copies. */
export const billWrites = (main: XmlElement, options: BillOptions = {}): Write[] =>
  Array.from({ length: copiesOf(main) }, (_, index) => [
    ...copyWrites(main, index + 1, options),
    confirmed(esc.printNewLine(LINES_AFTER_COPY)),
  ]).flat();

export const pictureUrls = (main: XmlElement): string[] => [
  ...new Set(childrenNamed(main, 'row').flatMap(({ attributes }) => attributes.picture || [])),
];
