/*
 * Works out the figures of the data tab for a period and a shop: goods, business, customers,
 * purchases and collections. A request is first brought into one common scope; totals that the
 * home page also shows are then taken from its own calculation, so that both agree, and the rest
 * is summed from the book's lines, bills and payments. Amounts summed here pass through a check of
 * the user's rights before they are returned. The business figures are calculated twice, for the
 * period and for the one before, to give the changes in percent.
 */
import {
  type BusinessStatistics,
  type CollectionSums,
  type CustomerStatistics,
  type GoodsStatistics,
  type PurchaseStatistics,
  type StatisticsFilter,
  statisticsOps,
} from '@client/contract/statistics';
import dayjs from 'dayjs';
import Decimal from 'decimal.js';
import { bookOf } from '../../book/bookOf';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { isInScope } from '../../book/ledger';
import { paymentsReceived } from '../../book/money';
import { shippedLines, totalProgress } from '../../book/progress';
import { shopFilter } from '../../book/shopFilter';
import { topUpsSpent } from '../../book/topUpsSpent';
import { isGoods, isTaken, purchaseLines } from '../../book/tradeLines';
import { answer, type Call } from '../../core/answer';
import { amount, sumOf } from '../../core/numbers';
import { type AmountRight, hiddenFields } from '../../core/rights';
import { sumRows } from '../../core/sums';
import { dayText } from '../../core/times';
import { withoutHidden } from '../../core/withoutHidden';
import { homeFigures } from '../home/homeFigures';
import { receivedByMethod } from './receivedByMethod';
import { isRepeatSale } from './repeatSales';
import { reportedSales } from './reportedSales';
import { countCustomers, salesAmounts } from './reportRows';
import { askedShops } from './stockPieces';

/**
 * The names of the dates are those that the sales filters and the ledger use, so a scope can be
 * handed to them as it is.
 */
interface Scope {
  prodate1: string;
  prodate2: string;
  shopId?: StatisticsFilter['shopId'];
}

/**
 * Renames the dates of a request. The collections do without this, since their request already
 * uses the names of a scope.
 */
const scopeOf = ({ startDate, endDate, shopId }: StatisticsFilter): Scope => ({
  prodate1: startDate,
  prodate2: endDate,
  shopId,
});

/**
 * The result is partial because a figure may be absent, so callers have to cope with undefined.
 */
const homeOf = (call: Call, { prodate1, prodate2, shopId }: Scope) =>
  homeFigures(call, { prodate1, prodate2, shopIds: askedShops({ shopId }) }) as Partial<
    Record<string, string>
  >;

/** Whether a bill, line or payment is in the period and in a shop that the user may see. */
function isReported(call: Call, { prodate1, prodate2, shopId }: Scope) {
  // Both conditions are prepared once per request and then applied to every entry.
  const isSeen = shopFilter(call, askedShops({ shopId }));
  const isInPeriod = isInScope({ prodate1, prodate2 });
  return (entry: { shopId: string; prodate: string }) => isSeen(entry.shopId) && isInPeriod(entry);
}

/**
 * Removes the figures whose right the user lacks. A hidden figure is absent rather than 0, which
 * changesOf relies on.
 */
const guarded = <Figures extends object>(
  call: Call,
  figures: Figures,
  amounts: Partial<Record<keyof Figures & string, AmountRight>>,
): Partial<Figures> => withoutHidden(figures, hiddenFields(call, amounts));

function goodsFigures(call: Call, scope: Scope): Partial<GoodsStatistics> {
  // Charges are no goods and would distort the pieces returned and the number of styles. A style
  // counts once however many lines it has, and also if it was only returned.
  const sales = reportedSales(call, scope).filter(isGoods);
  const { salesNum, salesMoney, stockNum, stockMoney } = homeOf(call, scope);
  return {
    saleNum: salesNum,
    saleSum: salesMoney,
    backNum: sumRows(sales, 'backNum'),
    styleNum: String(new Set(sales.map(({ styleId }) => styleId)).size),
    invNum: stockNum,
    invValue: stockMoney,
  };
}

function businessFigures(call: Call, scope: Scope): Partial<BusinessStatistics> {
  const book = bookOf(call.set);
  const sales = reportedSales(call, scope);
  // Orders are chosen by their own date, so delivered and open describe the orders placed in the
  // period, not the deliveries made in it.
  const orders = book.validBills(saleOrderKind).filter(isReported(call, scope));
  const { delivered, open } = totalProgress(orders.flatMap(book.cached(shippedLines)));
  const { orderNum, paidMoney, debtMoney } = homeOf(call, scope);
  const figures = {
    realSaleNum: sumRows(sales, 'num'),
    realSaleSum: sumRows(sales, 'total'),
    backNum: sumRows(sales, 'backNum'),
    backSum: sumRows(sales, 'backSum'),
    order: orderNum,
    send: delivered,
    nosend: open,
    actualSum: paidMoney,
    arrears: debtMoney,
    profit: amount(sumRows(sales, 'profit')),
    cost: amount(sumRows(sales, 'cost')),
  };
  // Profit and cost would reveal purchase prices, so they need a different right than the sales
  // amounts.
  return guarded(call, figures, {
    realSaleSum: 'salesshowmoney',
    backSum: 'salesshowmoney',
    profit: 'purprice',
    cost: 'purprice',
  });
}

/** The period of the same length that ends the day before. */
function periodBefore({ prodate1, prodate2, shopId }: Scope): Scope {
  const start = dayjs(prodate1);
  // Both end dates belong to the period, hence the 1. From the 10th to the 16th is 7 days, and the
  // period before runs from the 3rd to the 9th.
  const days = dayjs(prodate2).diff(start, 'day') + 1;
  const dayBefore = (count: number) => dayText(start.subtract(count, 'day').valueOf());
  return { prodate1: dayBefore(days), prodate2: dayBefore(1), shopId };
}

/** The changes of the figures in percent, without those that were 0 before. */
function changesOf(now: Partial<BusinessStatistics>, before: Partial<BusinessStatistics>) {
  const compared = [
    'realSaleNum',
    'realSaleSum',
    'backNum',
    'backSum',
    'order',
    'actualSum',
    'profit',
  ] as const;
  const changes = compared.flatMap((field) => {
    const [value, earlier] = [now[field], before[field]];
    // An earlier value that is 0 or absent cannot be divided by, and a figure hidden from the user
    // has no value now. Either way the field is left out instead of showing a change of 0.
    if (value === undefined || !Number(earlier)) return [];
    // Dividing by the absolute value keeps the sign meaningful when the earlier figure was
    // negative: from -200 to -100 is a rise of 50 percent, not a fall.
    const change = new Decimal(value).minus(earlier!).times(100).dividedBy(new Decimal(earlier!).abs());
    // Rounded to one decimal and written without an exponent, so a third more becomes 33.3.
    return [[field, change.toDecimalPlaces(1).toFixed()]];
  });
  return Object.fromEntries(changes) as Partial<BusinessStatistics>;
}

function collectionSums(call: Call, scope: Scope): Partial<CollectionSums> {
  const book = bookOf(call.set);
  const isAsked = isReported(call, scope);
  const payments = paymentsReceived(book).filter(isAsked);
  // Four methods are renamed for the answer; the others already have the right names and are
  // passed on.
  const { weixinpay, alipay, mobilepay, daishou, ...others } = receivedByMethod(payments);
  // depositMoney is the part of paySum that was paid on sale orders, so adding it to the methods
  // would count it twice. storedValueCost comes from the bills instead of the payments.
  const sums = {
    paySum: sumRows(payments, 'amount'),
    weixinPay: weixinpay,
    aliPay: alipay,
    mobilePay: mobilepay,
    agency: daishou,
    ...others,
    depositMoney: sumRows(payments, 'amount', { type: saleOrderKind.type }),
    storedValueCost: sumOf(book.validBills().filter(isAsked).map(book.cached(topUpsSpent))),
  };
  // Every sum is an amount, so taking the names from the record itself also covers a field added
  // later.
  return guarded(call, sums, salesAmounts(Object.keys(sums)));
}

/** The amounts equal the totals of the reports by customer, which include sales without a customer. */
function customerFigures(call: Call, scope: Scope): Partial<CustomerStatistics> {
  const sales = reportedSales(call, scope);
  // The test for a repeat sale is given the whole book, while the sales it is applied to are those
  // of the scope.
  const repeated = sales.filter(isRepeatSale(bookOf(call.set)));
  const { totalCustomCount, addedCustomCount, debtCustomCount, debtMoney } = homeOf(call, scope);
  // Counts are of customers, not bills: someone who bought twice adds 1 to saleCount, and someone
  // who bought and returned is in both saleCount and backCount. An absent count has to stay
  // undefined, because Number would turn it into NaN.
  const figures = {
    count: totalCustomCount === undefined ? undefined : Number(totalCustomCount),
    newCount: addedCustomCount,
    saleCount: countCustomers(sales.filter(isTaken)),
    saleSum: sumRows(sales, 'total'),
    backCount: countCustomers(sales.filter(({ backNum }) => Number(backNum) > 0)),
    backSum: sumRows(sales, 'backSum'),
    replenishCount: countCustomers(repeated.filter(isTaken)),
    replenishSum: sumRows(repeated, 'total'),
    notPaidCount: debtCustomCount,
    noPaidSum: debtMoney,
  };
  return guarded(call, figures, {
    saleSum: 'salesshowmoney',
    backSum: 'salesshowmoney',
    replenishSum: 'salesshowmoney',
  });
}

function purchaseFigures(call: Call, scope: Scope): Partial<PurchaseStatistics> {
  const book = bookOf(call.set);
  const isAsked = isReported(call, scope);
  const purchases = purchaseLines(book).filter(isAsked);
  // Orders are kept apart from purchases: they supply orderNum and orderSum, while the purchase
  // lines supply the returns.
  const orders = book.validBills(purchaseOrderKind).filter(isAsked);
  const { purinNum, purinMoney } = homeOf(call, scope);
  // The pieces ordered are summed over the order lines, but the amount over the totals of the
  // orders.
  const figures = {
    purchaseNum: purinNum,
    purchaseSum: purinMoney,
    orderNum: sumRows(
      orders.flatMap(({ lines }) => lines),
      'num',
    ),
    orderSum: sumRows(orders, 'total'),
    backNum: sumRows(purchases, 'backNum'),
    backSum: sumRows(purchases, 'backSum'),
  };
  // Only the amounts summed here are listed; the numbers of pieces need no right.
  return guarded(call, figures, { orderSum: 'purprice', backSum: 'purprice' });
}

/** The figures of the data tab. */
export const shopFigureAnswers = [
  answer(statisticsOps.goods, ({ jsonParam }, call) => ({ data: goodsFigures(call, scopeOf(jsonParam)) })),
  answer(statisticsOps.business, ({ jsonParam }, call) => {
    // One scope serves both calculations, so the earlier period covers the same shop and the same
    // rights as the current one.
    const scope = scopeOf(jsonParam);
    const figures = businessFigures(call, scope);
    return { data: { ...figures, changes: changesOf(figures, businessFigures(call, periodBefore(scope))) } };
  }),
  answer(statisticsOps.customers, ({ jsonParam }, call) => ({
    data: customerFigures(call, scopeOf(jsonParam)),
  })),
  answer(statisticsOps.purchases, ({ jsonParam }, call) => ({
    data: purchaseFigures(call, scopeOf(jsonParam)),
  })),
  answer(statisticsOps.collections, ({ jsonParam }, call) => ({ data: collectionSums(call, jsonParam) })),
];
