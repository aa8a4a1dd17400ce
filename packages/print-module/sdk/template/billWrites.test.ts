/*
 * Checks which writes a bill's rows become, in which order and how they are cut. Small templates
 * are parsed and turned into writes, which are then compared either as lines on a simulated paper
 * or as raw bytes. The byte checks cover what the paper can't show, such as redundant font
 * commands and whether a write waits for a response.
 */
import { fromBase64, toHex } from '@client/platform/bytes';
import { paperOf } from '../../testing/printBench';
import { concat } from '../commands/PrinterCommandSvc';
import { type BillOptions, copyWrites } from './billWrites';
import { _parseXml } from './parseXml';

/**
 * Drops the printer's init write, so that index 0 is the first write of the rows.
 */
const writesOf = (rows: string, copy = 1, options?: BillOptions) =>
  copyWrites(_parseXml(`<main>${rows}</main>`), copy, options).slice(1);

function printed(...args: Parameters<typeof writesOf>): string[] {
  const commands = writesOf(...args).map(({ command }) => command);
  return paperOf({ printed: fromBase64(concat([btoa('\x1c&'), ...commands])) }).flat();
}

test.each([
  [1, ['every', 'list']],
  [2, ['second', 'every']],
  [3, ['every', 'list']],
])('copy %i prints %j', (copy, lines) => {
  // Entries are read as leading integers, so "1, 3x" means copies 1 and 3. An empty attribute
  // shows the row in every copy.
  const rows =
    '<row showInNum="2">second</row><row showInNum="">every</row><row showInNum="1, 3x">list</row>';
  expect(printed(rows, copy)).toEqual(lines);
});

test('a code row prints all captions and QR codes before its barcodes, and never its own text', () => {
  const row = `<row>hidden<image imagetype="barcode" url="B1" toprem="first"/><image imagetype="qrcode" url="Q"
    toprem="second"/><image/><image imagetype="other" url="x"/><image imagetype="barcode" url="单号"/></row>`;
  expect(printed(row)).toEqual(['first', 'second', '[qrcode Q]', '[barcode B1]', '单号']);
  expect(writesOf(row, 1, { skipCodeRows: true })).toEqual([]);
});

test('inserts a font command only where the script changes, and none for an unknown font', () => {
  const hexOf = (row: string) => toHex(fromBase64(writesOf(row)[0]?.command ?? ''));
  // The closing line feed counts as non-Chinese text, so a row that ends in Chinese switches once
  // more before it.
  const [chinese, other] = ['1c261d2101', '1b4d001d2101'];
  expect(hexOf('<row font="1">中中12中</row>')).toBe(
    `${chinese}d6d0d6d0${other}3132${chinese}d6d0${other}0a`,
  );
  expect(hexOf('<row font="9">中1</row>')).toBe('d6d0310a');
});

test.each([
  [120, [[120, false]]],
  [
    121,
    [
      [120, true],
      [1, true],
    ],
  ],
])('a line of %i bytes is written as %j', (length, expected) => {
  // The unknown font adds no bytes and the line feed is the last one, so the line has exactly
  // `length` bytes.
  const writes = writesOf(`<row font="9">${'x'.repeat(length - 1)}</row>`);
  expect(writes.map(({ command, withResponse }) => [fromBase64(command).length, withResponse])).toEqual(
    expected,
  );
});
