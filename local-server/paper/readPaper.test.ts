import ReceiptPrinterEncoder from '@point-of-sale/receipt-printer-encoder';
import { readPaper } from './readPaper';
import { linesOf } from './sheet';

const bytes = (text: string) => Buffer.from(text, 'latin1');

test('reads the output of an independent ESC/POS encoder', () => {
  const width = 16;
  const height = 8;
  const isBlack = (dot: number) => dot % width === Math.floor(dot / width) * 2;
  const data = Uint8ClampedArray.from({ length: width * height * 4 }, (_, at) =>
    at % 4 === 3 || !isBlack(at >> 2) ? 255 : 0,
  );
  const encoded = new ReceiptPrinterEncoder({ language: 'esc-pos', imageMode: 'raster' })
    .initialize()
    .bold(true)
    .line('Total 007')
    .size(2, 3)
    .line('Big')
    .size(1, 1)
    .align('right')
    .qrcode('https://shop.example/?bill=7')
    .barcode('A-0042', 'code128')
    .barcode('4006381333931', 'ean13')
    .image({ width, height, data }, width, height, 'threshold')
    .cut()
    .encode();

  const items = readPaper(encoded)[0]?.items.filter((item) => item.kind !== 'line' || item.text.trim());

  expect(items).toMatchObject([
    { kind: 'line', text: 'Total 007', align: 'left', widthScale: 1, heightScale: 1 },
    { kind: 'line', text: 'Big', widthScale: 2, heightScale: 3 },
    { kind: 'qrcode', text: 'https://shop.example/?bill=7', align: 'right' },
    { kind: 'barcode', text: 'A-0042' },
    { kind: 'barcode', text: '4006381333931' },
    {
      kind: 'picture',
      width,
      height,
      dots: Uint8Array.from({ length: 128 }, (_, dot) => Number(isBlack(dot))),
    },
  ]);
});

test('reads a CPCL label between two receipts', () => {
  const label =
    '! 0 200 200 240 3\r\nPW 320\r\nT 24 0 8 16 \xd6\xd0 M\r\nB QR 200 0 M 2 U 4\r\nMA,x,y\r\nENDQR\r\nPRINT\r\n';
  const sheets = readPaper(bytes(`\x1b@one\n${label}two\n`));
  expect(sheets.map(linesOf)).toEqual([['one'], ['中 M', '[qrcode x,y]'], ['two']]);
  expect(sheets[1]).toMatchObject({
    label: { width: 320, height: 240, copies: 3 },
    items: [{ x: 8, y: 16 }, {}],
  });
});

test.each([
  ['\x1b\x7f', 'Unknown command'],
  ['a\x07', 'Unknown byte 7'],
  ['\xd6\xd0', 'Unknown byte 214'],
  ['\x1dv0\x00\x02\x00\x02\x00\xff', 'ends inside a command'],
  ['\x1dkI\x03123', 'Malformed CODE128'],
  ['! 0 200 200 240 1\r\nCIRCLE 1\r\nPRINT\r\n', 'Unknown CPCL command'],
  ['! 0 200 200 240 1\r\nPRINT', 'ends inside a command'],
])('fails on %j', (data, reason) => {
  expect(() => readPaper(bytes(data))).toThrow(reason);
});
