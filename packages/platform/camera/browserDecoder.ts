/*
 * Builds a function that reads codes from a video element or a bitmap. `createDecoder` translates
 * the requested types into the detector's names, chooses a detector class that covers them, and
 * keeps one instance for all calls of the returned function. Results go back through the same
 * table, so a format outside it or an empty value gives no code.
 */
import type { BarcodeDetector, BarcodeFormat } from 'barcode-detector/ponyfill';
import { codesOf } from './formats';
import type { CodeType, ScannedCode } from './types';

const FORMATS: Record<CodeType, BarcodeFormat> = {
  'code-128': 'code_128',
  'code-39': 'code_39',
  'code-93': 'code_93',
  'ean-13': 'ean_13',
  'ean-8': 'ean_8',
  itf: 'itf',
  'upc-e': 'upc_e',
  'upc-a': 'upc_a',
  qr: 'qr_code',
  'pdf-417': 'pdf417',
  aztec: 'aztec',
  'data-matrix': 'data_matrix',
  codabar: 'codabar',
};

type DetectorClass = typeof BarcodeDetector;

export type Decoder = (image: HTMLVideoElement | ImageBitmap) => Promise<ScannedCode[]>;

/** The browser's own detector if it reads all the formats, otherwise the bundled one. */
async function detectorFor(formats: BarcodeFormat[]): Promise<DetectorClass> {
  // Looked up as a property, a missing global gives undefined instead of a ReferenceError.
  const own: DetectorClass | undefined = Reflect.get(globalThis, 'BarcodeDetector');
  const supported: readonly string[] = (await own?.getSupportedFormats()) ?? [];
  // One unsupported format is enough to load the bundled detector, which is imported only then.
  if (own && formats.every((format) => supported.includes(format))) return own;
  return (await import('./bundledDetector')).loadBundledDetector();
}

export async function createDecoder(types: readonly CodeType[]): Promise<Decoder> {
  const formats = types.map((type) => FORMATS[type]);
  const detector = new (await detectorFor(formats))({ formats });
  return async (image) =>
    (await detector.detect(image)).flatMap(({ format, rawValue }) => codesOf(FORMATS, format, rawValue));
}
