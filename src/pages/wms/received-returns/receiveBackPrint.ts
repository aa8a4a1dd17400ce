import { PrintType } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';

interface PrintableOrder {
  /** Whether the client runs in the extended warehouse mode, which alone prints these orders. */
  isVavUzo: boolean;
  hasPrintPermission: boolean;
  pk?: Id;
  invalidflag?: Id;
}

export const canPrintReceiveBackBill = ({
  isVavUzo,
  hasPrintPermission,
  pk,
  invalidflag,
}: PrintableOrder): boolean => isVavUzo && hasPrintPermission && Boolean(pk) && String(invalidflag) !== '1';

export const buildReceiveBackPrintData = (pk: Id) => ({
  printType: PrintType.ReceiveBack_WMS,
  param: { pk },
});

export const RECEIVE_BACK_PRINT_TIP_KEY = '_tips.receiveBackPrintQty';
