/*
 * Draws a code, decodes the PNG and samples one pixel per module, then compares the result with
 * the matrix that `qrcode` gives for the same text and level.
 */
import { decode } from 'fast-png';
import { create } from 'qrcode';
import { drawQRCode } from './drawQRCode';

test("the image contains the code's modules and a white margin", async () => {
  const text = 'https://example.com/支付?id=1';
  const { width: side, data: pixels } = decode(await drawQRCode(text, 260), { checkCrc: true });
  expect(Math.abs(side - 260)).toBeLessThan(30);

  const isBlack = (x: number, y: number) => pixels[y * side + Math.floor(x)] === 0;
  const { size, data } = create(text, { errorCorrectionLevel: 'Q' }).modules;
  // The 4 is two margin modules on each side. The 2.5 below is that margin plus half a module, so
  // each sample falls in the middle of its module.
  const module = side / (size + 4);
  const read = Array.from({ length: size * size }, (_, index) =>
    isBlack(((index % size) + 2.5) * module, Math.floor((Math.floor(index / size) + 2.5) * module)),
  );
  expect(read).toEqual([...data].map(Boolean));
  expect([isBlack(0, 0), isBlack(side - 1, side - 1)]).toEqual([false, false]);
});
