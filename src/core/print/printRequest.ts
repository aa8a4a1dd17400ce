import type { PrinterConfig } from '@client/contract/printerConfig';
import type { PrintData, PrintParams, PrintSubject } from '@client/contract/printing';
import type { PrintType } from '@client/contract/printTypes';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import type { PrintBarcodeType } from './PrintBarcodeType';

export interface PrintRequest<Param = PrintSubject> {
  printType: PrintType;
  param: Param;
  /** Called once the chosen printers have been served, also if a channel failed, but not after a failed fetch. */
  callback?(): void;
  /**
   * Called in place of `callback` when nothing is printed: without a printer, after a failed fetch or a cancelled
   * choice. The printer settings are then not offered.
   */
  onUnprinted?(): void;
  /** Called just before the printer settings open, so that the caller can close a panel that would cover them. */
  navigateCallBack?(): void;
}

/** A request for one printer. */
export type MethodRequest = PrintRequest<PrintParams>;

export interface PrintNavigation {
  navigate: OpenRoute;
}

/** Print data with the id of the configuration that is to print it. */
export interface PrinterData extends PrintData {
  printerId?: string | number;
}

/** `code` is -1 when no printer or print program is set up. */
export interface PrintFailure {
  code?: number;
  message?: string;
}

export interface LabelLine {
  mat_propdres_styleid: string | number;
  mat_propdres_colorid: string | number;
  mat_propdres_sizeid: string | number;
  num: string | number;
}

export type BarcodeRequest = {
  /** Called once the server has responded. */
  callBack?(): void;
} & (
  | { type: PrintBarcodeType.PRINT_SALE | PrintBarcodeType.PRINT_PURCHASE; pk: string | number }
  | { type: PrintBarcodeType.PRINT_BATCH; skus: readonly LabelLine[] }
);

export type ChosenBarcodeRequest = BarcodeRequest & { printerConfigs: readonly PrinterConfig[] };

export const hasContent = ({ content, contents, val }: PrintData): boolean =>
  Boolean(content || contents || val);

export const labelCountOf = (line: LabelLine) => ({
  styleid: line.mat_propdres_styleid,
  colorid: line.mat_propdres_colorid,
  sizeid: line.mat_propdres_sizeid,
  num: line.num,
});
