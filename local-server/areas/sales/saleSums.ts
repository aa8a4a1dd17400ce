/*
 * Answers the sales totals with one row for each style, colour and size sold. Goods lines of the
 * book's sales are narrowed by date and seller, grouped by SKU, and shaped into rows that the
 * shared list helper filters and totals.
 */
import { saleSumOps } from '@client/contract/saleSums';
import { skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { isGoods, salesLines } from '../../book/tradeLines';
import { answer } from '../../core/answer';
import { hiddenFields } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';

export const saleSumAnswers = [
  answer(saleSumOps.byStyleCode, ({ deliverId, prodate1, prodate2, ...params }, call) => {
    const { set } = call;
    // An empty deliverId keeps the lines of all sellers.
    const lines = salesLines(bookOf(set))
      .filter(isGoods)
      .filter(isInScope({ prodate1, prodate2 }))
      .filter(({ staffId }) => !deliverId || staffId === deliverId);
    const skus = [...sumGroups(lines, { by: skuKey, sum: ['num', 'total'] }).values()];
    // Lines of one group share their SKU key, so the first one can supply the names and ids.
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
    // The params here lack deliverId and the dates, which were used on the lines; the rows have no
    // such fields to match.
    return listOf(rows, params, {
      sums: ['num', 'mat_money'],
      hidden: hiddenFields(call, { mat_money: 'salesshowmoney' }),
    });
  }),
];
