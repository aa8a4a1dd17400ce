/*
 * Answers three statistics: the income of each bill, the list of payments by code, and one such
 * payment. The income list joins three sources by bill: cost and profit from the sales lines, what
 * was paid, and what is still unpaid. The other two answers share `paymentByCode`, so the list and
 * the single view show the same figures. Money fields are hidden by the rights of the user in all
 * three.
 */
import { PayState } from '@client/contract/bills';
import { type AggregatePayment, type OrderIncome, statisticsOps } from '@client/contract/statistics';
import type { Bill } from '../../book/Bill';
import { billNames, flagOf, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { paidOnBills } from '../../book/money';
import { isReportedFor, shopFilter } from '../../book/shopFilter';
import { salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { amount } from '../../core/numbers';
import { hiddenFields } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { owedBills, unpaidOn } from './unpaidBills';

/**
 * One search text is compared with both the bill number and the partner's name, under the names
 * that `headOf` gives them.
 */
const search = { billNoOrClientName: ['billno', 'dwname'] } as const;

/** The fields of a bill that the lists show and filter by. */
const headOf = (set: AccountSet, bill: Bill) => ({
  id: bill.id,
  billno: bill.billno,
  prodate: bill.prodate,
  dwname: billNames(set, bill).partner,
  shopname: billNames(set, bill).shop,
  ...{ shopid: bill.shopId, dwid: bill.partnerId, deliver: bill.staffId },
});

/**
 * Only the part paid by code counts: a bill paid with 30 in cash and 70 by code has the amount 70.
 */
const paymentByCode = (set: AccountSet, bill: Bill): AggregatePayment => ({
  ...headOf(set, bill),
  bizOrderId: bill.id,
  bizType: String(bill.kind.type),
  refundFlag: flagOf(bill.marks.codePayment === PayState.refunded),
  optime: bill.createdAt,
  amount: sumRows(bill.payments, 'amount', { way: 'aggregate_pay' }),
});

export const billIncomeAnswers = [
  answer(statisticsOps.incomeByOrder, (params, call) => {
    const { set } = call;
    const book = bookOf(set);
    // Summed once for all bills and then looked up by id. A bill without sales lines has no entry,
    // so its cost and profit fall back to '0' below.
    const lines = sumGroups(salesLines(book), { by: ({ bill }) => bill.id, sum: ['cost', 'profit'] });
    const paidOn = paidOnBills(book);
    const unpaid = unpaidOn(book);
    // Only bills of `saleKind` show their total. Other kinds get '0', so they add nothing to the
    // sum of totals, though their payments and debts do count.
    const rows = owedBills(book)
      .filter(isReportedFor(call))
      // A payment for earlier bills counts as received on those, and has no figures of its own.
      .filter(
        (bill) => bill.lines.length || bill.charges.length || Number(paidOn(bill)) || Number(unpaid([bill])),
      )
      .map(
        (bill): OrderIncome => ({
          ...headOf(set, bill),
          type: bill.kind.type,
          total: bill.kind === saleKind ? bill.total : '0',
          received: paidOn(bill),
          debt: unpaid([bill]),
          cost: amount(lines.get(bill.id)?.cost ?? '0'),
          profit: amount(lines.get(bill.id)?.profit ?? '0'),
        }),
      );
    // Two separate rights apply: a user may see totals and debts but no cost or profit, or the
    // other way round.
    return pageOf(rows, params, {
      search,
      sums: ['total', 'received', 'debt', 'cost', 'profit'],
      hidden: hiddenFields(call, {
        ...{ total: 'salesshowmoney', received: 'salesshowmoney', debt: 'salesshowmoney' },
        ...{ cost: 'purprice', profit: 'purprice' },
      }),
      order: newestFirst,
    });
  }),

  answer(statisticsOps.aggregatePayments, (params, call) => {
    const isSeen = shopFilter(call);
    // Orders are listed beside sales because they can be paid by code too. Bills without a
    // `codePayment` mark are left out.
    const rows = bookOf(call.set)
      .validBills(saleKind, saleOrderKind)
      .filter(({ shopId, marks }) => isSeen(shopId) && marks.codePayment)
      .map((bill) => paymentByCode(call.set, bill));
    return pageOf(rows, params, {
      search,
      sums: ['amount'],
      hidden: hiddenFields(call, { amount: 'salesshowmoney' }),
      order: newestFirst,
    });
  }),
  answer(statisticsOps.aggregatePayment, ({ jsonParam }, call) => {
    const bill = bookOf(call.set).getValid(jsonParam.bizOrderId, saleKind, saleOrderKind);
    // This answer does not pass through `pageOf`, so the amount has to be removed by
    // `withoutHidden`.
    const hidden = hiddenFields(call, { amount: 'salesshowmoney' });
    return { data: withoutHidden(paymentByCode(call.set, bill), hidden) };
  }),
];
