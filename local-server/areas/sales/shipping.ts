/*
 * Answers the operations that track a bill's packages: the list of statuses, the list of status
 * records and the setting of a new status. Setting a status adds a record and changes no earlier
 * one, so the record table holds the course of a package.
 */
import { packageTrackingOps } from '@client/contract/packageTracking';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import { packageRecords, packageStatuses } from '../../seed/logistics';
import { staff } from '../../seed/organisation';

/**
 * A package may belong to a sales bill or a sales delivery; both kinds are accepted here.
 */
const shippedBill = (set: AccountSet, pk: string) => bookOf(set).getValid(pk, saleKind, saleDeliveryKind);

export const shippingAnswers = [
  answer(packageTrackingOps.statuses, (params, { set }) =>
    pageOf(set.table(packageStatuses).all(), params, { search: { name: ['name'] } }),
  ),
  answer(packageTrackingOps.records, (params, { set }) =>
    pageOf(set.table(packageRecords).all().reverse(), params),
  ),
  answer(packageTrackingOps.setStatus, ({ billId, packFlag, fileIds = '', remark = '' }, call) => {
    requireRight(call);
    const { set, session } = call;
    // The bill and the status are looked up while the argument is built, so a lookup that throws
    // leaves no record behind.
    set.table(packageRecords).add({
      billId: shippedBill(set, billId).id,
      packFlag,
      packFlagName: set.table(packageStatuses).get(packFlag).name,
      fileIds,
      remark,
      opName: nameOf(set, staff, session.login.staffId),
      optime: timeText(Date.now()),
    });
    return {};
  }),
];
