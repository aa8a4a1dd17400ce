/*
 * Lists the bills with an open amount that a payment can be set against. The book supplies the
 * open bills, each becomes a row with names and paid sums, and the shared list helper filters,
 * orders and totals them. The client's switches then decide which parts are returned.
 */
import { billPaymentOps, type VerifiableBill } from '@client/contract/billPayments';
import { billNames, flagOf, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { paidOnBills } from '../../book/money';
import { belongsTo, verifiableBills } from '../../book/verifiableBills';
import { answer } from '../../core/answer';
import { listOf } from '../../core/selectRows';

export const verificationAnswers = [
  answer(billPaymentOps.verifiableBills, (params, { set }) => {
    const book = bookOf(set);
    const paidOn = paidOnBills(book);
    // Values in jsonparam win over those of the same name beside it.
    const { selfid = '', isCollection } = { ...params, ...params.jsonparam };
    // For a collection, the bill itself is merely left out of the general list; otherwise selfid
    // is handed to verifiableBills.
    const open = isCollection
      ? verifiableBills(book).filter(({ bill }) => bill.id !== String(selfid))
      : verifiableBills(book, String(selfid));
    const rows = open.map(({ bill, openAmount }): VerifiableBill => {
      const names = billNames(set, bill);
      return {
        id: bill.id,
        billno: bill.billno,
        type: bill.kind.type,
        typename: set.say(bill.kind.name),
        prodate: bill.prodate,
        optime: bill.createdAt,
        dwid: bill.partnerId,
        dwname: names.partner,
        shopname: names.shop,
        seller: names.staff,
        ...(bill.lines.length > 0 && { totalnum: bill.totalNum }),
        totalmoney: bill.total,
        paysum: paidOn(bill),
        balance: openAmount,
        balancetype: flagOf(Number(openAmount) > 0),
      };
    });
    const { count, ...list } = listOf(rows, params, {
      filters: { dwid: (row, dwid) => belongsTo(set, row.dwid!, dwid) },
      ignores: ['selfid', 'isCollection'],
      sums: ['totalnum', 'totalmoney', 'balance'],
      order: newestFirst,
    });
    // With search_list '0' and search_count '1' the reply keeps the sums and the count but has an
    // empty dataList.
    return {
      ...list,
      ...(params.search_list === '0' && { dataList: [] }),
      ...(params.search_count === '1' && { count }),
    };
  }),
];
