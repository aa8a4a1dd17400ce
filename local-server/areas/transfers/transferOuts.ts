/*
 * Handles the sending half of a transfer: listing, loading, saving and disabling the bills, and
 * listing their lines. Whether a transfer has been received is not read from the bill but from a
 * set derived from the book, which decides the state shown, the filter on it and whether an edit
 * is allowed. Saving leaves the shared steps to saveBill and adds the rules for transfers in two
 * callbacks.
 */
import { permissionMap } from '@client/contract/permissions';
import { ReceiptState, transferOutOps } from '@client/contract/transfers';
import { newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { disableBill } from '../../book/forms/billActions';
import { checkFields } from '../../book/forms/checkedBill';
import { saveBill, withStoredSources } from '../../book/forms/saveBill';
import { transferOutKind } from '../../book/kinds/transferOut';
import { lineSelection } from '../../book/lineRows';
import { receivedTransfers } from '../../book/openLines';
import { getStockPlace } from '../../book/stockPlaces';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { hiddenFields } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { transferRecord } from './transferRecord';
import { transferLineRow, transferRow } from './transferRows';

const rights = permissionMap.transferOut;

export const transferOutAnswers = [
  answer(transferOutOps.list, (params, call) => {
    const { set } = call;
    // Worked out once for the whole list and used by both the rows and the filter, so the two
    // agree.
    const received = receivedTransfers(bookOf(set));
    const rows = bookOf(set)
      .bills(transferOutKind)
      .filter(isListedFor(call, transferOutKind))
      // Also within a day, by which the client sorts.
      .sort(newestFirst)
      .map((bill) => transferRow(set, bill, received.has(bill.id)));
    // The flag filter compares two booleans: a received transfer passes for the state received,
    // one on its way for any other state. The parameter id is matched against the bill number, not
    // the internal id.
    return listOf(rows, params, {
      search: { idlike: ['billno'] },
      fields: { id: 'billno' },
      filters: { flag: ({ id }, state) => received.has(id) === (state === ReceiptState.received) },
      sums: ['totalnum', 'totalmoney'],
      hidden: hiddenFields(call, { totalmoney: transferOutKind.amounts }),
    });
  }),
  answer(transferOutOps.load, ({ jsonparam }, call) => {
    const bill = bookOf(call.set).get(jsonparam.pk, transferOutKind);
    const record = transferRecord(call, bill);
    const isReceived = receivedTransfers(bookOf(call.set)).has(bill.id);
    const flag = isReceived ? ReceiptState.received : ReceiptState.inTransit;
    // The check fields come after the record and replace fields of the same name.
    return { ...record, ...checkFields(bill, record), flag };
  }),
  answer(transferOutOps.save, ({ jsonparam: body }, call) =>
    saveBill(call, body, {
      kind: transferOutKind,
      rights: { add: rights.add, pending: rights.add },
      partnerId: undefined,
      staffId: body['deliver'] as string | undefined,
      // A receipt links its lines to those of the transfer, so the transfer must stay as it is
      // until the receipt is cancelled.
      refuseEdit({ id }) {
        if (!receivedTransfers(bookOf(call.set)).has(id)) return;
        throw new Refusal([
          '该调出单已被接收，不能修改',
          'This transfer has been received. It can no longer change.',
        ]);
      },
      complete(lines, stored) {
        // Called for its refusal only: the result is dropped, but an unknown destination such as
        // 99 stops the save.
        getStockPlace(call.set, String(body['invidref'] ?? ''));
        return {
          // Unlike other forms, this one lets the user change the shop of a saved bill to the own one.
          ...(body.shopid && { shopId: String(body.shopid) }),
          lines: withStoredSources(lines, stored),
        };
      },
    }),
  ),
  answer(transferOutOps.disable, disableBill(transferOutKind, rights.disable)),
  answer(transferOutOps.lineList, (params, call) =>
    listOf(
      bookOf(call.set)
        .lines(transferOutKind)
        .filter(isListedFor(call, transferOutKind))
        .map((line) => transferLineRow(call.set, line)),
      params,
      {
        ...lineSelection(call, transferOutKind),
        fields: {
          mainShopid: 'shopid',
          mainInvidref: 'invidref',
          propdresStyleClassid: 'styleclassid',
          propdresColorid: 'colorid',
          propdresSizeid: 'sizeid',
        },
      },
    ),
  ),
];
