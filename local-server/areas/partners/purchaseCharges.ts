import { type BillLineBody, CHARGE_LINE } from '@client/contract/bills';
import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import type { Bill } from '../../book/Bill';
import { exactSum } from '../../book/roundedTotal';
import type { AccountSet } from '../../core/AccountSet';
import { amount, magnitude, minus, times } from '../../core/numbers';
import { sumGroups } from '../../core/sums';
import { specialGoods } from '../../seed/specialGoods';

/**
 * The id of the own kind of charge with this name, which is added if it is missing. The own points discount is none of
 * them, since it takes points of the bill's partner.
 */
function chargeKindId(set: AccountSet, name: string, isDeduction: boolean): string {
  const table = set.table(specialGoods);
  const known = table.all().find((kind) => kind.name === name && kind.code !== POINTS_DISCOUNT);
  const fields = { code: '', name, negative: isDeduction ? '1' : '0', delflag: '0', optime: '' };
  return (known ?? table.add(fields)).id;
}

/** The charges of a provider's bill, and its rounding, as lines of the purchase that takes the goods in. */
export function purchaseCharges(set: AccountSet, provider: AccountSet, bill: Bill): BillLineBody[] {
  const charges = bill.charges.map(({ styleId, num, realprice }) => ({
    name: provider.table(specialGoods).get(styleId).name,
    total: times(num, realprice),
  }));
  const rounding = {
    name: set.say(['抹零', 'Rounding off']),
    total: minus(bill.total, amount(exactSum(bill))),
  };
  const byName = sumGroups([...charges, rounding], { by: ({ name }) => name, sum: ['total'] });
  return [...byName]
    .filter(([, { total }]) => Number(total) !== 0)
    .map(([name, { total }]) => {
      const isDeduction = Number(total) < 0;
      return {
        flag: CHARGE_LINE,
        mat_propdres_styleid: chargeKindId(set, name, isDeduction),
        mat_propdres_colorid: '0',
        mat_propdres_sizeid: '0',
        num: isDeduction ? '-1' : '1',
        price: magnitude(total),
        total: amount(total),
      };
    });
}
