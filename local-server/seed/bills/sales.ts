/*
 * Makes sample sales, sale orders and the bills that follow them. visit draws a customer, a seller
 * and goods in stock; the posting functions add payments, settled debts or a deposit to that.
 * Follow-up functions take an earlier bill and refer to it by its id. The random choices come from
 * the shared trade.dice, and every start is meant to give the same bills, so an added or moved
 * draw can change the bills after it.
 */
import type { Bill, LineInput } from '../../book/Bill';
import { openAmounts } from '../../book/balances';
import { agencyReceiptKind } from '../../book/kinds/agencyReceipt';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { pricedLine, withNum } from '../../book/lines';
import { finish, followingLine } from '../../book/progress';
import { minus } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import type { Wording } from '../../core/wording';
import type { Style } from '../goods';
import { logisticsCompanies } from '../logistics';
import { staff } from '../organisation';
import type { Partner } from '../partners';
import { mistakenLines, printTicket } from './histories';
import { type SampleTrade, skusOf } from './SampleTrade';

const SELLERS = ['103', '104', '109'];
/**
 * The pricetype of customers who take one piece per SKU in visit.
 */
const RETAIL = '1';

const remarks: Wording[] = [
  ['加急', 'Urgent'],
  ['周五发货', 'Ship on Friday'],
  ['发顺丰', 'Send by express'],
  ['样衣不拍照', 'No photos of the samples'],
];

/**
 * Price types 1, 3 and 4 have a price of their own; any other value gets stdprice2.
 */
const priceOf = (style: Style, { pricetype }: Partner) =>
  ({ 1: style.stdprice1, 3: style.stdprice3, 4: style.stdprice4 })[pricetype] ?? style.stdprice2;

/** A customer at a seller's counter, with a choice of goods that the shop has in stock. */
function visit(trade: SampleTrade) {
  const { dice, set } = trade;
  const customer = trade.customer();
  const seller = set.table(staff).get(dice.pick(SELLERS));
  // The seller decides the shop, and the stock is then checked for that shop alone. If it has none
  // of the drawn styles, the visit ends with no lines.
  const shopId = seller.depid;
  const lines = dice.pickSome(trade.stylesOnSale, dice.int(1, 5)).flatMap((style) => {
    const available = skusOf(style).filter((sku) => trade.inStock(shopId, sku) > 0);
    return dice.pickSome(available, dice.int(1, 6)).map((sku) => {
      // The stock caps the number: a draw of 5 with 2 in stock gives 2. The filter above has
      // removed SKUs without stock, so the cap does not reach zero.
      const num = Math.min(customer.pricetype === RETAIL ? 1 : dice.int(1, 6), trade.inStock(shopId, sku));
      const price = priceOf(style, customer);
      return pricedLine(sku, { num: String(num), price, discount: customer.discount, cost: style.purprice });
    });
  });
  const remark = dice.chance(0.1) ? set.say(dice.pick(remarks)) : '';
  return { shopId, staffId: seller.id, partnerId: customer.id, lines, remark };
}

/** One piece each of some lines of the customer's last bill. */
function returnedLines({ book, dice }: SampleTrade, partnerId: string): LineInput[] {
  const last = book.validBills(saleKind).findLast((bill) => bill.partnerId === partnerId);
  // A sale that is delivered later gives no returns, and neither do lines with a negative number,
  // which are returns themselves.
  const sold = last && !last.deliversLater ? last.lines.filter(({ num }) => Number(num) > 0) : [];
  // The id, source and picked values belong to the old line and are dropped, so that the new one
  // does not carry them over.
  return dice
    .pickSome(sold, dice.int(1, 3))
    .map(({ id: _, source: __, picked: ___, ...line }) => withNum(line, '-1'));
}

/** The customer's unpaid bills of earlier days. */
function debts({ book, day }: SampleTrade, partnerId: string) {
  const openAmount = openAmounts(book);
  // An unpaid sale has a negative open amount, and the sign is kept in the verification. postSale
  // relies on this.
  return book
    .validBills(saleKind)
    .filter((bill) => bill.partnerId === partnerId && bill.prodate < day && Number(openAmount(bill.id)) < 0)
    .map(({ id }) => ({ billId: id, partnerId, amount: openAmount(id) }));
}

function pay(trade: SampleTrade, shopId: string, due: string) {
  const { dice } = trade;
  // Half of the sum, rounded to whole hundreds: 730 gives 400, while 90 gives 0.
  const aboutHalf = String(Math.round(Number(due) / 200) * 100);
  const way = dice.pick(['finpay_cash', 'finpay_weixinpay', 'finpay_weixinpay', 'finpay_alipay'] as const);
  // Three of the five entries pay in full, one pays about half and one nothing, which leaves open
  // amounts for debts to find later.
  return trade.payments(shopId, way, dice.pick([due, due, due, aboutHalf, '0']));
}

export function postSale(
  trade: SampleTrade,
  { deliversLater = false, mayVerify = false, isCorrected = false } = {},
): Bill {
  const { dice, book } = trade;
  const head = visit(trade);
  const lines = [...head.lines, ...(dice.chance(0.1) ? returnedLines(trade, head.partnerId) : [])];
  const verifications = mayVerify && dice.chance(0.3) ? debts(trade, head.partnerId) : [];
  // Old debts are negative, so subtracting them raises the sum due: goods for 300 and a debt of
  // -80 make 380.
  const payments = pay(trade, head.shopId, minus(sumRows(lines, 'total'), sumRows(verifications, 'amount')));
  const firstLines = isCorrected ? mistakenLines(trade, lines) : undefined;
  const sale = trade.post(saleKind, { ...head, lines, payments, verifications, deliversLater }, firstLines);
  if (dice.chance(0.7)) printTicket(trade, sale);
  // Read again by id, so that the caller gets the bill as the book holds it after the ticket was
  // printed.
  return book.get(sale.id);
}

/** A bill that was entered by mistake. */
export function postDisabledSale(trade: SampleTrade) {
  const head = visit(trade);
  const lines = head.lines.slice(0, 2);
  const sale = trade.postWithoutStock(saleKind, { ...head, lines });
  trade.book.disable(sale.id, trade.authorOf(sale));
}

export function postPendingBills(trade: SampleTrade) {
  for (const kind of [saleKind, saleKind, saleOrderKind]) {
    trade.wait(trade.dice.int(3, 10));
    trade.postWithoutStock(kind, { ...visit(trade), isPending: true });
  }
}

export function postOrder(trade: SampleTrade): Bill {
  const head = visit(trade);
  // Doubling lets an order exceed the stock, and it keeps every number even, so that the share of
  // 0.5 in sellFromOrder yields whole pieces.
  const lines = head.lines.map((line) => withNum(line, String(Number(line.num) * 2)));
  // About a third of the total, rounded down to whole hundreds: 1000 gives 300, and anything below
  // 300 gives 0.
  const deposit = String(Math.floor(Number(sumRows(lines, 'total')) / 300) * 100);
  const payments = trade.dice.chance(0.5) ? trade.payments(head.shopId, 'finpay_weixinpay', deposit) : [];
  return trade.post(saleOrderKind, { ...head, lines, payments, extra: { orderType: '1' } });
}

/** The regular customer orders every colour and size of the style that has the most, twice. */
export function postFullRangeOrders(trade: SampleTrade) {
  const [style] = trade.stylesOnSale.sort((a, b) => skusOf(b).length - skusOf(a).length);
  if (!style) return;
  const customer = trade.regularCustomer;
  // The shop comes from the first seller's own record, so that staff and shop of the order match.
  const { id: staffId, depid: shopId } = trade.set.table(staff).get(SELLERS[0]!);
  const terms = { price: priceOf(style, customer), discount: customer.discount, cost: style.purprice };
  for (const num of ['2', '1']) {
    const lines = skusOf(style).map((sku) => pricedLine(sku, { num, ...terms }));
    trade.post(saleOrderKind, { shopId, staffId, partnerId: customer.id, lines, extra: { orderType: '1' } });
  }
}

/** Sells what is in stock of the order, at most `share` of each line, and uses up the deposit. */
export function sellFromOrder(trade: SampleTrade, order: Bill, share: number) {
  const { id, shopId, staffId, partnerId } = order;
  // Of a line of 6 with a share of 0.5, 3 pieces are sold, or 2 if no more are in stock. Lines
  // without stock are dropped.
  const lines = order.lines
    .map((line) => ({ line, num: Math.min(Number(line.num) * share, trade.inStock(shopId, line)) }))
    .filter(({ num }) => num > 0)
    .map(({ line, num }) => followingLine(order, line, String(num)));
  // Read before the sale is posted, as the sale itself uses the deposit up. With a deposit of 300,
  // goods for 500 leave 200 to pay; if the deposit covers the goods, there is no payment.
  const deposit = openAmounts(trade.book)(id);
  const verifications = deposit === '0' ? [] : [{ billId: id, partnerId, amount: deposit }];
  const due = minus(sumRows(lines, 'total'), deposit);
  const payments = Number(due) > 0 ? trade.payments(shopId, 'finpay_weixinpay', due) : [];
  trade.post(saleKind, { shopId, staffId, partnerId, sourceId: id, lines, payments, verifications });
}

export const finishOrder = (trade: SampleTrade, order: Bill) =>
  finish(trade.book, order, { operatorId: order.staffId, time: trade.time });

/** The customer pays the logistics company on delivery. */
export function postAgencySale(trade: SampleTrade): Bill {
  const head = visit(trade);
  const { id, waybillPrefix } = trade.dice.pick(trade.set.table(logisticsCompanies).all().slice(0, 2));
  // The whole total is booked as an agency payment. The company's id in `extra` is what
  // postAgencyReceipt later copies to its receipt.
  return trade.post(saleKind, {
    ...head,
    payments: trade.payments(head.shopId, 'finpay_agency', sumRows(head.lines, 'total')),
    extra: { logis_dwid: id, logis_billno: `${waybillPrefix}${trade.dice.int(100_000_000, 999_999_999)}` },
  });
}

/**
 * Expects a sale from postAgencySale, and takes over its full total and its logistics company.
 */
export function postAgencyReceipt(trade: SampleTrade, { id, shopId, staffId, total, extra }: Bill) {
  trade.post(agencyReceiptKind, {
    shopId,
    staffId,
    total,
    payments: trade.payments(shopId, 'finpay_remit', total),
    extra: { logis_dwid: extra['logis_dwid'], logisVerifybillids: id },
  });
}

/** Delivers the first half of the lines. The goods were reserved when they were sold. */
export function deliverPart(trade: SampleTrade, sale: Bill) {
  const { id, shopId, staffId, partnerId } = sale;
  const sold = sale.lines.filter(({ num }) => Number(num) > 0);
  // Rounded up, so that 5 lines deliver 3 and a single line is still delivered. Each chosen line
  // goes out in its full number.
  const lines = sold.slice(0, Math.ceil(sold.length / 2)).map((line) => followingLine(sale, line, line.num));
  trade.postWithoutStock(saleDeliveryKind, { shopId, staffId, partnerId, sourceId: id, lines });
}
