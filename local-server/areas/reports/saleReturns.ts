/*
 * Answers the four reports on returned goods and defines their exports. `returnsAnswer` groups the
 * reported sales lines by one field, lets the caller describe each group and adds the return
 * rates, for the rows and again for the sum. The exports load their rows through the same
 * operations, so a sheet repeats the figures of the page. The rates are calculated here and not
 * stored anywhere.
 */
import type { ListParams, ListResult, Operation } from '@client/contract/operation';
import {
  type SaleReturnFigures,
  type SaleReturnFilter,
  type SaleReturnRow,
  SaleReturnTarget,
  saleSumOps,
} from '@client/contract/saleSums';
import Decimal from 'decimal.js';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';
import { shops, staff } from '../../seed/organisation';
import { reportedSales } from './reportedSales';
import { customerName, styleFields } from './reportRows';
import { figureNames } from './saleSumExports';

type Figures = Partial<Record<keyof SaleReturnFigures, string>>;

/**
 * An empty text stands for a rate without a base, which avoids a division by zero. The rate has at
 * most one decimal and no trailing zero: 200 of 510 gives 39.2%, 2 of 5 gives 40%.
 */
const percent = (part = '0', whole = '0') =>
  Number(whole) ? `${new Decimal(part).times(100).dividedBy(whole).toDecimalPlaces(1).toFixed()}%` : '';

/**
 * Works on a row as well as on the sum. A figure that is missing counts as 0, so a missing base
 * gives an empty rate.
 */
const ratesOf = ({ saleNum, saleSum, backNum, backSum }: Figures) => ({
  backRate: percent(backNum, saleNum),
  backRate2: percent(backSum, saleSum),
});

/** Lists the goods sold and returned per group of sales lines, the most sold first. */
const returnsAnswer = <Row extends SaleReturnRow>(
  operation: Operation<ListParams<SaleReturnFilter>, ListResult<Row, Partial<SaleReturnFigures>>>,
  groupBy: 'shopId' | 'styleId' | 'partnerId' | 'staffId',
  describe: (id: string, call: Call) => Omit<Row, keyof SaleReturnFigures>,
) =>
  answer(operation, (params, call) => {
    // The parameter `name` is kept from the filters of lines, because it searches the names of the
    // finished rows below.
    const groups = sumGroups(reportedSales(call, params, ['name']), {
      // Charges belong to no style.
      where: (line) => groupBy !== 'styleId' || line.styleId !== '',
      by: (line) => line[groupBy],
      sum: ['takenNum', 'takenSum', 'backNum', 'backSum'],
    });
    // The sold figures are those before returns. They are the base of the rates, so net figures
    // would make the rates too high.
    const rows = [...groups].map(([id, { takenNum: saleNum, takenSum: saleSum, backNum, backSum }]) => {
      const figures = { saleNum, saleSum, backNum, backSum };
      return { ...describe(id, call), ...figures, ...ratesOf(figures) } as Row;
    });
    // The name may come inside jsonparam or beside it, and the inner one wins. It is searched in
    // the code too, which only the rows of styles have.
    const { sumrow, ...list } = listOf(
      rows,
      { ...pagingOf(params), name: params.jsonparam?.name ?? params.name },
      {
        search: { name: ['name', 'code' as keyof Row & string] },
        sums: ['saleNum', 'saleSum', 'backNum', 'backSum'],
        hidden: hiddenFields(call, {
          saleSum: 'salesshowmoney',
          backSum: 'salesshowmoney',
          backRate2: 'salesshowmoney',
        }),
        // Figures are texts, and as texts '10' would sort before '5', hence the conversion. Among
        // groups that sold equally, the one with more returns comes first.
        order: (a, b) => Number(b.saleNum) - Number(a.saleNum) || Number(b.backNum) - Number(a.backNum),
      },
    );
    // Rates cannot be added up, so they are worked out from the summed figures. With 2 of 5 and 0
    // of 15 returned, the total rate is 2 / 20 = 10%, not 40% or the average of 20%.
    return { ...list, sumrow: { ...sumrow, ...ratesOf(sumrow) } };
  });

/**
 * The grouping field and the description belong together: the id passed to the description is the
 * value of that field.
 */
export const saleReturnAnswers = [
  returnsAnswer(saleSumOps.returnsByShop, 'shopId', (id, { set }) => ({
    ...{ id, shopId: id, name: nameOf(set, shops, id) },
  })),
  returnsAnswer(saleSumOps.returnsByStyle, 'styleId', (id, call) => ({ id, ...styleFields(call, id) })),
  returnsAnswer(saleSumOps.returnsByCustomer, 'partnerId', (id, { set }) => ({
    id,
    name: customerName(set, id),
  })),
  returnsAnswer(saleSumOps.returnsByStaff, 'staffId', (id, { set }) => ({
    id,
    name: nameOf(set, staff, id),
  })),
];

/**
 * The columns that name a group come first, then the figures that all four exports share. Their
 * fields must match those of the rows from `returnsAnswer`.
 */
const exportOf = (
  id: string,
  operation: Operation,
  title: Wording,
  ...names: (readonly [field: string, name: Wording])[]
): ExportTarget => ({
  id,
  title,
  columns: [
    ...names,
    ['saleNum', figureNames.sold, 'number'],
    ['saleSum', figureNames.soldSum, 'number'],
    ['backNum', figureNames.returned, 'number'],
    ['backSum', figureNames.returnedSum, 'number'],
    ['backRate', ['退货率（数量）', 'Return rate (quantity)'], 'number'],
    ['backRate2', ['退货率（金额）', 'Return rate (amount)'], 'number'],
  ],
  load: allRowsOf(operation),
});

export const saleReturnExports: ExportTarget[] = [
  exportOf(
    SaleReturnTarget.byShop,
    saleSumOps.returnsByShop,
    ['门店退货分析', 'Returns by shop'],
    ['name', ['门店', 'Shop']],
  ),
  exportOf(
    SaleReturnTarget.byStyle,
    saleSumOps.returnsByStyle,
    ['商品退货分析', 'Returns by style'],
    ['code', ['款号', 'Style no.']],
    ['name', ['名称', 'Name']],
  ),
  exportOf(
    SaleReturnTarget.byCustomer,
    saleSumOps.returnsByCustomer,
    ['客户退货分析', 'Returns by customer'],
    ['name', ['客户', 'Customer']],
  ),
  exportOf(
    SaleReturnTarget.byStaff,
    saleSumOps.returnsByStaff,
    ['店员退货分析', 'Returns by clerk'],
    ['name', ['店员', 'Clerk']],
  ),
];
