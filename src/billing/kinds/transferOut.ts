/*
 * Registers outgoing transfers for the shared bill code and sends their requests to
 * `TransferOutApi`. Pages of transfers also follow `transferWaitingKind`, which has the same
 * server type, so they reload once the other shop receives the goods.
 */
import { container } from '@client/base/container/storeContainer';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { ReceiptState } from '@client/contract/transfers';
import { TransferOutApi } from '@/core/api/TransferOutApi';
import { BillType } from '../BillType';
import { deviceEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE } from './KindDetail';

const { transferOut } = permissionMap;
const transOutApi = () => container.resolve(TransferOutApi);

export const transferOutKind = defineKind({
  type: BillType.transferOut,
  serverType: ServerBillType.transferOut,
  title: '_billing.transferOut',
  side: 'stock',
  prices: 'transfer',
  // `transferInKind` reuses this function, so a change here also decides who sees money on
  // receipts. The right is granted by the text '1' alone.
  moneyRight: (params) => params.hasSensitiveFieldsPermission('movepricemoney').val === '1',
  rights: transferOut,
  printType: PrintType.transferOut,
  routes: { form: 'TransferOutForm' },
  event: deviceEvent('TransferOutDidChangedSuccessEvent'),
  changes: ['stock'],
  detail: {
    load: (params) => transOutApi().fetchTransferOutForm(params),
    disable: (bill) => transOutApi().disbaleBill(bill),
    header: ['billno', 'prodate', 'outShop', 'invidref', 'deliver', 'remark'],
    // Once the goods are received the transfer is locked. Any other state, or a missing `flag`,
    // leaves it editable as far as the rights allow.
    isEditable: ({ flag }) => flag !== ReceiptState.received,
    actions: {
      edit: transferOut.add,
      print: transferOut.printer,
      share: transferOut.printer,
      copy: transferOut.add,
      copyas: ANYONE,
      changeHistory: ANYONE,
      discard: transferOut.disable,
    },
  },
});
