/*
 * Lists sale orders, their lines and the goods they lack in stock. Progress is measured in two
 * ways: by what sales bills have taken from an order, and by what has actually left the stock. The
 * order list shows both and derives its status from them, while the line list and the shortages
 * use the shipped progress alone. Rows are built in full first; searching, filtering, sums and
 * hidden fields are then left to the shared selection.
 */
import { BillState } from '@client/contract/bills';
import {
  DeliverStatus,
  type SaleOrderLineRow,
  type SaleOrderRow,
  type StockoutRow,
  saleOrderOps,
} from '@client/contract/saleOrders';
import { type Bill, type SkuIds, skuKey } from '../../book/Bill';
import { billNames, flagOf, newestFirst, numberFilters, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { lineRow, lineSelection } from '../../book/lineRows';
import { listedBills } from '../../book/listedBills';
import { paidOnBills } from '../../book/money';
import { paidAmounts, paidFieldNames } from '../../book/paidAmounts';
import { pendingList } from '../../book/pendingList';
import { hasOpenLines, type Progress, shippedLines, totalProgress, trackedLines } from '../../book/progress';
import { isReportedFor } from '../../book/shopFilter';
import { skuStock } from '../../book/stock';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { minus } from '../../core/numbers';
import { hiddenFields, seesAmounts } from '../../core/rights';
import { containsText, listOf, type Selection } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { deliverStatusOf } from './saleOrders';

const statusNames: Record<DeliverStatus, Wording> = {
  [DeliverStatus.none]: ['未发货', 'Not delivered'],
  [DeliverStatus.partial]: ['部分发货', 'Partly delivered'],
  [DeliverStatus.complete]: ['已发货', 'Delivered'],
};

/** What has left the stock, until the whole order is billed. Then it is "Billed" until everything has left. */
function statusName(billed: Progress[], shipped: Progress[]): Wording {
  // Take an order of 10. Billed in full with 4 shipped, it is "Billed". With 6 shipped and 4
  // terminated nothing is open on either side, so it is "Finished". With 6 billed and 4 shipped
  // the first test fails and the shipped progress alone names the status.
  if (!hasOpenLines(billed)) {
    if (hasOpenLines(shipped)) return ['已开单', 'Billed'];
    if (shipped.some(({ terminated }) => terminated !== '0')) return ['已终结', 'Finished'];
  }
  return statusNames[deliverStatusOf(shipped)];
}

/** The status by which an order is searched for: that which its row shows, or complete if it has nothing left to bill. */
function soughtStatus(set: AccountSet, { deliverStatus, flag }: SaleOrderRow): DeliverStatus {
  // `deliverStatus` is based on what is billed and `flag` on what is shipped, so the two can
  // differ. An order billed in full is found as complete even while its row still shows "Billed".
  const { none, partial, complete } = DeliverStatus;
  if (deliverStatus === complete) return complete;
  // The row holds the translated wording, so the comparison has to translate with the same account
  // set. Anything that is neither complete nor shown as not delivered counts as partial.
  return flag === set.say(statusNames[none]) ? none : partial;
}

const progressFields = ({ delivered, open, terminated }: Progress) => ({
  recvnum: delivered,
  diffnum: open,
  cancelnum: terminated,
});

function orderRows(call: Call): SaleOrderRow[] {
  const { set } = call;
  const book = bookOf(set);
  // `linesOf` gives the billed progress and `shippedOf` the shipped one. An order of 10 that is
  // billed in full with 4 shipped gets recvnum 4 and diffnum 6, but restnum 0.
  const linesOf = trackedLines(book);
  const shippedOf = book.cached(shippedLines);
  const paidOn = paidOnBills(book);
  const paidAmountsOf = paidAmounts(book);
  return listedBills(call, saleOrderKind).map((order) => {
    const names = billNames(set, order);
    const lines = linesOf(order);
    const shipped = shippedOf(order);
    return {
      ...paidAmountsOf(order),
      ...progressFields(totalProgress(shipped)),
      restnum: totalProgress(lines).open,
      auditflag: flagOf(Boolean(order.marks.isAudited)),
      id: order.id,
      billno: order.billno,
      prodate: order.prodate,
      optime: order.createdAt,
      clientid: order.partnerId,
      dwname: names.partner,
      sellerid: order.staffId,
      deliver: names.staff,
      shopid: order.shopId,
      invname: names.shop,
      num: order.totalNum,
      totalsum: order.total,
      paysum: paidOn(order),
      flag: set.say(statusName(lines, shipped)),
      deliverStatus: deliverStatusOf(lines),
      orderType: String(order.extra['orderType'] ?? ''),
      printflag: flagOf(order.marks.printCount),
      invalidflag: order.state,
      rem: order.remark,
    };
  });
}

/**
 * Turns valid orders into one row per line, with the shipped progress. The caller decides which
 * orders are seen: the line list goes by the rights to list orders, the analyses by the shops
 * whose figures are reported.
 */
function orderLineRows(set: AccountSet, isSeen: (order: Bill) => boolean): SaleOrderLineRow[] {
  const book = bookOf(set);
  const linesOf = book.cached(shippedLines);
  return book
    .validBills(saleOrderKind)
    .filter(isSeen)
    .flatMap((bill) =>
      linesOf(bill).map((line) => {
        const row = lineRow(set, { ...line, bill });
        // Several values appear twice, under the general names of line rows and under the names
        // that begin with `propdres` or `main`. The analyses and shortages read the general ones,
        // so neither set can be dropped alone.
        return {
          ...row,
          ...progressFields(line),
          propdresStyleCode: row.mat_code,
          propdresStyleName: row.mat_name,
          propdresColorid: row.mat_color,
          propdresSizeid: row.mat_size,
          total: row.mat_money,
          delivernum: line.delivered,
          mainOrderno: row.billno,
          mainProdate: row.prodate,
          mainDwxxName: row.dw_name,
          mainSellerName: row.seller,
          mainShopName: row.shopname,
        };
      }),
    );
}

/** The lines of the orders of the shops whose figures the user may see. */
export const reportedOrderLines = (call: Call) => orderLineRows(call.set, isReportedFor(call));

/** What the orders of each shop need beyond the stock of the shop or warehouse that delivers them. */
export function stockoutRows(call: Call): StockoutRow[] {
  const book = bookOf(call.set);
  // The shop that delivers an order may differ from the shop that took it, so it is read from the
  // order itself.
  const stockShopOf = ({ mainid }: SaleOrderLineRow) => book.get(mainid).stockShopId;
  const skuOf = ({ styleid, colorid, sizeid }: SaleOrderLineRow): SkuIds => ({
    styleId: styleid,
    colorId: colorid,
    sizeId: sizeid,
  });
  // Lines with nothing left to deliver are taken out before the grouping, so the first row of each
  // group always exists.
  const needed = sumGroups(reportedOrderLines(call), {
    where: ({ diffnum }) => Number(diffnum) > 0,
    // With the delivering shop in the key, a SKU that one shop's orders draw from two warehouses
    // stays in two groups, each compared with its own stock. The key also becomes the id of the
    // row.
    by: (row) => `${row.shopid}_${stockShopOf(row)}_${skuKey(skuOf(row))}`,
    sum: ['diffnum'],
  });
  return [...needed]
    .map(([id, { rows, diffnum }]) => {
      const row = rows[0];
      const { shopid, shopname, styleid, mat_code, mat_name, fileid, colorid, mat_color, sizeid, mat_size } =
        row;
      // All rows of a group share the delivering shop and the SKU, so the first row is enough to
      // look up the stock. A need of 8 with 5 in stock lacks 3; a need of 5 lacks 0 and is dropped
      // below.
      const invnum = skuStock(book, stockShopOf(row), skuOf(row));
      const sku = { styleid, mat_code, mat_name, fileid, colorid, mat_color, sizeid, mat_size };
      return { ...sku, id, shopid, shopname, diffnum, invnum, lacknum: minus(diffnum, invnum) };
    })
    .filter(({ lacknum }) => Number(lacknum) > 0);
}

/**
 * Extends the common selection for bill lines with the names this page uses. The inherited search,
 * fields and hidden list are spread in again, since naming those keys here would otherwise replace
 * them.
 */
function orderLineSelection(call: Call): Selection<SaleOrderLineRow> {
  const selection = lineSelection<SaleOrderLineRow>(
    call,
    saleOrderKind,
    'recvnum',
    'diffnum',
    'cancelnum',
    'total',
  );
  const style = ['mat_code', 'mat_name'] as const;
  return {
    ...selection,
    search: {
      ...selection.search,
      propdresStyleName: style,
      concatPropdresStyleCodePropdresStyleName: style,
    },
    fields: {
      ...selection.fields,
      propdresStyleid: 'styleid',
      propdresStyleClassid: 'styleclassid',
      providerid: 'styledwid',
      mainShopid: 'shopid',
      mainClientid: 'dwid',
      mainSellerid: 'deliver',
    },
    filters: {
      // The remark belongs to the order and not to the line, so it is looked up by the order's id.
      mainRemark: ({ mainid }, text) => containsText(bookOf(call.set).get(mainid).remark, text),
    },
    // Only valid orders have rows.
    ignores: ['invalidflag'],
    hidden: [...(selection.hidden ?? []), ...hiddenFields(call, { total: saleOrderKind.amounts })],
  };
}

export const orderListAnswers = [
  answer(saleOrderOps.list, (params, call) =>
    listOf(orderRows(call), params, {
      search: { searchToken: ['billno', 'dwname'], billNoOrClientName: ['billno', 'dwname'] },
      fields: {
        flag: 'deliverStatus',
        // The names by which columns of tables sort.
        billNo: 'billno',
        opTime: 'optime',
      },
      filters: {
        // Several statuses can be asked for at once, separated by commas; an order passes if its
        // sought status is one of them.
        flag: (order, statuses) => statuses.split(',').includes(soughtStatus(call.set, order)),
        styleid: styleFilters(call.set).byId,
        ...numberFilters,
      },
      ignores: ['returnDresCountFlag'],
      sums: ['num', 'totalsum', 'recvnum', 'diffnum', 'restnum', 'paysum'],
      // Orders that are not valid can be listed, but they add nothing to the totals.
      isSummed: ({ invalidflag }) => invalidflag === BillState.valid,
      hidden: seesAmounts(call, saleOrderKind.amounts) ? [] : ['totalsum', 'paysum', ...paidFieldNames],
      order: newestFirst,
    }),
  ),
  answer(saleOrderOps.pendingList, (params, call) => pendingList(call, saleOrderKind, params)),
  answer(saleOrderOps.lineList, (params, call) =>
    listOf(orderLineRows(call.set, isListedFor(call, saleOrderKind)), params, orderLineSelection(call)),
  ),
  answer(saleOrderOps.stockouts, (params, call) =>
    listOf(stockoutRows(call), params, {
      search: { stylename: ['mat_code', 'mat_name'] },
      sums: ['diffnum', 'invnum', 'lacknum'],
    }),
  ),
];
