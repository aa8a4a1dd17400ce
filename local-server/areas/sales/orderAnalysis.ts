/*
 * Analyses sale orders by style, SKU, customer, staff, provider or shop. Each analysis takes the
 * reported order lines, filters them, groups them by a key and renames the sums to what its page
 * reads. Filters act on lines before grouping, while sorting, paging and hiding act on the
 * finished rows. The analyses by style also compare the open quantity with the stock.
 */
import {
  type OrderAnalysisRow,
  OrderGroup,
  type OrderGroupRow,
  StaffDetailSearchType,
  type StaffOrderRow,
  saleOrderOps,
} from '@client/contract/saleOrders';
import { skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { amount, minus, times } from '../../core/numbers';
import { hiddenFields, seesProviders } from '../../core/rights';
import { flattened, listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { styles } from '../../seed/goods';
import { dictionaries } from '../../seed/userData';
import { stockPieces } from '../reports/stockPieces';
import { reportedOrderLines } from './orderLists';

/** The order lines that pass a request's filters. */
function analysedLines(call: Call, params: object) {
  // Brand, year and order type are joined to the lines so that a request can filter by them.
  // `restsum` is the value of what is still open: 3 pieces at 10 make 30.
  const { set } = call;
  const lines = reportedOrderLines(call).map((line) => ({
    ...line,
    brandid: set.table(styles).get(line.styleid).brandid,
    year: set.table(styles).get(line.styleid).year,
    orderType: String(bookOf(set).get(line.mainid).extra['orderType'] ?? ''),
    restsum: amount(times(line.diffnum, line.realprice)),
  }));
  // `name` is ignored here because it searches the names of finished groups, which do not exist
  // yet.
  return matchingRows(lines, params, {
    search: { stylename: ['mat_code', 'mat_name'] },
    fields: { id: 'styleid', classid: 'styleclassid', sellerid: 'deliver', invid: 'shopid' },
    ignores: ['searchType', 'groupType', 'name'],
  });
}

const hiddenSums = (call: Call) =>
  hiddenFields(call, { restsum: saleOrderKind.amounts, totalsum: saleOrderKind.amounts });

type Line = ReturnType<typeof analysedLines>[number];

/**
 * Derived from `groupsOf`, so a sum added there is known to `figuresOf` at once.
 */
type Group = ReturnType<typeof groupsOf>[number];

const groupsOf = (lines: Line[], by: (line: Line) => string) => [
  ...sumGroups(lines, {
    by,
    sum: ['num', 'recvnum', 'diffnum', 'cancelnum', 'restsum', 'mat_money'],
  }).values(),
];

/**
 * Turns the sums of order lines into the names shared by the analyses by style and by group.
 */
const figuresOf = ({ num, recvnum, diffnum, cancelnum, restsum, mat_money }: Omit<Group, 'rows'>) => ({
  totalnumsum: num,
  delivernumsum: recvnum,
  restnumsum: diffnum,
  cancelnum,
  restsum,
  totalsum: mat_money,
});

/**
 * These names have to match the keys that `figuresOf` returns, as the totals of the lists are
 * taken over them.
 */
const FIGURES = ['totalnumsum', 'delivernumsum', 'restnumsum', 'cancelnum', 'restsum', 'totalsum'] as const;

const styleAnalysis =
  ({ perSku = false, perCustomer = false }) =>
  (params: object, call: Call) => {
    const { set, origin } = call;
    const units = dictionaries(set).sql_style_unit;
    // The key function chosen here has to agree with the key that is looked up per row below: a
    // SKU key with `perSku`, the style id without it.
    const piecesOf = stockPieces(call, params, perSku ? skuKey : undefined);
    // A part that is switched off joins as "false". That is the same for every line of a request
    // and so splits no group: style 7 in colour 2 and size 3 gives "7,2_3,false" without
    // customers.
    const keyOf = (line: Line) =>
      [line.styleid, perSku && `${line.colorid}_${line.sizeid}`, perCustomer && line.dwid].join();
    const rows = groupsOf(analysedLines(call, params), keyOf).map(
      ({ rows: [line], ...sums }): OrderAnalysisRow => {
        const { styleid: styleId, colorid: colorId, sizeid: sizeId } = line;
        // Order lines spell their ids in lower case, so they are renamed before `skuKey` can read
        // them.
        const invnum = piecesOf(perSku ? skuKey({ styleId, colorId, sizeId }) : styleId);
        return {
          id: line.styleid,
          stylecode: line.mat_code,
          stylename: line.mat_name,
          imgUrl: line.fileid,
          imgUrlSigned: firstPictureUrl(origin, line.fileid),
          styleUnitName: units.find(({ id }) => id === set.table(styles).get(line.styleid).unit)?.name ?? '',
          ...(perSku && { stylecolor: line.mat_color, stylesize: line.mat_size }),
          ...(perCustomer && { dwxxname: line.dw_name }),
          invnum,
          availStockNum: minus(invnum, sums.diffnum),
          ...figuresOf(sums),
        };
      },
    );
    // Only the paging settings are passed on. The other parameters have already filtered the lines
    // and would now meet rows that lack most of those fields.
    return listOf(rows, pagingOf(params), {
      // The names by which the page sorts.
      fields: { styleCode: 'stylecode', styleName: 'stylename' },
      sums: FIGURES,
      hidden: hiddenSums(call),
    });
  };

/**
 * Names the line fields that hold the key and the label of each grouping. A new `OrderGroup` needs
 * an entry here, which the record type enforces.
 */
const groupings: Record<OrderGroup, { id: keyof Line; name: keyof Line }> = {
  [OrderGroup.customer]: { id: 'dwid', name: 'dw_name' },
  [OrderGroup.staff]: { id: 'deliver', name: 'seller' },
  [OrderGroup.provider]: { id: 'styledwid', name: 'provideridname' },
  [OrderGroup.shop]: { id: 'shopid', name: 'shopname' },
};

export const orderAnalysisAnswers = [
  answer(saleOrderOps.analysisByStyle, styleAnalysis({})),
  answer(saleOrderOps.styleAnalysisBySku, styleAnalysis({ perSku: true })),
  answer(saleOrderOps.styleAnalysisByCustomer, styleAnalysis({ perSku: true, perCustomer: true })),
  answer(saleOrderOps.analysisByGroup, (params, call) => {
    const { groupType, name } = flattened(params);
    const field = groupings[groupType as OrderGroup];
    // Lines without a staff member or provider share the group of the empty id, whose label falls
    // back to "Not set".
    const rows = groupsOf(analysedLines(call, params), (line) => String(line[field.id])).map(
      ({ rows: [line], ...sums }): OrderGroupRow => ({
        id: String(line[field.id]),
        name: String(line[field.name] || call.set.say(['未设置', 'Not set'])),
        ...figuresOf(sums),
      }),
    );
    // Only in the grouping by provider does `name` hold a provider, so the other groupings keep
    // their names whatever that right says.
    const hidesNames = groupType === OrderGroup.provider && !seesProviders(call);
    // The searched name is added back to the paging settings, so it selects among whole groups and
    // leaves their sums untouched.
    return listOf(
      rows,
      { ...pagingOf(params), name },
      {
        search: { name: ['name'] },
        sums: FIGURES,
        hidden: [...hiddenSums(call), ...(hidesNames ? (['name'] as const) : [])],
        order: (a, b) => Number(b.totalnumsum) - Number(a.totalnumsum),
      },
    );
  }),
  answer(saleOrderOps.staffAnalysis, (params, call) => {
    // The search type may come inside `jsonparam` or beside it, and the inner one wins. Any value
    // other than style groups by customer.
    const isByStyle = (params.jsonparam?.searchType ?? params.searchType) === StaffDetailSearchType.style;
    const rows = groupsOf(analysedLines(call, params), (line) => (isByStyle ? line.styleid : line.dwid)).map(
      ({ rows: [line], ...sums }): StaffOrderRow => ({
        name: isByStyle ? `${line.mat_code} ${line.mat_name}` : line.dw_name,
        total: sums.num,
        sent: sums.recvnum,
        rest: sums.diffnum,
        restsum: sums.restsum,
        totalsum: sums.mat_money,
      }),
    );
    return listOf(rows, pagingOf(params), {
      sums: ['total', 'sent', 'rest', 'restsum', 'totalsum'],
      hidden: hiddenSums(call),
    });
  }),
];
