import { unzlibSync } from 'fflate';
import { create } from 'qrcode';
import { drawQRCode } from './drawQRCode';

/** The parts of a PNG by their names. */
function readPng(png: Uint8Array) {
  const view = new DataView(png.buffer, png.byteOffset);
  const parts: Record<string, Uint8Array> = {};
  for (let at = 8; at < png.length; ) {
    const length = view.getUint32(at);
    parts[String.fromCharCode(...png.subarray(at + 4, at + 8))] = png.subarray(at + 8, at + 8 + length);
    at += length + 12;
  }
  return parts;
}

test('the picture shows the modules of the code, with white around them', async () => {
  const text = 'https://example.com/支付?id=1';
  const png = await drawQRCode(text, 260);
  expect([...png.subarray(1, 4)].map((code) => String.fromCharCode(code)).join('')).toBe('PNG');

  const { IHDR, IDAT, IEND } = readPng(png);
  const side = new DataView(IHDR!.buffer, IHDR!.byteOffset).getUint32(0);
  expect(Math.abs(side - 260)).toBeLessThan(30);
  expect(IEND).toHaveLength(0);

  const rows = unzlibSync(IDAT!);
  const isBlack = (x: number, y: number) =>
    !(rows[y * (1 + Math.ceil(side / 8)) + 1 + (x >> 3)]! & (128 >> (x & 7)));
  const { size, data } = create(text, { errorCorrectionLevel: 'Q' }).modules;
  const module = side / (size + 4);
  const read = Array.from({ length: size * size }, (_, index) =>
    isBlack(((index % size) + 2.5) * module, Math.floor((Math.floor(index / size) + 2.5) * module)),
  );
  expect(read).toEqual([...data].map(Boolean));
  expect([isBlack(0, 0), isBlack(side - 1, side - 1)]).toEqual([false, false]);
});
