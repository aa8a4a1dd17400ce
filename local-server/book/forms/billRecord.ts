/*
 * Turns a stored bill into the flat record that a form loads. Goods lines, with their progress
 * from the book, and charges share the same base figures and end up in one details list, goods
 * first. Payments, waybill, names and balances are spread over the stored form items; later keys
 * win, so what the bill itself holds replaces an item of the same name. The two row builders also
 * serve an unsaved bill that is filled from an open order.
 */
import { type BillLineRecord, type BillRecord, CHARGE_LINE, PayState } from '@client/contract/bills';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumRows } from '../../core/sums';
import { tagsOf } from '../../seed/colorTags';
import { accounts } from '../../seed/settlementAccounts';
import { specialGoods } from '../../seed/specialGoods';
import type { Bill, LineInput } from '../Bill';
import { openBalances, settledByOthers } from '../balances';
import { billNames, flagOf, skuNames } from '../billRows';
import { bookOf } from '../bookOf';
import { letOffOn } from '../letOffs';
import { agencyReceiptOf, paidOnBills } from '../money';
import { openOrders } from '../orderDelivery';
import { type Progress, trackedLines } from '../progress';
import { accountFields, amountByCode } from './readSettlement';

type Reader = Pick<Call, 'set' | 'origin'>;

/**
 * The extra fields come first, so that the line's own figures win over an extra of the same name.
 */
const figuresOf = (line: LineInput) => ({
  ...line.extra,
  pk: line.id,
  mat_propdres_styleid: line.styleId,
  mat_propdres_colorid: line.colorId,
  mat_propdres_sizeid: line.sizeId,
  num: line.num,
  price: line.price,
  discount: line.discount,
  realprice: line.realprice,
  total: line.total,
  rem: line.remark,
});

/**
 * The caller decides what is open and delivered: a loaded bill takes both from its tracked
 * progress, an unsaved one from an order passes its whole quantity as open and '0' as delivered.
 * The line id of a source replaces a billid from the extra fields. Without a terminated quantity
 * the comparison is with NaN, which is false, so cancelnum is left out.
 */
export function lineRecord(
  { set, origin }: Reader,
  line: LineInput & Pick<Progress, 'delivered' | 'open'> & Partial<Progress>,
): BillLineRecord {
  const { style, color, size } = skuNames(set, line);
  return {
    ...figuresOf(line),
    ...(line.source && { billid: line.source.lineId }),
    ...(line.uniCodes.length > 0 && { uniCodes: line.uniCodes.join() }),
    flag: '0',
    show_mat_propdres_styleid: style.code,
    mat_propdres_style_name: style.name,
    mat_propdres_style_fileid: style.fileid,
    mat_propdres_style_fileidSigned: firstPictureUrl(origin, style.fileid),
    mat_propdres_style_unit: style.unit,
    show_mat_propdres_colorid: color,
    show_mat_propdres_sizeid: size,
    restNum: line.open,
    restnum: line.open,
    deliverNum: line.delivered,
    ...(Number(line.terminated) > 0 && { cancelnum: line.terminated }),
  };
}

/**
 * The styleId of a charge is a key of the special goods table, not of a style. The flag is what
 * readLines and checkFields tell charges from goods by, so it must stay CHARGE_LINE.
 */
export function chargeRecord(set: AccountSet, line: LineInput): BillLineRecord {
  const { code, name } = set.table(specialGoods).get(line.styleId);
  return {
    ...figuresOf(line),
    flag: CHARGE_LINE,
    show_mat_propdres_styleid: code,
    mat_propdres_style_name: name,
    mat_propdres_style_fileid: '',
    mat_propdres_style_fileidSigned: '',
    mat_propdres_style_unit: '',
    show_mat_propdres_colorid: '',
    show_mat_propdres_sizeid: '',
    restNum: '0',
    restnum: '0',
    deliverNum: '0',
  };
}

/**
 * Each payment becomes a field named after its way. One of 50 with an account gives the way as
 * '50', the account id under the way's account field, and the account's name under the same field
 * with show_ in front. Of two payments with the same way, the later one would win.
 */
export const paymentFields = (set: AccountSet, { payments }: Bill) =>
  Object.fromEntries(
    payments.flatMap(({ way, amount, accountId }) => {
      // Not every way has an account field; one without it adds its amount only.
      const field = accountFields[way];
      const account = field
        ? [
            [field, accountId],
            [`show_${field}`, nameOf(set, accounts, accountId)],
          ]
        : [];
      return [[way, amount], ...account];
    }),
  );

/**
 * A stored mark wins over the amounts. Without one, any amount by code means that payment is still
 * awaited.
 */
const payStateOf = ({ marks, payments }: Bill) =>
  marks.codePayment ?? (amountByCode(payments) === '0' ? PayState.none : PayState.awaited);

/** A company that collects the payment stays on the bill, whoever carries the parcel. */
const waybillFields = ({ marks: { waybill, waybillCompany }, extra }: Bill) =>
  waybill === undefined
    ? {}
    : { logis_billno: waybill, logis_dwid: String(extra['logis_dwid'] || waybillCompany || '0') };

/** The fields that every loaded goods bill has, over the form items that it was saved with. */
export function billRecord(reader: Reader, bill: Bill): BillRecord {
  const { set } = reader;
  const book = bookOf(set);
  const names = billNames(set, bill);
  const lines = trackedLines(book)(bill).map((line) => lineRecord(reader, line));
  // The ids and the bill numbers are both joined from this list, so they match by position. On a
  // save, readVerifications compares the ids and their sum with the stored ones to see whether the
  // choice is unchanged.
  const verifiedIds = bill.verifications.map(({ billId }) => billId);
  const verifiedSum = sumRows(bill.verifications, 'amount');
  return {
    ...bill.extra,
    ...paymentFields(set, bill),
    ...waybillFields(bill),
    ...(Boolean(bill.extra['labelIds']) && { labels: tagsOf(set, bill.extra['labelIds']) }),
    pk: bill.id,
    billno: bill.billno,
    type: bill.kind.type,
    version: String(bill.version),
    invalidflag: bill.state,
    prodate: bill.prodate,
    optime: bill.createdAt,
    opname: names.operator,
    shopid: bill.shopId,
    show_shopid: names.shop,
    remark: bill.remark,
    rem: bill.remark,
    details: [...lines, ...bill.charges.map((line) => chargeRecord(set, line))],
    totalnum: bill.totalNum,
    totalsum: bill.total,
    finpay_paysum: book.cached(paidOnBills)(bill),
    finpay_balance: book.cached(openBalances)(bill),
    settledByOthers: settledByOthers(book, bill),
    letOffByOthers: letOffOn(book, bill),
    ...(bill.kind.billedAs && { unbilledsum: book.cached(openOrders)(bill).total }),
    finpay_paystat: payStateOf(bill),
    agencyReceiptNo: agencyReceiptOf(book, bill)?.billno ?? '',
    paymentNo: bill.marks.codePayment === PayState.paid ? `ZF${bill.id}` : '',
    finpay_verifysum: verifiedSum,
    finpay_verifybillids: verifiedIds.join(),
    finpay_verifybillnos: verifiedIds.map((id) => book.get(id).billno).join(),
    printCount: String(bill.marks.printCount),
    shareFlag: flagOf(bill.marks.isShared),
  };
}
