import type {
  ExpressItem,
  LogisticsAddressItem,
  LogisticsBill,
  TrackEntry,
} from '@client/contract/logistics';
import dayjs from 'dayjs';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { authorOf } from '../../book/journal';
import { otherStockOutKind } from '../../book/kinds/otherStockOut';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { transferOutKind } from '../../book/kinds/transferOut';
import { paymentsOnBills } from '../../book/money';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { sumRows } from '../../core/sums';
import { dayText, timeText } from '../../core/times';
import type { Wording } from '../../core/wording';
import { logisticsCompanies } from '../../seed/logistics';

export interface Waybill {
  id: string;
  billIds: string[];
  number: string;
  /** Empty if no company is known for the number. */
  providerId: string;
  isOrdered: boolean;
  time: number;
  payType: number;
  phone: string;
  pickStartTime?: string;
  pickEndTime?: string;
  sendItem?: LogisticsAddressItem;
  receiveItem?: LogisticsAddressItem;
  /** The request that ordered it, by which a repeated one is recognised. */
  request?: string;
}

export const waybillNoOf = ({ marks, extra }: Bill) => marks.waybill ?? String(extra['logis_billno'] ?? '');

export const companyOn = ({ marks, extra }: Bill) => {
  const company = String(extra['logis_dwid'] || marks.waybillCompany || '');
  return company === '0' ? '' : company;
};

/** The waybills that were ordered or registered, but not those that a bill's form was saved with. */
const waybills = defineTable<Waybill>('waybills', () => []);

/** The kinds of bills that goods are sent with. */
const sendingKinds = [saleKind, saleDeliveryKind, transferOutKind, purchaseKind, otherStockOutKind];

const idsIn = (ids: unknown) => String(ids).split(',');

/** The bills that parcels are sent for. Their ids are joined by ",". */
export const sentBillsOf = (set: AccountSet, ids: unknown): Bill[] =>
  idsIn(ids).map((id) => bookOf(set).getValid(id, ...sendingKinds));

/** The same for a parcel that is not to be sent any more. Some of its bills may have been voided. */
export const formerBillsOf = (set: AccountSet, ids: unknown): Bill[] =>
  idsIn(ids).map((id) => bookOf(set).get(id, ...sendingKinds));

export const companyOfNumber = (set: AccountSet, number: string) =>
  set
    .table(logisticsCompanies)
    .all()
    .find(({ waybillPrefix }) => waybillPrefix && number.toUpperCase().startsWith(waybillPrefix));

/** The waybill of a bill, or only its logistics company. Bills that are sent together are joined by ",". */
export function waybillOf(set: AccountSet, billIds: string): Waybill | undefined {
  const bill = bookOf(set).get(billIds.split(',')[0]);
  const [number, providerId] = [waybillNoOf(bill), companyOn(bill)];
  if (!number && !providerId) return undefined;
  const registered = set.table(waybills).all();
  return (
    registered.findLast((waybill) => waybill.number === number && waybill.billIds.includes(bill.id)) ?? {
      id: `bill-${bill.id}`,
      billIds: [bill.id],
      number,
      providerId,
      isOrdered: false,
      time: dayjs(bill.createdAt).valueOf(),
      payType: 0,
      phone: '',
    }
  );
}

function mark(call: Call, bills: readonly Bill[], waybill: string, waybillCompany: string) {
  const author = authorOf(call);
  for (const { id } of bills) bookOf(call.set).mark(id, { waybill, waybillCompany }, author);
}

/** Removes the number from these bills, and cancels the order of a parcel that is left without bills. */
export function removeWaybill(call: Call, bills: readonly Bill[]): void {
  const table = call.set.table(waybills);
  const removed = new Set(bills.map(({ id }) => id));
  for (const { id, billIds } of table.all()) {
    const others = billIds.filter((billId) => !removed.has(billId));
    if (!others.length) table.remove(id);
    else if (others.length < billIds.length) table.change(id, { billIds: others });
  }
  mark(call, bills, '', '');
}

type NewWaybill = Omit<Waybill, 'id' | 'billIds' | 'time'>;

/** Registers a number for bills, in place of the one that they had. */
export function addWaybill(call: Call, bills: readonly Bill[], waybill: NewWaybill): Waybill {
  removeWaybill(call, bills);
  mark(call, bills, waybill.number, waybill.providerId);
  return call.set.table(waybills).add({ ...waybill, billIds: bills.map(({ id }) => id), time: Date.now() });
}

/** Orders a waybill from a company that takes orders. A repeated request gets the waybill of the first one. */
export function orderWaybill(
  call: Call,
  bills: readonly Bill[],
  order: Omit<NewWaybill, 'number' | 'isOrdered'>,
) {
  const { set } = call;
  const company = set.table(logisticsCompanies).get(order.providerId);
  if (company.customerType === undefined)
    throw new Refusal(['该物流公司不支持在线下单', 'This company takes no orders here.']);
  const known = bills.map(({ id }) => waybillOf(set, id)).find((waybill) => waybill?.isOrdered);
  if (known && known.request !== order.request)
    throw new Refusal(['该单已下单，请先取消', 'A waybill is ordered already. Cancel it first.']);
  const number = `${company.waybillPrefix}${Date.now().toString().slice(-10)}`;
  const waybill = known ?? addWaybill(call, bills, { ...order, number, isOrdered: true });
  return { data: { logisBillCode: waybill.number, bizOrderId: waybill.id } };
}

export function logisticsBill(set: AccountSet, waybill: Waybill, id = waybill.billIds[0]!): LogisticsBill {
  const bills = waybill.billIds.map((billId) => bookOf(set).get(billId));
  const { payType, pickStartTime, pickEndTime, sendItem, receiveItem } = waybill;
  const paymentsOn = bookOf(set).cached(paymentsOnBills);
  return {
    id,
    billType: bookOf(set).get(id).kind.type,
    billIds: waybill.billIds.join(','),
    billNos: bills.map(({ billno }) => billno).join(','),
    logisBillCode: waybill.number,
    providerId: waybill.providerId,
    providerName: nameOf(set, logisticsCompanies, waybill.providerId),
    ordered: waybill.isOrdered ? 1 : 0,
    prodate: dayText(waybill.time),
    optime: timeText(waybill.time),
    payType,
    customerId: bills[0]!.partnerId,
    customerName: [...new Set(bills.map((bill) => billNames(set, bill).partner))].join(','),
    agencySum: sumRows(paymentsOn(bookOf(set).get(id)), 'amount', { way: 'finpay_agency' }),
    checkPhoneNo: waybill.phone,
    pickStartTime,
    pickEndTime,
    sendItem,
    receiveItem,
  };
}

export function expressItem(set: AccountSet, bill: Bill): ExpressItem {
  const names = billNames(set, bill);
  return {
    id: bill.id,
    billNo: bill.billno,
    customerName: names.partner,
    num: bill.totalNum,
    shopName: names.shop,
    deliverName: names.staff,
    prodate: bill.prodate,
    remark: bill.remark,
  };
}

/** The bills whose goods a logistics company carries, latest first. */
export const logisticsBills = (set: AccountSet): LogisticsBill[] =>
  bookOf(set)
    .validBills(...sendingKinds)
    .flatMap((bill) => {
      const waybill = waybillOf(set, bill.id);
      if (!waybill) return [];
      const own = {
        billNos: bill.billno,
        customerId: bill.partnerId,
        customerName: billNames(set, bill).partner,
      };
      return [{ time: waybill.time, row: { ...logisticsBill(set, waybill, bill.id), ...own } }];
    })
    .sort((a, b) => b.time - a.time)
    .map(({ row }) => row);

const stages: [afterMinutes: number, station: Wording][] = [
  [0, ['快递已下单，等待揽收', 'Order received, waiting for pickup']],
  [45, ['快件已揽收', 'Parcel picked up']],
  [240, ['快件已到达分拨中心', 'Parcel arrived at the sorting centre']],
  [1200, ['快件正在派送', 'Out for delivery']],
  [1440, ['快件已签收', 'Delivered']],
];

/** How far the parcel has come by now, latest first. */
export function trackOf(set: AccountSet, number: string): TrackEntry[] {
  const bill = bookOf(set)
    .validBills(...sendingKinds)
    .findLast((one) => number && waybillNoOf(one) === number);
  const waybill = bill && waybillOf(set, bill.id);
  if (!waybill) return [];
  const reached = stages.filter(([minutes]) => waybill.time + minutes * 60_000 <= Date.now());
  return reached.reverse().map(([minutes, station]) => ({
    acceptTime: timeText(waybill.time + minutes * 60_000),
    acceptStation: set.say(station),
  }));
}
