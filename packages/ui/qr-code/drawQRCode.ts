import { create } from 'qrcode';

/** The quiet zone that scanners need, in modules. */
const MARGIN = 2;

const WHITE = 255;

/** Encodes a QR code as a PNG about `pixels` wide, with a whole number of pixels per module. */
export async function drawQRCode(text: string, pixels: number): Promise<Uint8Array> {
  const { encode } = await import('fast-png');
  // Level Q tolerates 25% damage, because pages put a small image over the centre.
  const { size, data } = create(text, { errorCorrectionLevel: 'Q' }).modules;
  const module = Math.max(1, Math.round(pixels / (size + 2 * MARGIN)));
  const side = module * (size + 2 * MARGIN);
  const grey = new Uint8Array(side * side).fill(WHITE);

  data.forEach((isDark, index) => {
    if (!isDark) return;
    const left = ((index % size) + MARGIN) * module;
    const top = (Math.floor(index / size) + MARGIN) * module;
    for (let y = top; y < top + module; y += 1) grey.fill(0, y * side + left, y * side + left + module);
  });
  return encode({ width: side, height: side, data: grey, channels: 1 });
}
