/*
 * Draws codes as PNG pictures and puts a picture into the file that serves as the browser's camera
 * image, so that a test can scan without a device.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { decode } from 'fast-png';
import { encode } from 'jpeg-js';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';
import type { ClientPage } from './ClientPage';
import { CAMERA_FILE } from './chromium';

const WIDTH = 640;
const HEIGHT = 480;

/** Allows the camera and centres a PNG picture in front of it. It shows when a page opens the camera next. */
export async function showToCamera(client: ClientPage, png: Uint8Array): Promise<void> {
  const { width, height, channels, data } = decode(png);
  // The frame starts opaque white, four bytes a pixel, and its alpha bytes are never written
  // again.
  const frame = Buffer.alloc(WIDTH * HEIGHT * 4, 255);
  // An index in pixels, not bytes: a picture of 200 by 100 starts at row 190, column 220, so at
  // 190 * 640 + 220 = 121820. The picture must fit into the frame.
  const corner = Math.floor((HEIGHT - height) / 2) * WIDTH + Math.floor((WIDTH - width) / 2);
  for (let pixel = 0; pixel < width * height; pixel += 1) {
    const target = corner + Math.floor(pixel / width) * WIDTH + (pixel % width);
    for (const channel of [0, 1, 2]) {
      // A picture with one or two channels is grey, so its first value serves for red, green and
      // blue.
      frame[target * 4 + channel] = data[pixel * channels + (channels < 3 ? 0 : channel)]!;
    }
  }
  await writeFile(CAMERA_FILE, encode({ width: WIDTH, height: HEIGHT, data: frame }, 90).data);
  await client.page.context().grantPermissions(['camera']);
}

/** A PNG picture of a code. */
export async function codePicture(text: string, format: 'EAN13' | 'Code128' | 'QRCode'): Promise<Buffer> {
  const wasm = await readFile(require.resolve('zxing-wasm/writer/zxing_writer.wasm'));
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm).buffer } });
  const { image, error } = await writeBarcode(text, { format, scale: 3 });
  if (!image) throw new Error(error);
  return Buffer.from(await image.arrayBuffer());
}
