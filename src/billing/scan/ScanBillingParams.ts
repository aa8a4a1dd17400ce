import type { Id } from '@client/contract/session';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { BillContext } from '../goods/pickingParams';
import type { BillLine } from '../lines/billLine';
import type { RepeatCheck } from '../lines/mergeLines';

/** The parameters of the routes "ScanBillingPage" and "ScanBilling". */
export interface ScanBillingParams extends Omit<BillContext, 'dwid'> {
  /** The bill form whose scanner takes the codes. Without one, the parameters from `skus` on describe the bill. */
  form?: CoreBillFormStore;
  /** The customer or provider; absent or "0" for none. */
  dwxxId?: Id;
  /** Every scan is a return. */
  isOnlyReturnGoods?: boolean;
  /** False: a barcode opens the colour and size page of its style in place of adding a line. */
  isAddGoodsDirectory?: boolean;
  bottomHidden?: boolean;

  /** The bill's lines. The page changes neither the list nor its lines. */
  skus?: readonly BillLine[];
  /** The bill keeps `restNum` on its lines. */
  isChgRestNum?: boolean;
  /** One scan adds a line for every size of the scanned colour. */
  isScanByGroup?: boolean;
  hasRepeatSKU?: (lines: BillLine[]) => RepeatCheck;
  /** Runs on each new line before it is added. Throwing refuses the scan with the error's message. */
  checkOrWrapFunc?: (line: BillLine) => unknown;
  /** Receives all lines, once, however the page is left. Not called when nothing was added. */
  completeHanlder?: (lines: BillLine[]) => void;
}
