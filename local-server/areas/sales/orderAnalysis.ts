import {
  type OrderAnalysisRow,
  StaffDetailSearchType,
  type StaffOrderRow,
  saleOrderOps,
} from '@client/contract/saleOrders';
import { bookOf } from '../../book/bookOf';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { amount, minus, times } from '../../core/numbers';
import { hiddenFields } from '../../core/rights';
import { listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { styles } from '../../seed/goods';
import { dictionaries } from '../../seed/userData';
import { orderLineRows } from './orderLists';

/** The order lines that pass a request's filters. */
function analysedLines(call: Call, params: object) {
  const { set } = call;
  const lines = orderLineRows(call).map((line) => ({
    ...line,
    brandid: set.table(styles).get(line.styleid).brandid,
    orderType: String(bookOf(set).get(line.mainid).extra['orderType'] ?? ''),
    restsum: amount(times(line.diffnum, line.realprice)),
  }));
  return matchingRows(lines, params, {
    search: { stylename: ['mat_code', 'mat_name'] },
    fields: { id: 'styleid', classid: 'styleclassid', sellerid: 'deliver' },
    ignores: ['searchType'],
  });
}

const hiddenSums = (call: Call) =>
  hiddenFields(call, { restsum: saleOrderKind.amounts, totalsum: saleOrderKind.amounts });

type Line = ReturnType<typeof analysedLines>[number];

const groupsOf = (lines: Line[], by: (line: Line) => string) => [
  ...sumGroups(lines, {
    by,
    sum: ['num', 'recvnum', 'diffnum', 'cancelnum', 'restsum', 'mat_money'],
  }).values(),
];

const styleAnalysis =
  ({ perSku = false, perCustomer = false }) =>
  (params: { shopid?: string | number; jsonparam?: { shopid?: string | number } }, call: Call) => {
    const { set, origin } = call;
    const shopId = String(Number(params.jsonparam?.shopid ?? params.shopid) || '');
    const units = dictionaries(set).sql_style_unit;
    const keyOf = (line: Line) =>
      [line.styleid, perSku && `${line.colorid}_${line.sizeid}`, perCustomer && line.dwid].join();
    const rows = groupsOf(analysedLines(call, params), keyOf).map(
      ({ rows: [line], ...sums }): OrderAnalysisRow => {
        const sku = perSku && { colorId: line.colorid, sizeId: line.sizeid };
        const invnum = sumRows(bookOf(set).movements, 'num', { styleId: line.styleid, shopId, ...sku });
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
          totalnumsum: sums.num,
          delivernumsum: sums.recvnum,
          restnumsum: sums.diffnum,
          cancelnum: sums.cancelnum,
          restsum: sums.restsum,
          totalsum: sums.mat_money,
        };
      },
    );
    return listOf(rows, pagingOf(params), {
      sums: ['totalnumsum', 'delivernumsum', 'restnumsum', 'cancelnum', 'restsum', 'totalsum'],
      hidden: hiddenSums(call),
    });
  };

export const orderAnalysisAnswers = [
  answer(saleOrderOps.analysisByStyle, styleAnalysis({})),
  answer(saleOrderOps.styleAnalysisBySku, styleAnalysis({ perSku: true })),
  answer(saleOrderOps.styleAnalysisByCustomer, styleAnalysis({ perSku: true, perCustomer: true })),
  answer(saleOrderOps.staffAnalysis, (params, call) => {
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
