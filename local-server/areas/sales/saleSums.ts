import { saleSumOps } from '@client/contract/saleSums';
import { skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { isInScope } from '../../book/ledger';
import { answer } from '../../core/answer';
import { listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';

export const saleSumAnswers = [
  answer(saleSumOps.byStyleCode, ({ deliverId, prodate1, prodate2, ...params }, { set }) => {
    const lines = bookOf(set)
      .validBills(saleKind)
      .filter(isInScope({ prodate1, prodate2 }))
      .filter(({ staffId }) => !deliverId || staffId === deliverId)
      .flatMap((bill) => bill.lines);
    const skus = [...sumGroups(lines, { by: skuKey, sum: ['num', 'total'] }).values()];
    const rows = skus.map(({ rows: [line], num, total }) => {
      const { style, color, size } = skuNames(set, line);
      return {
        mat_code: style.code,
        mat_name: style.name,
        colorid: line.colorId,
        mat_color: color,
        mat_size: size,
        num,
        mat_money: total,
        allfileid: style.fileid,
      };
    });
    return listOf(rows, params, { sums: ['num', 'mat_money'] });
  }),
];
