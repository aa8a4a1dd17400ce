/*
 * Handles the receiving half of a transfer: it lists what is on its way, opens a transfer for
 * receipt, saves the receipt and cancels it. Whether a transfer still waits is derived from the
 * receipts in the book. Opening hands out a version of the transfer, and saving compares it before
 * the receipt is completed, so a correction by the sender in between is noticed. A receipt mirrors
 * its transfer, with the two shops swapped.
 */
import { permissionMap } from '@client/contract/permissions';
import { type ReceiptBody, type TransferInRecord, transferInOps } from '@client/contract/transfers';
import type { Bill, LineInput } from '../../book/Bill';
import { newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { disableBill } from '../../book/forms/billActions';
import { saveBill } from '../../book/forms/saveBill';
import { transferInKind } from '../../book/kinds/transferIn';
import { transferOutKind } from '../../book/kinds/transferOut';
import { lineSelection } from '../../book/lineRows';
import { receivedTransfers } from '../../book/openLines';
import { refuseOutdated, sourceVersion } from '../../book/refuseOutdated';
import { shopFilter } from '../../book/shopFilter';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { hiddenFields } from '../../core/rights';
import { listOf, type Selection } from '../../core/selectRows';
import { transferRecord } from './transferRecord';
import { otherShopId, transferLineRow, transferRow } from './transferRows';

/**
 * One right covers saving a receipt, pending or not, and cancelling it.
 */
const right = permissionMap.transferIn.wait.save;

/** The transfers on their way to the user's shop; for a manager, to any shop. */
export function waitingTransfers(call: Call): Bill[] {
  const book = bookOf(call.set);
  const received = receivedTransfers(book);
  const isSeen = shopFilter(call);
  return book
    .validBills(transferOutKind)
    .filter((bill) => !received.has(bill.id) && isSeen(otherShopId(bill)))
    .sort(newestFirst);
}

/**
 * Built for each call, because whether the amounts are hidden depends on the user's rights.
 */
const selection = (call: Call): Selection<ReturnType<typeof transferRow>> => ({
  search: { idlike: ['billno'] },
  fields: { id: 'billno' },
  sums: ['totalnum', 'totalmoney'],
  hidden: hiddenFields(call, { totalmoney: transferInKind.amounts }),
});

/** A line with a count has received that many pieces. */
const received = ({ recvnum, ...line }: ReceiptBody['details'][number]) =>
  recvnum === undefined ? line : { ...line, num: recvnum, total: undefined };

/** Links the received lines with those of the transfer that they name. */
function receive(transfer: Bill, lines: LineInput[]): LineInput[] {
  // Despite its name, billid on a received line holds the id of a transfer line, and is checked
  // against these.
  const sent = new Set(transfer.lines.map(({ id }) => id));
  const linked = lines.map((line) => {
    const lineId = String(line.extra['billid'] ?? '');
    return sent.has(lineId) ? { ...line, source: { billId: transfer.id, lineId } } : line;
  });
  // Lines without a match are kept unlinked, so goods that were not sent can come in with others.
  // A single linked line is enough; with none, the receipt is refused.
  if (linked.some(({ source }) => source)) return linked;
  throw new Refusal(['没有该调出单的商品', 'These goods are not from the transfer.']);
}

function saveReceipt(call: Call, body: ReceiptBody) {
  const book = bookOf(call.set);
  const transfer = book.getValid(body.billid, transferOutKind);
  // The receipt belongs to the shop that the transfer was sent to, and names the sender as its
  // other shop. These values follow the spread of the body, so they replace what the client sent.
  const shopid = otherShopId(transfer);
  return saveBill(
    call,
    {
      ...body,
      action: 'add',
      shopid,
      invid: shopid,
      invidref: transfer.shopId,
      details: body.details.map(received),
    },
    {
      kind: transferInKind,
      rights: { add: right, pending: right },
      partnerId: undefined,
      staffId: body['deliver'] as string | undefined,
      complete(lines) {
        // Runs first, so a client that sent a version learns who changed the transfer or received
        // it meanwhile. Without a version, a second receipt is stopped by the check below.
        refuseOutdated(call.set, transfer, body.sourceVersion, { current: sourceVersion(book, transfer) });
        if (receivedTransfers(book).has(transfer.id)) {
          throw new Refusal([
            `调出单${transfer.billno}已被接收`,
            `Transfer ${transfer.billno} has already been received.`,
          ]);
        }
        return { sourceId: transfer.id, lines: receive(transfer, lines) };
      },
    },
  );
}

/**
 * Cancelling a receipt puts its transfer back among those that wait.
 */
const disableReceipt = disableBill(transferInKind, right);

export const transferInAnswers = [
  answer(transferInOps.waitingList, (params, call) =>
    listOf(
      waitingTransfers(call).map((bill) => transferRow(call.set, bill, false)),
      params,
      selection(call),
    ),
  ),
  answer(transferInOps.list, (params, call) =>
    listOf(
      bookOf(call.set)
        .bills(transferInKind)
        .filter(isListedFor(call, transferInKind))
        .sort(newestFirst)
        .map((bill) => transferRow(call.set, bill, true)),
      params,
      selection(call),
    ),
  ),
  answer(transferInOps.loadWaiting, ({ jsonparam }, call) => {
    const transfer = bookOf(call.set).getValid(jsonparam.pk, transferOutKind);
    // The client returns this as sourceVersion when it saves the receipt.
    const version = sourceVersion(bookOf(call.set), transfer);
    return { ...transferRecord(call, transfer), version, invid: transfer.shopId };
  }),
  answer(transferInOps.load, ({ jsonparam }, call): TransferInRecord => {
    // For a saved receipt, invid is the receiving shop, whereas for a waiting transfer above it is
    // the sender.
    const receipt = bookOf(call.set).get(jsonparam.pk, transferInKind);
    return { ...transferRecord(call, receipt), invid: receipt.shopId };
  }),
  answer(transferInOps.save, ({ jsonparam }, call) => saveReceipt(call, jsonparam)),
  answer(transferInOps.disable, disableReceipt),
  answer(transferInOps.disableOld, disableReceipt),
  answer(transferInOps.lineList, (params, call) =>
    listOf(
      bookOf(call.set)
        .lines(transferInKind)
        .filter(isListedFor(call, transferInKind))
        .map((line) => transferLineRow(call.set, line)),
      params,
      { ...lineSelection(call, transferInKind), fields: { classid: 'styleclassid' } },
    ),
  ),
];
