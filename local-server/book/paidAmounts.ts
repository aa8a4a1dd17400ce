import type { PaidAmounts, PayWay } from '@client/contract/bills';
import { sumOf } from '../core/numbers';
import { sumGroups } from '../core/sums';
import type { Bill } from './Bill';
import type { Book } from './Book';
import { collectionKind } from './kinds/collection';
import { topUpKind } from './kinds/topUp';
import { paymentsReceived } from './money';

const paidFields: Record<Exclude<PayWay, 'aggregate_pay'>, keyof PaidAmounts> = {
  finpay_weixinpay: 'weixinpay',
  finpay_alipay: 'alipay',
  finpay_cash: 'cash',
  finpay_card: 'card',
  finpay_remit: 'remit',
  finpay_agency: 'distribretsum',
  finpay_mobilePay: 'mobilepay',
};

export const paidFieldNames = [...Object.values(paidFields), 'storedValueCost'] as const;

/** Looks up how a bill was paid, also by later collections. */
export function paidAmounts(book: Book): (bill: Bill) => PaidAmounts {
  const received = sumGroups(paymentsReceived(book), {
    by: ({ bill, way }) => `${bill.kind === collectionKind ? bill.sourceId : bill.id}_${way}`,
    sum: ['amount'],
  });
  const fromTopUps = ({ verifications }: Bill) =>
    sumOf(
      verifications.filter(({ billId }) => book.get(billId).kind === topUpKind).map(({ amount }) => amount),
    );
  return (bill) => ({
    ...(Object.fromEntries(
      Object.entries(paidFields).map(([way, field]) => [
        field,
        received.get(`${bill.id}_${way}`)?.amount ?? '0',
      ]),
    ) as Omit<PaidAmounts, 'storedValueCost'>),
    storedValueCost: fromTopUps(bill),
  });
}
