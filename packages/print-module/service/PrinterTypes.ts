import { send } from '@client/base/request/send';
import { sameId } from '@client/base/util/sameId';
import { type PrinterTypeRow, printerOps, printerTypesData } from '@client/contract/printers';

/** A print may be waiting for the list. */
const REQUEST_OPTIONS = { timeout: 5000, repeatTimes: 0 };

/** The printer models that the server offers. Loaded once; the built-in table serves until that has succeeded. */
export class PrinterTypes {
  private loaded?: readonly PrinterTypeRow[];

  async getAllPrinterTypes(): Promise<readonly PrinterTypeRow[]> {
    this.loaded ??= (await send(printerOps.types, {}, REQUEST_OPTIONS).catch(() => undefined))?.data?.rows;
    return this.loaded ?? printerTypesData;
  }

  async getCurrentPrinterType(modelId: string | number | undefined): Promise<PrinterTypeRow | undefined> {
    return (await this.getAllPrinterTypes()).find(({ id }) => sameId(id, modelId));
  }
}
