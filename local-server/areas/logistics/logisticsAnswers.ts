/*
 * Answers the requests about logistics orders and waybills, and gathers the address and parcel
 * answers into the same list. Some requests prefill an order: senderInfo gives the sender, and an
 * earlier waybill or receiverInfo gives the receiver. The requests that change something check the
 * right first, then turn ids into bills and hand these to orderWaybill, addWaybill or
 * removeWaybill. On the way, orderOf turns the client's flat order into the nested form that is
 * passed to orderWaybill.
 */
import { AddressKind, type LogisticsInfo, logisticsOps, type WaybillOrder } from '@client/contract/logistics';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { hiddenFields, requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { logisticsCompanies } from '../../seed/logistics';
import { partners } from '../../seed/partners';
import { addressAnswers, plainAddressOf, receiverOf, sendersOf } from './addresses';
import { parcelAnswers } from './parcels';
import {
  addWaybill,
  companyOfNumber,
  expressItem,
  formerBillsOf,
  logisticsBill,
  logisticsBills,
  orderWaybill,
  removeWaybill,
  sentBillsOf,
  trackOf,
  waybillOf,
} from './waybills';

function senderInfo(set: AccountSet): LogisticsInfo {
  // sendersOf puts the default first, so this is the default sender or, without one, the first.
  // With no senders the result is empty and adds nothing when spread into an answer.
  const [sender] = sendersOf(set);
  return sender
    ? {
        senderId: sender.id,
        senderName: sender.name,
        senderMobile: sender.mobile,
        senderProvince: sender.province,
        senderCity: sender.city,
        senderArea: sender.area,
        senderAddress: sender.detail,
      }
    : {};
}

/** The customer's address: the structured one of the address book, or else the plain text of `addressId`. */
function receiverInfo(set: AccountSet, customerId: string, addressId?: string): LogisticsInfo {
  const customer = set.table(partners).find(customerId);
  // This must come before the address lookups, which fetch the customer with get and expect it to
  // exist.
  if (!customer) return {};
  const plain = plainAddressOf(set, customerId, addressId);
  // A given addressId selects among the plain texts, so the structured book is left out. Without
  // one, a structured address has precedence over the default plain text.
  const receiver = addressId ? undefined : receiverOf(set, customerId);
  // A structured address keeps its name and mobile even when they are empty, since ?? replaces
  // only null and undefined. For a plain one, || lets an empty text give way to the customer's own
  // name and phone. A plain address goes out whole in receiverNeedSplitAddr, because it has no
  // separate province, city and area.
  return {
    receiverName: receiver?.name ?? (plain?.name || customer.name),
    receiverMobile: receiver?.mobile ?? (plain?.mobile || customer.phone),
    ...(receiver
      ? {
          receiverProvince: receiver.province,
          receiverCity: receiver.city,
          receiverArea: receiver.area,
          receiverAddress: receiver.detail,
        }
      : { receiverNeedSplitAddr: plain?.addr ?? '' }),
  };
}

const addressesOfOrder = (order: Partial<Record<keyof WaybillOrder, unknown>>) => {
  const addressOf = (side: 'sender' | 'receiver') => {
    // The key is built from the side and the field, so 'sender' with 'Name' reads senderName. A
    // missing field becomes an empty text.
    const read = (field: string) => String(order[`${side}${field}` as keyof WaybillOrder] ?? '');
    return {
      type: AddressKind[side],
      name: read('Name'),
      mobile: read('Mobile'),
      phone: read('Phone'),
      province: read('Province'),
      city: read('City'),
      area: read('Area'),
      detail: read('Address'),
      contactId: side === 'receiver' ? read('Id') : '',
    };
  };
  // Only the receiver gets a contactId, read from receiverId. The lastInfo answer later finds a
  // customer's earlier waybill by it.
  return { sendItem: addressOf('sender'), receiveItem: addressOf('receiver') };
};

/**
 * The phone of the waybill is the receiver's mobile, and a missing payType counts as 0. The whole
 * order is also kept as JSON in request, including fields that have no place of their own here.
 */
const orderOf = (order: Partial<WaybillOrder>) => ({
  providerId: String(order.providerId),
  payType: Number(order.payType ?? 0),
  phone: order.receiverMobile ?? '',
  pickStartTime: order.pickStartTime,
  pickEndTime: order.pickEndTime,
  ...addressesOfOrder(order),
  request: JSON.stringify(order),
});

/**
 * The providers answer leaves out companies without a customerType and those whose delflag is not
 * '0'. A request with customerType '1' narrows the list to companies of type 1, while other values
 * do not narrow it further.
 */
export const logisticsAnswers = [
  ...addressAnswers,
  ...parcelAnswers,

  answer(logisticsOps.providers, ({ customerType }, { set }) => ({
    data: {
      rows: set
        .table(logisticsCompanies)
        .all()
        .filter((company) => company.customerType !== undefined && company.delflag === '0')
        .filter((company) => customerType !== '1' || company.customerType === 1)
        .map(({ id, name, customerType: type = 0 }) => ({
          providerId: id,
          name,
          logo: '',
          customerType: type,
        })),
    },
  })),
  answer(logisticsOps.merchantParams, (_, { set }) => ({
    data: { consigneePay: set.param('logis_consignee_pay') === '1' },
  })),
  answer(logisticsOps.lastInfo, ({ receiverId, id }, { set }) => {
    // An id means that an address was picked, so earlier waybills are not consulted. The test of
    // receiverId keeps a request without one from matching a waybill that has no receiveItem,
    // where both sides would be undefined.
    const last = id
      ? undefined
      : logisticsBills(set).find(({ receiveItem }) => receiverId && receiveItem?.contactId === receiverId);
    // The receiver comes wholly from the earlier waybill or wholly from the customer; the two are
    // not mixed field by field. The payType follows the earlier waybill and is 0 without one.
    const to = last?.receiveItem;
    return {
      data: {
        ...senderInfo(set),
        ...(to
          ? {
              receiverName: to.name,
              receiverMobile: to.mobile,
              receiverProvince: to.province,
              receiverCity: to.city,
              receiverArea: to.area,
              receiverAddress: to.detail,
            }
          : receiverInfo(set, String(receiverId), id && String(id))),
        payType: last?.payType ?? 0,
      },
    };
  }),
  answer(logisticsOps.lastReceiver, ({ receiverId, billId }, { set }) => {
    // An unknown bill and a bill without an address both leave addr undefined, and the customer's
    // address is used.
    const { addr } = bookOf(set).find(String(billId))?.extra ?? {};
    const { receiverName, receiverMobile, ...address } = receiverInfo(set, String(receiverId));
    // The bill's own address is one text, so it replaces all the address fields of the customer,
    // while name and mobile still come from the customer.
    const ofBill = addr ? { receiverNeedSplitAddr: String(addr) } : address;
    return { data: { ...senderInfo(set), receiverName, receiverMobile, ...ofBill } };
  }),
  answer(logisticsOps.batchInfo, ({ jsonParam }, { set }) => ({
    data: {
      ...senderInfo(set),
      bills: sentBillsOf(set, jsonParam.bizOrderIds).map((bill) => expressItem(set, bill)),
    },
  })),

  answer(logisticsOps.order, ({ jsonParam }, call) => {
    // The right is checked before the bills are looked up or changed, as in the other changing
    // requests below.
    requireRight(call);
    const bills = sentBillsOf(call.set, jsonParam.bizOrderId);
    const known = waybillOf(call.set, bills[0]!.id);
    // Sending the number that the bill already carries returns the existing waybill and does not
    // order again. An empty or different number goes on to a new order.
    if (jsonParam.logisBillCode && known?.number === jsonParam.logisBillCode)
      return { data: { logisBillCode: known.number, bizOrderId: known.id } };
    return orderWaybill(call, bills, orderOf(jsonParam));
  }),
  answer(logisticsOps.batchOrder, ({ jsonParam }, call) => {
    requireRight(call);
    // The bills of the batch go into a single call, so they share one order. Existing waybills are
    // not compared here as they are for a single order.
    return orderWaybill(call, sentBillsOf(call.set, jsonParam.bizOrderIds), orderOf(jsonParam));
  }),
  answer(logisticsOps.track, ({ number }, { set }) => ({ data: { rows: trackOf(set, number) } })),
  answer(logisticsOps.list, (params, call) =>
    listOf(logisticsBills(call.set), params, {
      search: { searchKey: ['logisBillCode', 'billNos', 'customerName'] },
      sums: ['agencySum'],
      hidden: hiddenFields(call, { agencySum: saleKind.amounts }),
    }),
  ),
  answer(logisticsOps.ofBill, ({ billId }, { set }) => {
    const waybill = waybillOf(set, String(billId));
    // A bill without a waybill gets an answer without data, not a refusal.
    return waybill ? { data: logisticsBill(set, waybill) } : {};
  }),
  answer(logisticsOps.cancel, ({ billId }, call) => {
    requireRight(call);
    removeWaybill(call, formerBillsOf(call.set, billId));
    return {};
  }),

  answer(saleDeliveryOps.companyOfWaybill, ({ logisNo }, { set }) => {
    const company = companyOfNumber(set, logisNo);
    return company ? { data: { id: company.id, name: company.name } } : {};
  }),
  answer(saleDeliveryOps.subscribeWaybill, ({ billId, number, providerId, mobile = '' }, call) => {
    requireRight(call);
    // The number is given by the request and not obtained by an order, hence isOrdered false and
    // payType 0.
    const { id } = addWaybill(call, sentBillsOf(call.set, billId), {
      number,
      providerId: String(providerId),
      isOrdered: false,
      payType: 0,
      phone: mobile,
    });
    return { data: { bizOrderId: id } };
  }),
  answer(saleDeliveryOps.setWaybill, ({ pk, jsonparam }, call) => {
    requireRight(call);
    const number = jsonparam['logis.billno'];
    const bills = sentBillsOf(call.set, pk);
    // An empty number means that the waybill is taken off the bills. A filled one is added with an
    // empty provider and phone, since this request is read for the number alone.
    if (!number) removeWaybill(call, bills);
    else addWaybill(call, bills, { number, providerId: '', isOrdered: false, payType: 0, phone: '' });
    return {};
  }),
  answer(saleDeliveryOps.cancelWaybill, ({ pk }, call) => {
    requireRight(call);
    removeWaybill(call, formerBillsOf(call.set, pk));
    return {};
  }),
];
