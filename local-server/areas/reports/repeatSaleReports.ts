/*
 * Reports repeat sales, by customer and by style. `isRepeatSale` builds a test from the whole
 * book, and the key functions use it to leave out every other line before `salesReport` groups and
 * sums the rest.
 */
import { type RepeatSalesByCustomer, type RepeatSalesByStyle, saleSumOps } from '@client/contract/saleSums';
import { bookOf } from '../../book/bookOf';
import { isGoods } from '../../book/tradeLines';
import { nameOf } from '../../core/names';
import { partners } from '../../seed/partners';
import { billsOf } from './receivedByMethod';
import { isRepeatSale } from './repeatSales';
import { countCustomers, styleFields } from './reportRows';
import { salesReport } from './salesReport';

export const repeatSaleAnswers = [
  salesReport(saleSumOps.repeatByCustomer, {
    groups(_, { set }) {
      // Built once per report, outside `by`, which runs for each line.
      const isRepeat = isRepeatSale(bookOf(set));
      return {
        by: (line) => (isRepeat(line) ? line.partnerId : undefined),
        // `billsOf` drops duplicates, so a bill with three repeat lines counts once.
        row: (id, { rows, num, total }): RepeatSalesByCustomer => ({
          id,
          dwname: nameOf(set, partners, id),
          billcount: String(billsOf(rows).length),
          num,
          mat_money: total,
        }),
      };
    },
    search: { dwxxname: ['dwname'] },
    sums: ['billcount', 'num', 'mat_money'],
    amounts: ['mat_money'],
  }),
  salesReport(saleSumOps.repeatByStyle, {
    groups(_, call) {
      const isRepeat = isRepeatSale(bookOf(call.set));
      return {
        // The key is a style here, so a line must also be goods.
        by: (line) => (isGoods(line) && isRepeat(line) ? line.styleId : undefined),
        row(styleid, { rows, num, total }): RepeatSalesByStyle {
          // `code` and `name` are taken out because the row carries them as `mat_code` and
          // `mat_name`, which the search uses.
          const { code, name, ...style } = styleFields(call, styleid);
          return {
            ...style,
            styleid,
            mat_code: code,
            mat_name: name,
            customers: countCustomers(rows),
            num,
            mat_money: total,
          };
        },
      };
    },
    search: { stylename: ['mat_code', 'mat_name'] },
    sums: ['num', 'mat_money'],
    amounts: ['mat_money'],
  }),
];
