import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { BillType } from '@/billing/BillType';
import { kindOf } from '@/billing/kinds/allKinds';
import { showShareDocument } from './ShareDocument';
import { sharePurchaseBill } from './sharePurchaseBill';

/** Opens the share sheet of a saved bill, with the ways that its kind has. */
export const shareBill = (billId: string, billType: BillType) =>
  showShareDocument({
    billId,
    billType,
    ...(!kindOf(billType)?.detail?.hasTicket && { shareTypes: ['shareImage', 'saveImage'] }),
    ...(billType === BillType.Purchase && {
      onClickShareTicket: () => runWithLoading(() => sharePurchaseBill(billId)),
    }),
  });
