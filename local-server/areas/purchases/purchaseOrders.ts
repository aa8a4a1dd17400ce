/*
 * Answers the loading, saving, disabling and finishing of purchase orders. Saving goes through
 * savePurchaseOrder, which is exported so that a caller can pass its own step to complete the
 * lines. It translates the request's fields to those of the shared saveBill, and loading does the
 * reverse, adding the names to show.
 */
import { permissionMap } from '@client/contract/permissions';
import { type PurchaseOrderBody, purchaseOrderOps } from '@client/contract/purchaseOrders';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { disableBill, finishBill } from '../../book/forms/billActions';
import { billRecord } from '../../book/forms/billRecord';
import { type BillForm, saveBill, withStoredSources } from '../../book/forms/saveBill';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { answer, type Call } from '../../core/answer';
import { sumRows } from '../../core/sums';
import { warnOfTakenDelivery } from '../partners/takenDeliveries';

const rights = permissionMap.purchaseOrder;

/**
 * The remark can come as rem or as remark, and rem wins. An empty rem counts as given, since only
 * null and undefined fall through, so a remark can be cleared. Saving as pending asks for the same
 * right as adding.
 */
export const savePurchaseOrder = (call: Call, body: PurchaseOrderBody, complete: BillForm['complete']) =>
  saveBill(
    call,
    { ...body, remark: body.rem ?? body.remark },
    {
      kind: purchaseOrderKind,
      rights: { add: rights.add, pending: rights.add },
      partnerId: body.dwid,
      staffId: body.respopid,
      shopId: body.invid,
      // The delivery warning comes first for each order, whatever step the caller passes.
      complete(lines, stored) {
        warnOfTakenDelivery(call.set, body, stored);
        // The caller's step is optional. Without one, or if it returns nothing, saveBill gets an
        // empty object.
        return complete?.(lines, stored) ?? {};
      },
    },
  );

export const purchaseOrderAnswers = [
  answer(purchaseOrderOps.load, ({ jsonparam }, call) => {
    const order = bookOf(call.set).get(jsonparam.pk, purchaseOrderKind);
    // The record's details are also the source of restnum below, so the total still to come equals
    // the sum of the lines shown.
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
  answer(purchaseOrderOps.save, ({ jsonparam }, call) =>
    savePurchaseOrder(call, jsonparam, (lines, stored) => ({ lines: withStoredSources(lines, stored) })),
  ),
  answer(purchaseOrderOps.disable, disableBill(purchaseOrderKind, rights.disable)),
  answer(purchaseOrderOps.finish, finishBill(purchaseOrderKind, rights.finish)),
];
