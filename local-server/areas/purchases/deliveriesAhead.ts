/*
 * Receives goods from deliveries that were entered ahead of their arrival. The list shows the
 * valid ones with open lines, loading turns one into the draft of a purchase, and saving posts
 * that purchase with a link back to the delivery. The version handed out on loading has to come
 * back on saving, where it is compared with the current one.
 */
import type { BillLineRecord } from '@client/contract/bills';
import { type DeliveryAheadLine, deliveryAheadOps } from '@client/contract/deliveriesAhead';
import { permissionMap } from '@client/contract/permissions';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { billRecord } from '../../book/forms/billRecord';
import { saveBill } from '../../book/forms/saveBill';
import { deliveryAheadKind } from '../../book/kinds/deliveryAhead';
import { purchaseKind } from '../../book/kinds/purchase';
import { linkToOrder } from '../../book/linkToOrder';
import { hasOpenLines, totalProgress, trackedLines } from '../../book/progress';
import { refuseOutdated, sourceVersion } from '../../book/refuseOutdated';
import { answer } from '../../core/answer';
import { seesProviders } from '../../core/rights';
import { listOf } from '../../core/selectRows';

/**
 * Repeats the goods of a line under the short names of this form and keeps the long ones beside
 * them.
 */
const toReceive = ({ pk = '', ...line }: BillLineRecord): DeliveryAheadLine => ({
  ...line,
  pk,
  puredpreindetPurednum: line.deliverNum,
  styleid: line.mat_propdres_styleid,
  show_styleid: line.show_mat_propdres_styleid,
  fileid: line.mat_propdres_style_fileid,
  fileidSigned: line.mat_propdres_style_fileidSigned,
  colorid: line.mat_propdres_colorid,
  show_colorid: line.show_mat_propdres_colorid,
  sizeid: line.mat_propdres_sizeid,
  show_sizeid: line.show_mat_propdres_sizeid,
});

export const deliveryAheadAnswers = [
  answer(deliveryAheadOps.list, (params, call) => {
    const book = bookOf(call.set);
    // Made once for the whole list and asked twice for each bill: whether anything is open, and
    // how much.
    const linesOf = trackedLines(book);
    // Which deliveries a user sees is decided by the data rights for purchases, not by rights of
    // their own kind.
    const rows = book
      .validBills(deliveryAheadKind)
      .filter(isListedFor(call, purchaseKind))
      .filter((bill) => hasOpenLines(linesOf(bill)))
      .map((bill) => {
        const names = billNames(call.set, bill);
        return {
          id: bill.id,
          billno: bill.billno,
          prodate: bill.prodate,
          dwid: bill.partnerId,
          dwname: names.partner,
          invid: bill.shopId,
          invname: names.shop,
          totalnum: totalProgress(linesOf(bill)).open,
          rem: bill.remark,
        };
      });
    // `totalnum` is what is still to come, not what was announced: with 10 announced and 4
    // received, the row and the sum count 6.
    return listOf(rows, params, {
      search: { billno: ['billno'] },
      sums: ['totalnum'],
      hidden: seesProviders(call) ? [] : ['dwname'],
      order: newestFirst,
    });
  }),

  answer(deliveryAheadOps.load, ({ jsonparam }, call) => {
    const book = bookOf(call.set);
    const bill = book.getValid(jsonparam.pk, deliveryAheadKind);
    const names = billNames(call.set, bill);
    const { details, ...record } = billRecord(call, bill);
    // Lines that have been received in full are left out. `restNum` is a text, hence the
    // comparison with '0'.
    return {
      ...record,
      version: sourceVersion(book, bill),
      dwid: bill.partnerId,
      show_dwid: names.partner,
      invid: bill.shopId,
      show_invid: names.shop,
      details: details.filter(({ restNum }) => restNum !== '0').map(toReceive),
    };
  }),

  answer(deliveryAheadOps.save, ({ jsonparam: { pk, version, hashkey: _, ...body } }, call) => {
    const { set } = call;
    const book = bookOf(set);
    const delivery = book.getValid(pk, deliveryAheadKind);
    // The `pk` that comes back belongs to the line of the delivery, not to the new purchase line,
    // so it is passed on as `billid`.
    const details = body.details.map(({ pk: billid, ...line }) => ({ ...line, billid }));
    // The action is set here, whatever the body says: receiving makes a new purchase and does not
    // edit one.
    const saved = saveBill(
      call,
      { ...body, action: 'add', details },
      {
        kind: purchaseKind,
        rights: permissionMap.purchase,
        partnerId: body.dwid,
        staffId: undefined,
        shopId: body.invid,
        // Compares with the version as it is now, not as it was on loading, before any line is
        // linked. If the delivery has moved on in between, the user has to load it again.
        complete(lines) {
          refuseOutdated(set, delivery, version, { current: sourceVersion(book, delivery) });
          return { sourceId: delivery.id, lines: linkToOrder(book, delivery, lines) };
        },
      },
    );
    return { ...saved, val: saved.pk };
  }),
];
