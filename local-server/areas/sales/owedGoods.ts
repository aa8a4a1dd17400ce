/*
 * Reports owed goods line by line, summed in groups, or as the progress of one order. Bills of one
 * kind become flat lines with names, numbers and the open amount; the requests then filter those
 * lines and either page them directly or group them by bill, customer, style or SKU first. The
 * same handlers serve sales bills and orders and differ only in the kind passed in. Lines come
 * oldest first, and the grouping depends on that order. Open amounts are left out for users who
 * may not see them.
 */
import {
  type OwedFilter,
  type OwedGroup,
  type OwedGroupFilter,
  OwedGrouping,
  type OwedLine,
  owedGoodsOps,
} from '@client/contract/owedGoods';
import dayjs from 'dayjs';
import { type Bill, type BillKind, skuKey } from '../../book/Bill';
import { partnerBalances } from '../../book/balances';
import { billNames, flagOf, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { shopFilter } from '../../book/shopFilter';
import { skuStock } from '../../book/stock';
import { answer, type Call } from '../../core/answer';
import { amount, times } from '../../core/numbers';
import { hiddenFields, seesAmounts } from '../../core/rights';
import { matchingRows, pageOf, pagingOf, type Selection, selectRows } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { shops } from '../../seed/organisation';
import { goodsFigures } from './goodsFigures';

/** The lines that owe goods, or all that pass `isListed`, the oldest first, as far as the user's data rights allow. */
export function owedLines(
  call: Call,
  kind: BillKind,
  isListed: (line: TrackedLine) => boolean = ({ open }) => Number(open) > 0,
): OwedLine[] {
  const { set } = call;
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  // Bills are stored in the order in which they were saved, and can have an earlier date.
  const bills = book
    .validBills(kind)
    .filter(isListedFor(call, kind))
    .sort((a, b) => a.prodate.localeCompare(b.prodate));
  // Keeps the order of the bills, and those of the same day stay in the order they were saved.
  // owedGroups takes the first line of each group as its oldest, so sorting differently here would
  // change its dates.
  return bills.flatMap((bill) =>
    linesOf(bill)
      .filter(isListed)
      .map((line) => {
        const { style, color, size } = skuNames(set, line);
        return {
          billId: bill.id,
          billNo: bill.billno,
          proDate: bill.prodate,
          detId: line.id,
          shopId: bill.shopId,
          dwId: bill.partnerId,
          dwName: billNames(set, bill).partner,
          relatedDeliverId: bill.staffId,
          styleId: style.id,
          styleCode: style.code,
          styleName: style.name,
          styleFileId: style.fileid,
          colorId: line.colorId,
          color,
          sizeId: line.sizeId,
          size,
          totalNum: line.num,
          deliverNum: line.delivered,
          restNum: line.open,
          restSum: amount(times(line.open, line.realprice)),
          invNum: skuStock(book, bill.stockShopId, line),
          salesBillRemark: bill.remark,
          salesDetailRemark: line.remark,
          printFlag: flagOf(bill.marks.printCount),
        };
      }),
  );
}

/** For figures: of those lines, what the user's shop has sold or the user's warehouse delivers. Managers see all. */
export function ownOwedLines(...args: Parameters<typeof owedLines>): OwedLine[] {
  const [call] = args;
  const isOwn = shopFilter(call);
  const isWarehouse = (id: string) => call.set.table(shops).find(id)?.isWarehouse === '1';
  // Both conditions count: a shop that delivers for another shop without being a warehouse does
  // not get these lines.
  const isDelivered = ({ stockShopId }: Bill) => isOwn(stockShopId) && isWarehouse(stockShopId);
  const book = bookOf(call.set);
  // The line does not carry the shop that supplies the stock, so the bill is looked up again.
  return owedLines(...args).filter(({ shopId, billId }) => isOwn(shopId) || isDelivered(book.get(billId)));
}

/** What figures count. For one customer or one bill it is what the user may deliver. */
const figureLines = (call: Call, kind: BillKind, { billId, dwid, dwId }: Partial<OwedFilter> = {}) =>
  billId || dwid || dwId ? owedLines(call, kind) : ownOwedLines(call, kind);

/**
 * Shared by lines and groups, so both understand the same filters. The ignored names steer the
 * grouping or have no matching use as a filter on a line.
 */
const selection: Selection<OwedLine> = {
  search: { styleName: ['styleCode', 'styleName'], dwname: ['dwName'], billNo: ['billNo'] },
  fields: { dwid: 'dwId', shopid: 'shopId', prodate: 'proDate' },
  ignores: ['disType', 'dwName', 'allFlag', 'showDwxxBalance'],
  sums: ['restNum', 'restSum'],
};

/**
 * The rule that governs amounts on sales bills applies here to orders as well.
 */
const hiddenSums = (call: Call) => hiddenFields(call, { restSum: saleKind.amounts });

const groupKeys: Record<OwedGrouping, (line: OwedLine) => string> = {
  [OwedGrouping.bill]: ({ billId }) => billId,
  [OwedGrouping.customer]: ({ dwId }) => dwId,
  [OwedGrouping.style]: ({ styleId }) => styleId,
  [OwedGrouping.sku]: skuKey,
};

/** The filters apply to the lines; sorting and paging apply to their groups. */
function owedGroups(call: Call, kind: BillKind, params: { jsonParam?: Partial<OwedGroupFilter> }) {
  const { set } = call;
  const { disType = OwedGrouping.style, showDwxxBalance } = params.jsonParam ?? {};
  // The type may arrive as text, hence the conversion. Stock and goods on order make sense only
  // for a style or a SKU; a bill or customer group mixes goods and gets an empty stock.
  const isOfGoods = Number(disType) === OwedGrouping.sku || Number(disType) === OwedGrouping.style;
  const goods = goodsFigures(call, params, Number(disType) === OwedGrouping.sku ? 'sku' : 'style');
  // Stays false unless the balance is both requested and allowed, and then the group gets no
  // balance field at all.
  const balanceOf =
    Number(showDwxxBalance) === 1 &&
    seesAmounts(call, 'show_customer_balance') &&
    partnerBalances(bookOf(set));
  const lines = matchingRows(figureLines(call, kind, params.jsonParam), params, selection);
  const by = groupKeys[disType];
  const groups = [
    ...sumGroups(lines, { by, sum: ['totalNum', 'deliverNum', 'restNum', 'restSum'] }).values(),
  ].map(({ rows: [oldest], ...figures }): OwedGroup => {
    // The sums must come after the oldest line to replace its numbers. Lines with 6 and 3 open
    // give a group with 9, while fields such as the bill number still come from the oldest line
    // alone.
    return {
      ...oldest,
      ...figures,
      owingDays: String(dayjs().diff(oldest.proDate, 'day')),
      earliestOwingTime: oldest.proDate ?? '',
      invNum: isOfGoods ? goods.inStock(oldest) : '',
      ...(isOfGoods && { puredNum: goods.onOrder(oldest) }),
      ...(balanceOf && { dwBalance: balanceOf(oldest.dwId) }),
    };
  });
  // Only paging and sorting are passed on. The filters have done their work on the lines, and a
  // group holds just one line's values for many of those fields.
  const { rows, count } = selectRows(
    groups.map((group) => ({ ...group, notDeliverDays: group.owingDays })),
    pagingOf(params),
    { hidden: hiddenSums(call) },
  );
  // Counts distinct styles over the lines, which can differ from the number of groups: two
  // customers who both wait for one style make 2 groups but 1 style.
  const restSpuNum = String(new Set(lines.map(({ styleId }) => styleId)).size);
  // Summed over the filtered lines and not over the returned rows, so the totals cover every page.
  const sum = { restNum: sumRows(lines, 'restNum'), restSum: sumRows(lines, 'restSum'), restSpuNum };
  return { data: { rows, count, sum: withoutHidden(sum, hiddenSums(call)) } };
}

/** The lines behind a group, or those of one bill. */
function linesOf(call: Call, kind: BillKind, params: { jsonParam?: Partial<OwedFilter> }) {
  const lines = figureLines(call, kind, params.jsonParam);
  // The page size of 0 is only a default; one in the request replaces it because it is spread
  // later.
  return pageOf(lines, { pageSize: 0, ...params }, { ...selection, hidden: hiddenSums(call) });
}

export const owedGoodsAnswers = [
  answer(owedGoodsOps.saleLines, (params, call) => linesOf(call, saleKind, params)),
  answer(owedGoodsOps.orderLines, (params, call) => linesOf(call, saleOrderKind, params)),
  answer(owedGoodsOps.saleGroups, (params, call) => owedGroups(call, saleKind, params)),
  answer(owedGoodsOps.orderGroups, (params, call) => owedGroups(call, saleOrderKind, params)),
  answer(owedGoodsOps.orderProgress, ({ pk }, { set }) => {
    const book = bookOf(set);
    // No filter on open pieces here, so lines that are fully delivered appear too, with nothing
    // left.
    const details = trackedLines(book)(book.get(pk, saleOrderKind)).map((line) => {
      const { style, color, size } = skuNames(set, line);
      return {
        id: line.id,
        styleid: style.id,
        styleCode: style.code,
        styleName: style.name,
        fileid: style.fileid,
        colorid: line.colorId,
        show_colorid: color,
        sizeid: line.sizeId,
        show_sizeid: size,
        num: line.num,
        restnum: line.open,
        flag: '0',
      };
    });
    return { details };
  }),
];
