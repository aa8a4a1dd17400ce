import dayjs from 'dayjs';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import type { AccountSet } from '../../core/AccountSet';
import { deliversSeparately } from '../../core/deliversSeparately';
import { postArrivals } from './arrivals';
import { followUp } from './histories';
import { postLendings } from './lendings';
import { postLocationBills } from './locationBills';
import { postMoneyBills } from './moneyBills';
import { postOrdersToCombine } from './ordersToCombine';
import { postOrdersToPick } from './ordersToPick';
import { postPartnerGoods, postPartnerSale, postPartnerTrade } from './partnerSale';
import { postRequisitions } from './requisitions';
import { postReturnNotices } from './returnNotices';
import { SampleTrade } from './SampleTrade';
import {
  deliverPart,
  finishOrder,
  postAgencyReceipt,
  postAgencySale,
  postDisabledSale,
  postFullRangeOrders,
  postOrder,
  postPendingBills,
  postSale,
  sellFromOrder,
} from './sales';
import { postAdjustments, postReceipts, postStockBills } from './stockBills';
import { postOpeningFigures, postPendingPurchase, postPurchases, postWeeklyOrder } from './supplies';
import { postWarehouseBills } from './warehouseBills';

const DAYS = 45;

/** An order every third day, followed up two days later: delivered whole, in part, or in part and finished. */
function postOrders(trade: SampleTrade, age: number, last: Bill | undefined): Bill | undefined {
  if (age % 3 === 0) return postOrder(trade);
  if (age % 3 === 1 && last) {
    sellFromOrder(trade, last, age % 9 === 7 ? 1 : 0.5);
    if (age % 18 === 13) finishOrder(trade, last);
  }
  return last;
}

/**
 * Opening figures, then the trade of the last weeks. Today is a whole business day whatever the time is, so
 * that every start gives the same bills and a list of today's bills is never empty.
 */
export function postSampleBills(book: Book, set: AccountSet) {
  const trade = new SampleTrade(book, set, dayjs().subtract(DAYS + 1, 'day'));
  const { dice } = trade;
  postOpeningFigures(trade);
  if (set.profile.customerEpid) postPartnerSale(trade, set.profile.customerEpid);
  let order: Bill | undefined;
  let agencySale: Bill | undefined;
  for (let age = DAYS; age >= 0; age -= 1) {
    trade.startNextDay();
    postPurchases(trade);
    order = postOrders(trade, age, order);
    if (age > 0 && age % 7 === 0) postWeeklyOrder(trade, age / 7);
    if (age % 5 === 0) postDisabledSale(trade);
    if (age % 8 === 2) {
      const deliversLater = deliversSeparately(set);
      const sale = postSale(trade, { deliversLater, isCorrected: true });
      trade.wait(20);
      followUp(trade, sale);
      if (deliversLater) deliverPart(trade, sale);
    }
    if (age % 6 === 3) {
      // The logistics companies have paid over the older bills.
      if (agencySale && age > 20) postAgencyReceipt(trade, agencySale);
      agencySale = postAgencySale(trade);
    }
    if (age === 0) postPendingBills(trade);
    for (let count = dice.int(4, 9); count > 0; count -= 1) {
      trade.wait(dice.int(15, 50));
      // The latest bills stay unverified, so that they can be disabled.
      postSale(trade, { mayVerify: age > 5 });
    }
    postMoneyBills(trade, age);
    if (age === 1) {
      postWarehouseBills(trade);
      postLocationBills(trade);
    }
  }
  postPendingPurchase(trade);
  postStockBills(trade);
  postFullRangeOrders(trade);
  postReceipts(trade);
  postRequisitions(trade);
  postOrdersToPick(trade);
  postOrdersToCombine(trade);
  postAdjustments(trade);
  postLendings(trade);
  postReturnNotices(trade);
  postArrivals(trade);
  if (set.profile.customerEpid) postPartnerTrade(trade, set.profile.customerEpid);
  if (set.profile.providerEpid) postPartnerGoods(trade);
}
