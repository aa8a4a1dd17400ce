import { type BillLineBody, CHARGE_LINE } from '@client/contract/bills';
import type { PartnerCharge } from '@client/contract/partners';
import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import type { Bill, BillLine } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { exactSum } from '../../book/roundedTotal';
import type { AccountSet } from '../../core/AccountSet';
import { amount, magnitude, minus, times } from '../../core/numbers';
import { sumGroups } from '../../core/sums';
import { specialGoods } from '../../seed/specialGoods';
import { receivedLines } from './receivedLines';

/** The own kind of charge with this name. The points discount is none, since it takes points of the bill's partner. */
export const chargeKind = (set: AccountSet, name: string) =>
  set
    .table(specialGoods)
    .all()
    .find((kind) => kind.name === name && kind.code !== POINTS_DISCOUNT);

/** The id of the own kind of charge with this name, which is added if it is missing. */
export function chargeKindId(set: AccountSet, name: string, isDeduction: boolean): string {
  const fields = { code: '', name, negative: isDeduction ? '1' : '0', delflag: '0', optime: '' };
  return (chargeKind(set, name) ?? set.table(specialGoods).add(fields)).id;
}

/**
 * What makes up the total of a provider's bill besides `goods`: its charges, its rounding, and the pieces that were ended,
 * which a customer owes until the provider reduces the sale. Amounts that are taken off are below 0.
 */
export function providerCharges(
  set: AccountSet,
  provider: AccountSet,
  bill: Bill,
  goods: readonly BillLine[] = receivedLines(bookOf(provider), bill),
): PartnerCharge[] {
  const charges = bill.charges.map(({ styleId, num, realprice }) => ({
    name: provider.table(specialGoods).get(styleId).name,
    total: times(num, realprice),
  }));
  const goodsSum = (lines: readonly BillLine[]) => exactSum({ lines: [...lines], charges: [] });
  const ended = {
    name: set.say(['已终止商品', 'Ended goods']),
    total: minus(goodsSum(bill.lines), goodsSum(goods)),
  };
  const roundedOff = minus(bill.total, exactSum(bill));
  const rounding = {
    name: set.say(['抹零', 'Rounding off']),
    // Prices may have more decimals than totals. What that makes of the total is no charge.
    total: Number(magnitude(roundedOff)) < 0.01 ? '0' : roundedOff,
  };
  const byName = sumGroups([...charges, ended, rounding], { by: ({ name }) => name, sum: ['total'] });
  return [...byName]
    .map(([name, { total }]) => ({ name, total: amount(total) }))
    .filter(({ total }) => Number(total) !== 0);
}

/** The charges of a provider's bill as lines of the purchase that takes the goods in. */
export const purchaseCharges = (set: AccountSet, provider: AccountSet, bill: Bill): BillLineBody[] =>
  providerCharges(set, provider, bill).map(({ name, total }) => {
    const isDeduction = Number(total) < 0;
    return {
      flag: CHARGE_LINE,
      mat_propdres_styleid: chargeKindId(set, name, isDeduction),
      mat_propdres_colorid: '0',
      mat_propdres_sizeid: '0',
      num: isDeduction ? '-1' : '1',
      price: magnitude(total),
      total,
    };
  });
