/*
 * Builds and posts the sample bills that carry money but no goods lines. Each helper returns a
 * pair of bill kind and input and posts nothing itself. postMoneyBills looks up the samples for
 * one age in days, builds them and posts them under the main shop's head. postSampleBills calls it
 * once per day while the age runs from 45 down to 0, so a sample under a key outside that range
 * would not be posted.
 */
import { PartnerKind } from '@client/contract/values';
import type { BillInput, BillKind } from '../../book/Bill';
import { accountTransferKind } from '../../book/kinds/accountTransfer';
import { customerAdjustmentKind } from '../../book/kinds/customerAdjustment';
import { categoryAmount, incomeExpenseKind } from '../../book/kinds/incomeExpense';
import { providerAdjustmentKind } from '../../book/kinds/providerAdjustment';
import { topUpKind } from '../../book/kinds/topUp';
import { negated, sumOf } from '../../core/numbers';
import { filterRows } from '../../core/sums';
import { partners } from '../partners';
import type { SampleTrade } from './SampleTrade';
import { mainShop } from './stockBills';

type Sample = [kind: BillKind, input: BillInput];

/**
 * The payment holds what the customer pays, while the total also includes the bonus: '500' and
 * '50' give a payment of 500 and a total of 550.
 */
const topUp = (trade: SampleTrade, customer: number, paid: string, bonus: string): Sample => [
  topUpKind,
  {
    partnerId: trade.customers[customer]!.id,
    payments: trade.payments(mainShop.shopId, 'finpay_weixinpay', paid),
    total: sumOf([paid, bonus]),
  },
];

const adjustment = (trade: SampleTrade, customer: number, total: string): Sample => [
  customerAdjustmentKind,
  {
    partnerId: trade.customers[customer]!.id,
    total,
    remark: trade.set.say(['对账差额', 'Statement difference']),
  },
];

function providerAdjustment({ set }: SampleTrade, total: string): Sample {
  // Takes the first provider row whose delflag is '0'. The input below relies on there being one
  // and fails on its id otherwise.
  const [provider] = filterRows(set.table(partners).all(), { dwxzcode: PartnerKind.provider, delflag: '0' });
  return [
    providerAdjustmentKind,
    { partnerId: provider!.id, total, remark: set.say(['质量扣款', 'Faulty goods']) },
  ];
}

/** From the cash drawer to the bank. */
function deposit(trade: SampleTrade, amount: string): Sample {
  // The two payments cancel out: '1500' gives -1500 in cash and 1500 by remittance.
  const payments = [
    ...trade.payments(mainShop.shopId, 'finpay_cash', negated(amount)),
    ...trade.payments(mainShop.shopId, 'finpay_remit', amount),
  ];
  return [accountTransferKind, { payments }];
}

/** Income or an expense (with a minus), by category. */
function outsideTrade(
  trade: SampleTrade,
  sign: '' | '-',
  ...amounts: [catid: string, money: string][]
): Sample {
  // The amounts must come without a minus, because the sign is put in front of their sum for the
  // payment alone. For '-', '6800' and '320.5' the total is 7120.5, the payment -7120.5, and the
  // charges stay positive.
  const total = sumOf(amounts.map(([, money]) => money));
  const payments = trade.payments(mainShop.shopId, 'finpay_remit', `${sign}${total}`);
  return [
    incomeExpenseKind,
    { payments, total, charges: amounts.map(([id, money]) => categoryAmount(id, money)) },
  ];
}

/** The bills without goods of the day that was this many days ago. The last one of each kind is disabled. */
export function postMoneyBills(trade: SampleTrade, age: number) {
  // The entries are functions, so that payments and remarks are made for the requested day alone
  // and not for the whole table on every call.
  const samples: Record<number, (() => Sample)[]> = {
    40: [() => topUp(trade, 3, '500', '50'), () => deposit(trade, '1500')],
    30: [() => adjustment(trade, 4, '60'), () => providerAdjustment(trade, '-120')],
    20: [() => topUp(trade, 5, '1000', '100'), () => deposit(trade, '2000')],
    10: [() => adjustment(trade, 6, '-25.5'), () => providerAdjustment(trade, '80')],
    25: [() => outsideTrade(trade, '-', ['3', '6800'], ['5', '320.5'])],
    15: [() => outsideTrade(trade, '', ['1', '260'])],
    8: [() => outsideTrade(trade, '-', ['4', '9500'])],
    2: [() => outsideTrade(trade, '-', ['5', '145']), () => outsideTrade(trade, '', ['1', '88.5'])],
    5: [
      () => outsideTrade(trade, '-', ['6', '800']),
      () => topUp(trade, 3, '300', '0'),
      () => adjustment(trade, 4, '600'),
      () => providerAdjustment(trade, '-800'),
      () => deposit(trade, '900'),
    ],
  };
  for (const sample of samples[age] ?? []) {
    const [kind, input] = sample();
    const bill = trade.postWithoutStock(kind, { ...mainShop, ...input });
    // Disabling needs the id that posting gives, so these bills are first posted like the others.
    if (age === 5) trade.book.disable(bill.id, trade.authorOf(bill));
  }
}
