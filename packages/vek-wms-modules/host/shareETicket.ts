import { BillType } from '@client/contract/BillType';
import type { Id } from '@client/contract/session';
import { PickingBillType } from '@client/contract/warehouse';
import { GlobalData } from '@client/vek-component/provider/GlobalData';

interface SentBill {
  billId: Id;
  /** The type of its picking bill. */
  billType: PickingBillType;
}

/** The host's kind of a bill that sent picked goods. */
function hostBillType(billType: PickingBillType, isSaleSeparate: boolean): BillType {
  if (billType === PickingBillType.Transfer) return BillType.transferOut;
  if (billType === PickingBillType.ReturnFactory) return BillType.Purchase;
  return billType === PickingBillType.Order && isSaleSeparate ? BillType.SaleDeliver : BillType.Sale;
}

/** Has the host share the ticket of a sent bill. `isSaleSeparate`: sales and deliveries are separate bills. */
export function shareETicket({ billId, billType }: SentBill, isSaleSeparate: boolean): void {
  const isTransfer = billType === PickingBillType.Transfer;
  GlobalData.provider?.callNative?.({
    key: 'shareETicket',
    params: {
      billId: String(billId),
      billType: hostBillType(billType, isSaleSeparate),
      shareTypes: [...(isTransfer ? [] : ['shareLink']), 'shareImage', 'saveImage'],
    },
  });
}
