/*
 * Supplies the print commands of pictures for a printer model and avoids converting the same
 * picture twice. A request looks in memory first, then in the store if that is wanted, and only
 * then downloads and converts. Failures are logged and end as a missing picture rather than an
 * error, so a bill can still print without it.
 */
import { loadStored } from '@client/base/storage/loadStored';
import { isText } from '@client/base/storage/shapes';
import type { PrinterModelId } from '@client/contract/printers';
import { type Command, PIECE_SIZE, PrinterCommandSvc } from '../commands/PrinterCommandSvc';
import { LogoType } from '../constants';
import { describeError, PrintLogUtl } from '../PrintLogUtl';
import { DeviceType } from '../printerModels';
import { storeQuietly } from '../recordStore';
import type { PrinterTypeRecord } from '../types';
import { KWPrintUtilManager, PrinterType } from './KWPrintUtilManager';

/** Models that print pictures like another type. */
const IMAGE_PRINTER_TYPES = new Map<PrinterModelId | undefined, PrinterModelId>([
  [DeviceType.PRINTER_CS_3, PrinterType.PRINTER_ZK_80],
  [DeviceType.ZK_CC3, PrinterType.PRINTER_ZK_80],
  [DeviceType.A80, PrinterType.PRINTER_ZK_80],
  [DeviceType.ZK_CC4, PrinterType.PRINTER_ZK_110],
  [DeviceType.ZR_Z4, PrinterType.PRINTER_ZK_110],
  [DeviceType.SPRT_TL54, PrinterType.PRINTER_SPRT_L32I],
  [DeviceType.SPRT_TL54_80, PrinterType.PRINTER_SPRT_L32I],
  [DeviceType.SPRT_TL_36, PrinterType.PRINTER_SPRT_L32I],
  [DeviceType.SPRT_TL58, PrinterType.PRINTER_SPRT_L32I],
  [DeviceType.ZR_98, PrinterType.PRINTER_SPRT_L32I],
]);

/** The type like which a model prints pictures. */
export const imageTypeOf = (model: PrinterModelId | undefined): PrinterModelId | undefined =>
  IMAGE_PRINTER_TYPES.get(model) ?? model;

/**
 * Filled only after a successful conversion or a successful read from the store, so a failure is
 * never remembered.
 */
const cache = new Map<string, Command[]>();

async function convert(url: string, model: PrinterModelId | undefined): Promise<Command[]> {
  // The paper mostly sets the width, as 680 exceeds the default 576; only for the 832-dot type
  // does 680 itself apply. The indent depends on the real model, not on the type it prints like.
  const hex = await KWPrintUtilManager.printImages([{ url }], imageTypeOf(model), {
    imageWidth: 200,
    imageHeight: 200,
    descPosition: 1,
    margin: 30,
    printerWidth: 680,
    align: 'left',
    startX: model === DeviceType.ZK_CD41 ? 32 : 20,
    column: 1,
  });
  return PrinterCommandSvc.hexStrToBase64Arr(hex, PIECE_SIZE);
}

async function convertOnce(key: string, url: string, model: PrinterModelId | undefined): Promise<Command[]> {
  const stored = await loadStored(key, isText);
  // Text that isn't valid JSON throws here, and the caller then removes the entry.
  if (stored) return JSON.parse(stored);
  const pieces = await convert(url, model);
  // Not awaited, since printing needn't wait for the store. `storeQuietly` handles its own
  // failure, so no rejection is left over.
  void storeQuietly(key, JSON.stringify(pieces));
  return pieces;
}

/**
 * The command pieces that print a picture, cached per model and URL: in memory, and with `useStore` across runs.
 * Undefined if the picture can't be converted; the next call then tries again.
 */
export async function getImageCommand(
  url: string,
  { id }: PrinterTypeRecord,
  useStore: boolean,
  onDone?: () => void,
): Promise<Command[] | undefined> {
  // The model is part of the key because indent and paper width change the bytes. The same key
  // serves memory and store.
  const key = `${id}_${url}`;
  try {
    if (!cache.has(key)) cache.set(key, await (useStore ? convertOnce(key, url, id) : convert(url, id)));
  } catch (error) {
    PrintLogUtl.e(`图片转换失败 ${describeError(error)}`);
    // Removes the stored entry, so that an unreadable one can't fail again on the next call.
    await storeQuietly(key, undefined);
  }
  // Runs after a cache hit, a conversion and a failure alike.
  onDone?.();
  return cache.get(key);
}

/** The pictures that could be converted, by URL. */
export async function loadPictures(
  urls: readonly string[],
  printerType: PrinterTypeRecord,
  logoType: LogoType,
): Promise<Map<string, Command[]>> {
  const pictures = new Map<string, Command[]>();
  // With `omitted` the map stays empty, and `billWrites` then leaves out the pictures.
  for (const url of logoType === LogoType.omitted ? [] : urls) {
    const pieces = await getImageCommand(url, printerType, logoType === LogoType.stored);
    if (pieces) pictures.set(url, pieces);
  }
  return pictures;
}
