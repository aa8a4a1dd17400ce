import { permissionMap } from '@client/contract/permissions';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { saveBill, withStoredSources } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { finish } from '../../book/progress';
import { answer } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { sumRows } from '../../core/sums';

const rights = permissionMap.purchaseOrder;

export const purchaseOrderAnswers = [
  answer(purchaseOrderOps.load, ({ jsonparam }, call) => {
    const order = bookOf(call.set).get(jsonparam.pk, purchaseOrderKind);
    const record = billRecord(call, order);
    const names = billNames(call.set, order);
    return {
      ...record,
      dwid: order.partnerId,
      show_dwid: names.partner,
      respopid: order.staffId,
      show_respopid: names.staff,
      invid: order.shopId,
      show_invid: names.shop,
      restnum: sumRows(record.details, 'restnum'),
    };
  }),
  answer(purchaseOrderOps.save, ({ jsonparam: body }, call) =>
    saveBill(
      call,
      { ...body, remark: body.rem ?? body.remark },
      {
        kind: purchaseOrderKind,
        rights: { add: rights.add, pending: rights.add },
        partnerId: body.dwid,
        staffId: body.respopid,
        shopId: body.invid,
        complete: (lines, stored) => ({ lines: withStoredSources(lines, stored) }),
      },
    ),
  ),
  answer(purchaseOrderOps.disable, ({ pk }, call) => {
    requireRight(call, rights.disable);
    const book = bookOf(call.set);
    book.disable(book.get(pk, purchaseOrderKind).id, authorOf(call));
    return {};
  }),
  answer(purchaseOrderOps.finish, ({ pk }, call) => {
    requireRight(call, rights.finish);
    const book = bookOf(call.set);
    finish(book, book.getValid(pk, purchaseOrderKind), authorOf(call));
    return {};
  }),
];
