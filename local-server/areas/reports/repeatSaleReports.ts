import { type RepeatSalesByCustomer, type RepeatSalesByStyle, saleSumOps } from '@client/contract/saleSums';
import { bookOf } from '../../book/bookOf';
import { isGoods } from '../../book/tradeLines';
import { firstPictureUrl } from '../../core/addresses';
import { nameOf } from '../../core/names';
import { units } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { billsOf } from './receivedByMethod';
import { isRepeatSale } from './repeatSales';
import { salesReport } from './salesReport';

export const repeatSaleAnswers = [
  salesReport(saleSumOps.repeatByCustomer, {
    groups(_, { set }) {
      const isRepeat = isRepeatSale(bookOf(set));
      return {
        by: (line) => (isRepeat(line) ? line.partnerId : undefined),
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
    groups(_, { set, origin }) {
      const isRepeat = isRepeatSale(bookOf(set));
      return {
        by: (line) => (isGoods(line) && isRepeat(line) ? line.styleId : undefined),
        row(styleid, { rows, num, total }): RepeatSalesByStyle {
          const { code, name, fileid, unit } = set.table(styles).get(styleid);
          return {
            styleid,
            mat_code: code,
            mat_name: name,
            fileid,
            fileidSigned: firstPictureUrl(origin, fileid),
            customers: String(new Set(rows.map(({ partnerId }) => partnerId)).size),
            num,
            mat_money: total,
            styleUnitName: nameOf(set, units, unit),
          };
        },
      };
    },
    search: { stylename: ['mat_code', 'mat_name'] },
    sums: ['num', 'mat_money'],
    amounts: ['mat_money'],
  }),
];
