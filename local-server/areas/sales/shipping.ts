import { packageTrackingOps } from '@client/contract/packageTracking';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { bookOf } from '../../book/bookOf';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import { logisticsCompanies, packageRecords, packageStatuses } from '../../seed/logistics';
import { staff } from '../../seed/organisation';

const shippedBill = (set: AccountSet, pk: string) => bookOf(set).getValid(pk, saleKind, saleDeliveryKind);

function setWaybill(call: Call, pk: string, waybill: string) {
  requireRight(call);
  bookOf(call.set).mark(shippedBill(call.set, pk).id, { waybill }, authorOf(call));
  return {};
}

export const shippingAnswers = [
  answer(saleDeliveryOps.setWaybill, ({ pk, jsonparam }, call) =>
    setWaybill(call, pk, jsonparam['logis.billno']),
  ),
  answer(saleDeliveryOps.cancelWaybill, ({ pk }, call) => setWaybill(call, pk, '')),
  answer(saleDeliveryOps.companyOfWaybill, ({ logisNo }, { set }) => {
    const companies = set.table(logisticsCompanies).all();
    const company = companies.find(
      ({ waybillPrefix }) => waybillPrefix && logisNo.toUpperCase().startsWith(waybillPrefix),
    );
    return company ? { data: { id: company.id, name: company.name } } : {};
  }),
  // The sample logistics companies send no tracking messages, so a subscription is only checked.
  answer(saleDeliveryOps.subscribeWaybill, ({ billId }, { set }) => {
    shippedBill(set, billId);
    return {};
  }),

  answer(packageTrackingOps.statuses, (params, { set }) =>
    pageOf(set.table(packageStatuses).all(), params, { search: { name: ['name'] } }),
  ),
  answer(packageTrackingOps.records, (params, { set }) =>
    pageOf(set.table(packageRecords).all().reverse(), params),
  ),
  answer(packageTrackingOps.setStatus, ({ billId, packFlag, fileIds = '', remark = '' }, call) => {
    requireRight(call);
    const { set, session } = call;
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
