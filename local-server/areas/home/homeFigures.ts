/*
 * Computes the figures of the home page from the book and the master data. One set of filters, by
 * shop and by day, is built first and shared by the sums, so that figures for the same question
 * agree. Some figures cover the asked days and others the present state. All are computed for
 * everyone, and those the user may not see are taken out at the end.
 */
import { BillState } from '@client/contract/bills';
import type { HomePageData, homeOps } from '@client/contract/home';
import type { ParamsOf } from '@client/contract/operation';
import { PartnerKind } from '@client/contract/values';
import { partnerBalances } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import type { Origin } from '../../book/entries';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { paymentsReceived } from '../../book/money';
import { linesInTransit, linesToDeliver, linesToReceive } from '../../book/openLines';
import { shopFilter, stockShopFilter } from '../../book/shopFilter';
import { valuedStock } from '../../book/stock';
import { purchaseLines, salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { amount, negated, sumOf } from '../../core/numbers';
import { hiddenFields } from '../../core/rights';
import { sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';

type Question = ParamsOf<typeof homeOps.figures>['jsonParam'];

/** The customers of these shops, with those that belong to no shop. Disabled ones are among them: they may have debts. */
export function customersOf(set: AccountSet, isAskedShop: (shopId: string) => boolean) {
  return set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === PartnerKind.customer)
    .filter(({ invid }) => invid === '0' || isAskedShop(invid));
}

/** The debts of the customers in these shops, as negative amounts. Elsewhere the same customers may have credit. */
export function customerDebts(set: AccountSet, isAskedShop: (shopId: string) => boolean): string[] {
  // Only what happened in the asked shops enters the balance.
  const balanceOf = partnerBalances(bookOf(set), ({ shopId }) => isAskedShop(shopId));
  // Starts from the customers of all shops, since one that belongs to another shop may still owe
  // money here. Credit and zero balances are dropped.
  return customersOf(set, () => true)
    .map(({ id }) => balanceOf(id))
    .filter((balance) => Number(balance) < 0);
}

export function homeFigures(call: Call, { prodate1, prodate2, shopIds }: Question): HomePageData {
  const { set } = call;
  const book = bookOf(set);
  const isAskedShop = shopFilter(call, shopIds);
  const inShops = ({ shopId }: { shopId: string }) => isAskedShop(shopId);
  // Only the day, the first ten characters, is compared, as text. Both ends are included, and a
  // time late on the last day still counts.
  const inDays = (time: string) => time.slice(0, 10) >= prodate1 && time.slice(0, 10) <= prodate2;
  const isAsked = ({ shopId, prodate }: Origin) => isAskedShop(shopId) && inDays(prodate);

  const sales = salesLines(book).filter(isAsked);
  const purchases = purchaseLines(book).filter(isAsked);
  // Held sales count whatever their day, as they are still waiting to be completed.
  const pending = book.bills(saleKind).filter((bill) => bill.state === BillState.pending && inShops(bill));
  // Stock has a filter of its own, apart from the one for bills.
  const holdsStock = stockShopFilter(call, shopIds);
  const stock = valuedStock(book, ({ shopId }) => holdsStock(shopId));
  // Disabled customers are left out of the counts, while the debts below still include theirs.
  const customers = customersOf(set, isAskedShop).filter(({ delflag }) => delflag === '0');
  // Balances of -30 and -20 give a debt of 50 from 2 customers: the amounts are negative here and
  // change sign in the figures.
  const debts = customerDebts(set, isAskedShop);
  // Disabled styles are left out. A style without a market date counts as added on the day of its
  // `optime`.
  const goods = set
    .table(styles)
    .all()
    .filter(({ delflag }) => delflag === '0');

  // Sales, payments, orders and purchases are limited to the asked days. Quantities still to
  // deliver, to receive or in transit use the shop filter alone, because an older bill can still
  // be open.
  const figures = {
    salesNum: sumRows(sales, 'num'),
    salesMoney: sumRows(sales, 'total'),
    paidMoney: sumRows(paymentsReceived(book), 'amount', isAsked),
    salesBillPendingCount: pending.length,
    orderNum: sumRows(book.lines(saleOrderKind), 'num', isAsked),
    unDeliverNum: sumRows(linesToDeliver(book), 'open', inShops),
    purinNum: sumRows(purchases, 'num'),
    purinMoney: amount(sumRows(purchases, 'total')),
    stockNum: sumRows(stock, 'num'),
    stockMoney: sumRows(stock, 'cost'),
    unPuredNum: sumRows(linesToReceive(book), 'open', inShops),
    onRoadNum: sumRows(linesInTransit(book), 'open', inShops),
    debtMoney: negated(sumOf(debts)),
    debtCustomCount: debts.length,
    addedCustomCount: customers.filter(({ createoptime }) => inDays(createoptime)).length,
    totalCustomCount: customers.length,
    addedGoodsCount: goods.filter(({ marketdate, optime }) => inDays(marketdate || optime)).length,
    totalGoodsCount: goods.length,
  };
  // Maps a figure to the right that reveals it. A new figure with amounts needs an entry here, or
  // it is shown to everyone.
  const hidden = hiddenFields(call, {
    salesMoney: 'salesshowmoney',
    paidMoney: 'salesshowmoney',
    purinMoney: 'purprice',
    stockMoney: 'purprice',
    debtMoney: 'show_customer_balance',
  });
  return withoutHidden(figures, hidden);
}
