/*
 * Answers the request for sales figures of a period, optionally narrowed to a shop and a staff
 * member. The reported sales lines are read once and feed the counts, sums, ratios and payments.
 * The debt cannot be read from those lines, so it comes from a second pass over the bills, which
 * has to apply the same shop, period and staff conditions itself. Fields that the caller may not
 * see are removed last, when everything has been computed.
 */
import { type StaffStatistics, statisticsOps } from '@client/contract/statistics';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { shopFilter } from '../../book/shopFilter';
import { averageSale } from '../../book/tradeLines';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { amount, percent } from '../../core/numbers';
import { hiddenFields } from '../../core/rights';
import { sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { staff } from '../../seed/organisation';
import { paidOnBillsOf } from './receivedByMethod';
import { reportedSales } from './reportedSales';
import { salesAmounts } from './reportRows';
import { askedShops } from './stockPieces';
import { owedBills, unpaidOn } from './unpaidBills';

export const statisticsAnswers = [
  answer(statisticsOps.staff, ({ jsonParam }, call) => {
    const { startDate: prodate1, endDate: prodate2, shopId, staffId } = jsonParam;
    const lines = reportedSales(call, { prodate1, prodate2, shopId, staffId });
    // Taken and returned pieces are summed apart from num and total: backRatio sets the returned
    // pieces against the taken ones, whereas profitRatio is based on the sum of total.
    const [saleNum, saleSum] = [sumRows(lines, 'takenNum'), sumRows(lines, 'takenSum')];
    const [backNum, backSum] = [sumRows(lines, 'backNum'), sumRows(lines, 'backSum')];
    const [actualSaleNum, actualSaleSum] = [sumRows(lines, 'num'), sumRows(lines, 'total')];
    const profit = sumRows(lines, 'profit');
    const book = bookOf(call.set);
    const isSeen = shopFilter(call, askedShops({ shopId }));
    const isInPeriod = isInScope({ prodate1, prodate2 });
    // Without a staffId the bills of all staff count. The id is made a string because the
    // comparison is strict.
    const bills = owedBills(book).filter(
      (bill) => isSeen(bill.shopId) && isInPeriod(bill) && (!staffId || bill.staffId === String(staffId)),
    );
    // These five methods are named differently in the answer and return under their new names
    // below. The others pass through paid unchanged.
    const { paysum, daishou, weixinpay, alipay, mobilepay, ...paid } = paidOnBillsOf(call.set, lines);
    const data: StaffStatistics = {
      id: String(staffId ?? ''),
      name: nameOf(call.set, staff, String(staffId ?? '')),
      ...{ saleNum, saleSum, backNum, backSum, actualSaleNum, actualSaleSum },
      backRatio: percent(backNum, saleNum),
      avgPrice: averageSale(lines),
      profit: amount(profit),
      profitRatio: percent(profit, actualSaleSum),
      debtSum: unpaidOn(book)(bills),
      ...{
        ...paid,
        paySum: paysum,
        weixinPay: weixinpay,
        aliPay: alipay,
        agency: daishou,
        mobilePay: mobilepay,
      },
    };
    const ofSales = ['saleSum', 'backSum', 'actualSaleSum', 'avgPrice', 'debtSum', 'paySum'] as const;
    const ofPayments = ['weixinPay', 'aliPay', 'cash', 'card', 'remit', 'agency', 'mobilePay'] as const;
    // Profit hangs on the purchase price, since profit and sales sum together give away the cost.
    const hidden = hiddenFields(call, {
      ...salesAmounts([...ofSales, ...ofPayments]),
      profit: 'purprice',
      profitRatio: 'purprice',
    });
    return { data: withoutHidden(data, hidden) };
  }),
];
