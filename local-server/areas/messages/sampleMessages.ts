/*
 * Fills the messages table from the bills, the journal and the stock alerts of an account set.
 * Each builder returns drafts without an id, as a list where there may be nothing to report. The
 * table's initial function joins the drafts, sorts them by date and only then numbers them. Dates
 * are compared as text, which works because year, month and day come first.
 */
import { type HomeMessage, type MessageBody, MessageTag, StockAlertType } from '@client/contract/messages';
import dayjs from 'dayjs';
import Decimal from 'decimal.js';
import type { Bill } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { deliversSeparately } from '../../core/deliversSeparately';
import { sumGroups, sumRows } from '../../core/sums';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { stockAlerts } from '../goods/stockAlerts';

/**
 * The list answer copies only the client's fields, so the shop and the raw staff ids stay on the
 * server.
 */
export interface StoredMessage extends Required<HomeMessage> {
  /** Empty on a message about all shops. */
  shopId: string;
  /** Staff ids. Only messages that can be liked have the list. */
  likers?: string[];
}

/**
 * The id is missing because it follows from the position after sorting.
 */
type Draft = Omit<StoredMessage, 'id'>;

/**
 * Today counts as one of the days, so the ages run from 0 to 13.
 */
const DAYS = 14;
/**
 * The most rows that a best seller or stock alert message shows.
 */
const MOST_LINES = 3;

/**
 * Counts back from the clock at the time of the call, so 0 gives today.
 */
const dayBefore = (days: number) => dayjs().subtract(days, 'day').format('YYYY-MM-DD');

/** The valid bills of one kind with a business date from `first` to `last`. */
const billsOf = (set: AccountSet, kind: Bill['kind'], first: string, last = first) =>
  bookOf(set)
    .validBills(kind)
    .filter(({ prodate }) => prodate >= first && prodate <= last);

/**
 * The message gets the time when the bill was created, not its business date, so it can fall on
 * another day than the one the bill was chosen for.
 */
const aboutBill = ({ shopId, createdAt }: Bill, tagOne: string, body: MessageBody): Draft => ({
  tagOne,
  shopId,
  createdDate: createdAt,
  body,
});

function bigOrder(set: AccountSet, day: string): Draft[] {
  // The filter in `billsOf` returns a new array, so sorting in place does not disturb the book.
  // Totals are compared as numbers, since as text "900" would rank above "1000".
  const [bill] = billsOf(set, saleKind, day).sort((a, b) => Number(b.total) - Number(a.total));
  if (!bill) return [];
  const { staff, partner } = billNames(set, bill);
  const body = {
    title: set.say(['大单喜报', 'Big order']),
    text: set.say([
      `${staff}售出${bill.totalNum}件，共${bill.total}元`,
      `${staff} sold ${bill.totalNum} pcs for ${bill.total}`,
    ]),
    billNo: bill.billno,
    dwName: partner,
  };
  // The empty list is what makes the message one that can be liked. Without it a like is refused.
  return [{ ...aboutBill(bill, MessageTag.bigOrder, body), likers: [] }];
}

/** Sent in the morning, about the day before. */
function dailyReport(set: AccountSet, age: number): Draft {
  // A report of age 0 is dated today and covers yesterday. Its ratio compares yesterday with the
  // day before that.
  const day = dayBefore(age + 1);
  const sales = billsOf(set, saleKind, day);
  const totalSum = sumRows(sales, 'total');
  const earlier = new Decimal(sumRows(billsOf(set, saleKind, dayBefore(age + 2)), 'total'));
  // Sales of 1200 after 1000 give (1200 - 1000) / 1000 * 100, shown as "+20.0%". If the earlier
  // total is not above zero there is nothing to divide by, and the text is "-".
  const ratio = earlier.gt(0) ? new Decimal(totalSum).minus(earlier).div(earlier).times(100) : undefined;
  const body = {
    title: set.say(['经营日报', 'Daily report']),
    text: set.say([`${day} 共${sales.length}单`, `${sales.length} bills on ${day}`]),
    totalSum,
    totalNum: sumRows(sales, 'totalNum'),
    totalSumRatio: ratio ? `${ratio.gt(0) ? '+' : ''}${ratio.toFixed(1)}%` : '-',
  };
  return { tagOne: MessageTag.dailyReport, shopId: '', createdDate: `${dayBefore(age)} 07:00:00`, body };
}

function hotStyles(set: AccountSet, age: number): Draft {
  // Ages 0 and 7 give weekly lists. For age 0 the bills run from 7 days ago to yesterday, which is
  // seven days. For age 1 both ends are 2 days ago, so only that day counts.
  const isWeekly = age % 7 === 0;
  const sales = billsOf(set, saleKind, dayBefore(age + (isWeekly ? 7 : 1)), dayBefore(age + 1));
  // Lines of all the bills are put together first, so a style sold on several bills or in several
  // colours takes one place with its whole quantity.
  const sold = sumGroups(
    sales.flatMap(({ lines }) => lines),
    { by: ({ styleId }) => styleId, sum: ['num'] },
  );
  const data = [...sold]
    .sort(([, a], [, b]) => Number(b.num) - Number(a.num))
    .slice(0, MOST_LINES)
    .map(([id, { num }]) => {
      const { code, name } = set.table(styles).get(id);
      return { styleCode: code, styleName: name, num };
    });
  const title = set.say(
    isWeekly ? ['近7天热销款', 'Best sellers of the week'] : ['昨日热销款', "Yesterday's best sellers"],
  );
  const tagOne = isWeekly ? MessageTag.weeklyHotStyle : MessageTag.hotStyle;
  return { tagOne, shopId: '', createdDate: `${dayBefore(age)} 07:10:00`, body: { title, data } };
}

/**
 * An order gives two messages with the same shop and time, and only the second can be liked.
 */
function orderMessages(set: AccountSet, order: Bill): Draft[] {
  const { partner } = billNames(set, order);
  const { total, totalNum } = order;
  // The style count takes distinct styles: three lines with two styles give "2". The detail count
  // is the quantity of the whole order.
  const newOrder = aboutBill(order, MessageTag.newOrder, {
    title: set.say(['新订单', 'New order']),
    orderId: order.id,
    clientName: partner,
    phone: set.table(partners).find(order.partnerId)?.phone,
    styleCount: String(new Set(order.lines.map(({ styleId }) => styleId)).size),
    detCount: totalNum,
    totalSum: total,
  });
  const customerOrder = aboutBill(order, MessageTag.customerOrder, {
    title: set.say(['客户订货', 'Customer order']),
    text: set.say([`客户下了订单${order.billno}`, `Order ${order.billno} was placed`]),
    nameInUpstream: partner,
    totalNum,
    totalMoney: total,
  });
  return [newOrder, { ...customerOrder, likers: [] }];
}

/** The last shipment of a day. Unless deliveries are separate, the sales bill is what is shipped. */
function packageMessage(set: AccountSet, day: string): Draft[] {
  const shipped = billsOf(set, deliversSeparately(set) ? saleDeliveryKind : saleKind, day).at(-1);
  if (!shipped) return [];
  const { partner, operator } = billNames(set, shipped);
  const body = {
    packFlag: set.say(['已送出', 'Sent']),
    setType: set.say(['手动', 'By hand']),
    opName: operator,
    opTime: shipped.createdAt,
    billNo: shipped.billno,
    dwxxName: partner,
    num: shipped.totalNum,
  };
  return [aboutBill(shipped, MessageTag.packageTrack, body)];
}

/**
 * Only edits from `since` on that changed the total quantity are reported. An edit of the remark
 * alone gives no message.
 */
function orderChanges(set: AccountSet, since: string): Draft[] {
  return bookOf(set).journal.flatMap((entry) => {
    if (entry.action !== 'edit' || entry.time < since) return [];
    const { bill, before, time } = entry;
    if (bill.totalNum === before.totalNum) return [];
    const change = `${before.totalNum} → ${bill.totalNum}`;
    // `billNames` reads the operator from the bill it is given, so a copy with the journal entry's
    // operator is passed to name the one who made the edit.
    const body = {
      title: set.say(['单据修改', 'Bill changed']),
      stockAlertType:
        Number(bill.totalNum) > Number(before.totalNum) ? StockAlertType.over : StockAlertType.short,
      modifyBy: billNames(set, { ...bill, operatorId: entry.operatorId }).operator,
      modifyContent: set.say([`${bill.billno} 数量 ${change}`, `${bill.billno}, quantity ${change}`]),
    };
    // The date comes after the spread in order to replace the bill's creation time with the time
    // of the edit.
    return { ...aboutBill(bill, MessageTag.orderChange, body), createdDate: time };
  });
}

function stockAlert(set: AccountSet, side: 'over' | 'short'): Draft[] {
  const alerts = stockAlerts(set, side).slice(0, MOST_LINES);
  // Without alerts there is no message. Otherwise the first alert supplies the shop under which
  // the message is filed.
  if (!alerts[0]) return [];
  const data = alerts.map((alert) => {
    const { style, color, size } = skuNames(set, alert);
    return { styleCode: style.code, styleName: style.name, colorName: color, sizeName: size, num: alert.num };
  });
  const body = { title: set.say(['库存预警', 'Stock alert']), stockAlertType: StockAlertType[side], data };
  return [
    {
      tagOne: MessageTag.stockAlert,
      shopId: alerts[0].shopId,
      createdDate: `${dayBefore(0)} 07:20:00`,
      body,
    },
  ];
}

/** Two weeks of messages about the sample bills, newest first. Bills that are saved later add none. */
export const messages = defineTable<StoredMessage>('messages', (set) => {
  const ages = Array.from({ length: DAYS }, (_, age) => age);
  const [first, today] = [dayBefore(DAYS - 1), dayBefore(0)];
  // Ids are given after sorting, so "1" is the newest message. Messages with equal times keep the
  // order of this list, because the sort is stable.
  return [
    ...ages.flatMap((age) => [
      ...bigOrder(set, dayBefore(age)),
      ...packageMessage(set, dayBefore(age)),
      dailyReport(set, age),
      hotStyles(set, age),
    ]),
    ...billsOf(set, saleOrderKind, first, today).flatMap((order) => orderMessages(set, order)),
    ...orderChanges(set, first),
    ...stockAlert(set, 'short'),
    ...stockAlert(set, 'over'),
  ]
    .sort((a, b) => b.createdDate.localeCompare(a.createdDate))
    .map((draft, index) => ({ ...draft, id: String(index + 1) }));
});
