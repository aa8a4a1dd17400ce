/*
 * Reports the sales of goods, once by customer and style and once by style with the number of its
 * customers. Each report gives `salesReport` a key for every line and a function that turns a
 * finished group into a row. Both take their figures from `figuresOf`, so the same `sums` fit
 * both.
 */
import { type CustomerStyleSales, type StyleBuyers, saleSumOps } from '@client/contract/saleSums';
import { isGoods } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import { units } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { countCustomers, customerName } from './reportRows';
import { type Sales, salesReport } from './salesReport';

/**
 * The style is read from the first line, so a group must hold at least one line and lines of one
 * style only.
 */
const figuresOf = (set: AccountSet, { rows: [{ styleId }], ...sales }: Sales) => {
  const { code, name, marketdate = '', unit } = set.table(styles).get(styleId);
  return {
    ...{ code, name, marketdate, styleUnitName: nameOf(set, units, unit) },
    ...{ salenum: sales.takenNum, backnum: sales.backNum, num: sales.num, mat_money: sales.total },
  };
};

const sums = ['salenum', 'backnum', 'num', 'mat_money'] as const;

export const marketSaleAnswers = [
  salesReport(saleSumOps.marketByCustomer, {
    groups: (_, { set }) => ({
      // The key joins both ids, as in '9001_10003'. Lines that are not goods get no key.
      by: (line) => (isGoods(line) ? `${line.partnerId}_${line.styleId}` : undefined),
      row(_key, sales): CustomerStyleSales {
        // Both ids come from the first line, as all lines of the group share them, so the key need
        // not be taken apart.
        const { partnerId: dwid, styleId: styleid } = sales.rows[0];
        const dwname = customerName(set, dwid);
        return { dwid, dwname, styleid, ...figuresOf(set, sales) };
      },
    }),
    search: { dwxxname: ['dwname'] },
    sums,
    amounts: ['mat_money'],
  }),
  salesReport(saleSumOps.marketByStyle, {
    groups: (_, { set }) => ({
      by: (line) => (isGoods(line) ? line.styleId : undefined),
      // `customers` is not among the `sums`: a customer who bought two styles would count twice.
      row: (id, sales): StyleBuyers => ({
        id,
        customers: countCustomers(sales.rows),
        ...figuresOf(set, sales),
      }),
    }),
    search: { stylename: ['code', 'name'] },
    sums,
    amounts: ['mat_money'],
  }),
];
