/*
 * Answers questions about the trade with one partner, computed from the book at each call. Bills
 * or lines are narrowed to the partner and the scope asked for, and then turned into rows. Amount
 * fields that the user may not see are collected by name and handed on as hidden. Sum rows that
 * are built here need the same treatment separately. The two lists of payments share one way of
 * splitting a bill's payments by pay way.
 */
import type { PayWay } from '@client/contract/bills';
import {
  type AccountMovement,
  type CollectionRow,
  customerOps,
  type SaleFlowRow,
  type TakeGoodsDimension,
  type TakenGoodsRow,
} from '@client/contract/customers';
import type { Bill } from '../../book/Bill';
import { billNames, newestFirst, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { amountPaid, paymentsMade } from '../../book/effects';
import { collectionKind } from '../../book/kinds/collection';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { topUpKind } from '../../book/kinds/topUp';
import { isInScope, onAccount, partnerLedger } from '../../book/ledger';
import { newestBillFirst } from '../../book/lineRows';
import { isGoods, isTaken, purchaseCount, salesLines, type TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { deliversSeparately } from '../../core/deliversSeparately';
import { nameOf } from '../../core/names';
import { type AmountRight, seesAmounts } from '../../core/rights';
import { listOf, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { goodsClasses } from '../../seed/dictionaries';
import { styleBuyers } from '../goods/styleFigures';
import { owedLines } from '../sales/owedGoods';

/**
 * Each column sums the bill's payments made in the given ways, and `mobilepay` joins two of them.
 * The whole amount comes from `amountPaid` and is not added up from the columns.
 */
function paidBill(set: AccountSet, bill: Bill) {
  const paid = (...ways: PayWay[]) => sumRows(paymentsMade(bill), 'amount', ({ way }) => ways.includes(way));
  return {
    id: bill.id,
    type: bill.kind.type,
    billno: bill.billno,
    prodate: bill.prodate,
    shopname: billNames(set, bill).shop,
    actualpay: amountPaid(bill),
    weixinpay: paid('finpay_weixinpay'),
    alipay: paid('finpay_alipay'),
    cash: paid('finpay_cash'),
    card: paid('finpay_card'),
    remit: paid('finpay_remit'),
    agency: paid('finpay_agency'),
    mobilepay: paid('finpay_mobilePay', 'aggregate_pay'),
  };
}

/**
 * The result serves both as the group's key and as its visible columns. A dimension other than
 * class or colour means style. Since the key holds names, two colours with the same name fall into
 * one group.
 */
function namesOf(set: AccountSet, dimension: TakeGoodsDimension, line: TradeLine): Partial<TakenGoodsRow> {
  const { style, color } = skuNames(set, line);
  if (dimension === 'class') return { className: nameOf(set, goodsClasses, style.classid) };
  if (dimension === 'color') return { colorName: color };
  return { styleCode: style.code, styleName: style.name, fileid: style.fileid };
}

/**
 * These fields have the same name in both payment lists. The other three are renamed for account
 * movements, which is why there are two lists below.
 */
const PLAIN_WAYS = ['cash', 'card', 'remit', 'agency', 'mobilepay'] as const;
/**
 * Serves only to hide amounts. A new pay column must be added here, or users without the right
 * would still get it.
 */
const COLLECTED = ['actualpay', 'weixinpay', 'alipay', ...PLAIN_WAYS] as const;
/**
 * Serves both to hide and to sum, so a column left out would also be missing from the sum row.
 */
const RECEIVED = ['finpayPaysum', 'finpayWeixinpay', 'finpayAlipay', ...PLAIN_WAYS] as const;
const BALANCES = ['finpayLastbalance', 'finpayLastbalanceglobal'] as const;

/**
 * Returns the fields to hide, which are none if the user has the right. The type parameter keeps
 * the literal field names instead of widening them to string.
 */
const unlessSeen = <Field extends string>(call: Call, right: AmountRight, fields: readonly Field[]) =>
  seesAmounts(call, right) ? [] : fields;

/**
 * Used for a single group and again for all lines together, so the purchase count of the sum row
 * is worked out afresh and not added up from the rows.
 */
const takenSums = (lines: readonly TradeLine[]) => ({
  salenum: sumRows(lines, 'takenNum'),
  saleSum: sumRows(lines, 'takenSum'),
  buytimes: purchaseCount(lines),
});

export const customerTradeAnswers = [
  answer(customerOps.goodsTaken, (params, call) => {
    const { set } = call;
    // The same operation is `goodsStatisticOps.buyers`: asked for a style, it lists that style's buyers.
    if ('styleid' in params.jsonparam) return styleBuyers(call, params);
    // What is left after the partner, the dimension and the sorting is the scope, and it goes to
    // `isInScope` unchanged.
    const { mainDwid, dimension, sortField, sortfieldOrder, ...scope } = params.jsonparam;
    const lines = salesLines(bookOf(set))
      .filter((line) => line.partnerId === mainDwid && isTaken(line))
      .filter(isInScope(scope));
    // The JSON text gives equal names an equal key, which separate objects would not be. Nothing
    // is summed here, because `takenSums` works on each group's lines.
    const groups = sumGroups(lines, {
      by: (line) => JSON.stringify(namesOf(set, dimension, line)),
      sum: [],
    });
    const rows = [...groups.values()].map(({ rows }) => ({
      ...namesOf(set, dimension, rows[0]),
      ...takenSums(rows),
    }));
    // The list hides this field in its rows, but the sum row is made by hand below and must have
    // it removed as well.
    const hidden = unlessSeen(call, 'salesshowmoney', ['saleSum']);
    const list = listOf(rows, { pagesize: 0, sortField, sortfieldOrder }, { hidden });
    return { ...list, sumrow: withoutHidden(takenSums(lines), hidden) };
  }),

  answer(customerOps.collections, ({ dwid }, call) => {
    const { set } = call;
    // Rows with nothing paid are dropped. A negative amount stays, since only zero counts as false
    // here.
    const rows: CollectionRow[] = partnerLedger(bookOf(set), { partnerId: dwid })
      .rows.filter(({ paid }) => Number(paid))
      .map(({ bill }) => paidBill(set, bill))
      .reverse();
    return pageOf(
      rows,
      { pageSize: 0 },
      { sums: ['actualpay'], hidden: unlessSeen(call, 'salesshowmoney', COLLECTED) },
    );
  }),

  answer(customerOps.accountMovements, (params, call) => {
    const { set } = call;
    const book = bookOf(set);
    const { dwid: partnerId, shopid } = params;
    // One balance is for the shop asked for and the other for all shops. The dates asked for are
    // not passed on, so the period does not change either of them, and every row carries the same
    // two figures.
    const balances = {
      finpayLastbalance: partnerLedger(book, { partnerId, shopid }).closing,
      finpayLastbalanceglobal: partnerLedger(book, { partnerId }).closing,
    };
    const isAsked = isInScope(params);
    // An order is listed only for money paid on it: one with a deposit stays, one with "0" paid is
    // dropped. The other three kinds stay even if nothing was paid.
    const rows = book
      .validBills(saleKind, collectionKind, saleOrderKind, topUpKind)
      .filter((bill) => bill.partnerId === partnerId && isAsked(onAccount(book, bill)))
      // The goods of an order are not charged.
      .filter((bill) => bill.kind !== saleOrderKind || amountPaid(bill) !== '0')
      .map((bill): AccountMovement => {
        // Three fields get the names that this answer uses, and the rest pass through unchanged.
        const {
          actualpay: finpayPaysum,
          weixinpay: finpayWeixinpay,
          alipay: finpayAlipay,
          ...row
        } = paidBill(set, bill);
        return { ...row, ...balances, totalmoney: bill.total, finpayPaysum, finpayWeixinpay, finpayAlipay };
      });
    // The two rights work independently, so a user may see balances without payments or payments
    // without balances.
    const hidden = [
      ...unlessSeen(call, 'salesshowmoney', ['totalmoney', ...RECEIVED] as const),
      ...unlessSeen(call, 'show_customer_balance', BALANCES),
    ];
    // The balances are not among the sums, because each row repeats them: three rows with 500
    // would give 1500. They are put into the sum row as they are.
    const list = listOf(
      rows,
      { ...pagingOf(params), search_sum: 1 },
      { sums: RECEIVED, hidden, order: newestFirst },
    );
    // A period without movements has a balance, too.
    return { ...list, sumrow: withoutHidden({ ...list.sumrow, ...balances }, hidden) };
  }),

  answer(customerOps.saleFlow, (params, call) => {
    const { set } = call;
    // Gives one row for each style on a bill, so lines for several colours or sizes of the style
    // are added together.
    const groups = sumGroups(salesLines(bookOf(set)).filter(isGoods), {
      where: (line) => line.partnerId === params.dwid && isInScope(params)(line),
      by: ({ bill, styleId }) => `${bill.id}_${styleId}`,
      sum: ['num', 'total'],
    });
    const rows = [...groups].map(([id, { num, total, rows }]): SaleFlowRow => {
      // A group exists only if a line fell into it, so the first one is there. The bill and the
      // style are the same for the whole group, as they form its key.
      const [{ bill, styleId: styleid }] = rows;
      const stylename = skuNames(set, rows[0]).style.name;
      return {
        id,
        mainid: bill.id,
        billno: bill.billno,
        prodate: bill.prodate,
        styleid,
        stylename,
        num,
        total,
      };
    });
    return listOf(rows, pagingOf(params), {
      hidden: unlessSeen(call, 'salesshowmoney', ['total']),
      order: newestBillFirst,
    });
  }),

  answer(customerOps.owedGoods, ({ jsonParam: { dwId, shopId, startDate, endDate } }, call) => {
    // With separate deliveries the goods still owed are those of sales bills, otherwise those of
    // sales orders.
    const kind = deliversSeparately(call.set) ? saleKind : saleOrderKind;
    const isAsked = isInScope({ shopid: shopId, prodate1: startDate, prodate2: endDate });
    // These lines spell their fields differently, so shop and date are passed under the names that
    // the scope test reads. A line without a date is tested with an empty string.
    const lines = owedLines(call, kind).filter(
      (line) => line.dwId === dwId && isAsked({ shopId: line.shopId, prodate: line.proDate ?? '' }),
    );
    return { data: { restNum: sumRows(lines, 'restNum') } };
  }),
];
