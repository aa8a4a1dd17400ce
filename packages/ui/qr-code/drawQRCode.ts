import { create } from 'qrcode';

/** White modules around the code; scanners look for them. */
const MARGIN = 2;

const SIGNATURE = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a];

const crcTable = Uint32Array.from({ length: 256 }, (_, index) => {
  let value = index;
  for (let bit = 0; bit < 8; bit += 1) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1;
  return value;
});

function crc(bytes: Uint8Array): number {
  let value = 0xffffffff;
  for (const byte of bytes) value = crcTable[(value ^ byte) & 255]! ^ (value >>> 8);
  return ~value;
}

const number = (value: number) => [value >>> 24, (value >>> 16) & 255, (value >>> 8) & 255, value & 255];

function chunk(type: string, data: Uint8Array): number[] {
  const body = Uint8Array.from([...type].map((letter) => letter.charCodeAt(0)).concat([...data]));
  return [...number(data.length), ...body, ...number(crc(body))];
}

/** A QR code as a PNG picture about so many pixels wide, each module a whole number of them. */
export async function drawQRCode(text: string, pixels: number): Promise<Uint8Array> {
  const { zlibSync } = await import('fflate');
  // A quarter of the code may be covered: pages lay a small picture over its middle.
  const { size, data } = create(text, { errorCorrectionLevel: 'Q' }).modules;
  const module = Math.max(1, Math.round(pixels / (size + 2 * MARGIN)));
  const side = module * (size + 2 * MARGIN);
  const rowLength = 1 + Math.ceil(side / 8);
  const rows = new Uint8Array(rowLength * side);

  for (let y = 0; y < side; y += 1) {
    for (let x = 0; x < side; x += 1) {
      const row = Math.floor(y / module) - MARGIN;
      const column = Math.floor(x / module) - MARGIN;
      const isInside = row >= 0 && row < size && column >= 0 && column < size;
      if (isInside && data[row * size + column]) continue;
      rows[y * rowLength + 1 + (x >> 3)]! |= 128 >> (x & 7);
    }
  }

  // One bit for each pixel, black or white.
  const header = Uint8Array.from([...number(side), ...number(side), 1, 0, 0, 0, 0]);
  return Uint8Array.from([
    ...SIGNATURE,
    ...chunk('IHDR', header),
    ...chunk('IDAT', zlibSync(rows)),
    ...chunk('IEND', new Uint8Array()),
  ]);
}
