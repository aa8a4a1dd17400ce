/*
 * Receives goods from many purchase orders at once. The open order lines are grouped by provider
 * and style for the list, with the single order lines nested under each colour and size. Saving
 * takes quantities for those order lines, checks all of them against the current state of their
 * orders, and only then posts one purchase for each group of provider and shops. The version of
 * each line ties the two requests together.
 */
import {
  mergedReceiptOps,
  type OrderLineToReceive,
  type SkuToReceive,
  type StyleToReceive,
} from '@client/contract/mergedReceipts';
import { permissionMap } from '@client/contract/permissions';
import { type Bill, skuKey } from '../../book/Bill';
import { hashkeyOfPart } from '../../book/Book';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { linesToReceive, type OpenLine } from '../../book/openLines';
import { chargesOfOrders, takenOver } from '../../book/orderDelivery';
import { followingLine, trackedLines } from '../../book/progress';
import { refuseOutdated } from '../../book/refuseOutdated';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight, seesProviders } from '../../core/rights';
import { listOf, matchingRows, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { refuseSurplus } from './refuseReceipt';

/**
 * Code and name are joined in one text, so that a search finds a style by either.
 */
type LineOfProvider = OpenLine & { styleName: string };

function openLinesOf(call: Call): LineOfProvider[] {
  const { set } = call;
  return linesToReceive(bookOf(set))
    .filter(isListedFor(call, purchaseOrderKind))
    .map((line) => {
      const { code, name } = skuNames(set, line).style;
      return { ...line, styleName: `${code} ${name}` };
    });
}

/** Changes with the order, and with what is still to come on the line. */
const lineVersion = ({ version }: Bill, open: string) => `${version}_${open}`;

/**
 * Lines of the same goods from several orders become one entry that keeps its parts: 5 and 3 open
 * pieces give a `restNum` of 8 with two details, each with its own version.
 */
function skusOf(call: Call, lines: readonly OpenLine[]): SkuToReceive[] {
  return [...sumGroups(lines, { by: skuKey, sum: ['open'] }).values()].map(({ open, rows }) => {
    const { color, size } = skuNames(call.set, rows[0]);
    const details = rows.map(
      ({ id: detId, bill, open: restNum }): OrderLineToReceive => ({
        ...{ detId, restNum, billno: bill.billno, prodate: bill.prodate },
        version: lineVersion(bill, restNum),
      }),
    );
    return { styleId: rows[0].styleId, colorName: color, sizeName: size, restNum: open, details };
  });
}

/** A row for each style of each provider. */
function styleRows(call: Call, lines: readonly OpenLine[]): StyleToReceive[] {
  const groups = [
    ...sumGroups(lines, {
      by: ({ partnerId, styleId }) => `${partnerId}_${styleId}`,
      sum: ['num', 'open'],
    }),
  ];
  return groups.map(([id, { num, open, rows }]) => {
    const [{ partnerId, bill }] = rows;
    const { style } = skuNames(call.set, rows[0]);
    // What all rows of a group share is read from the first one. `dwStyleNum` counts the styles of
    // the provider among all matching lines, since the groups are paged only later. The provider's
    // name is left out for users who may not see it.
    return {
      ...{ id, num, restNum: open, dwId: partnerId },
      ...{ styleCode: style.code, styleName: style.name, fileid: style.fileid },
      ...(seesProviders(call) && { dwName: billNames(call.set, bill).partner }),
      dwStyleNum: String(groups.filter(([, group]) => group.rows[0].partnerId === partnerId).length),
      prodate: rows.map(({ prodate }) => prodate).sort()[0]!,
      skus: JSON.stringify(skusOf(call, rows)),
    };
  });
}

/** The order line of an id, with its order. */
function orderedLine(call: Call, detId: string) {
  const book = bookOf(call.set);
  const line = book.lines(purchaseOrderKind).find(({ id }) => id === detId);
  if (line) return line;
  throw new Refusal(['订单明细不存在', 'This order line does not exist any more. Reload the list.']);
}

export const mergedReceiptAnswers = [
  answer(mergedReceiptOps.list, (params, call) => {
    // Filters apply to the order lines before they are grouped, so the sums contain matching lines
    // only. The grouped rows lack these fields, which is why `listOf` gets nothing but the paging.
    const lines = matchingRows(openLinesOf(call), params, {
      fields: { invids: 'shopId', dwids: 'partnerId' },
      search: { styleName: ['styleName'] },
    });
    return listOf(styleRows(call, lines), pagingOf(params), { sums: ['restNum'] });
  }),

  /** Makes one bill for each provider and receiving shop. */
  answer(mergedReceiptOps.save, ({ jsonParam: { remark, details }, hashkey }, call) => {
    requireRight(call, permissionMap.purchase.add);
    const { set } = call;
    const book = bookOf(set);
    book.refuseRepeat(hashkey);
    const orderedLinesOf = trackedLines(book);
    // Lines with a quantity of 0 are dropped before the versions are compared, so a change to a
    // line that is not received does not stop the others.
    const lines = details
      .map(({ detId, num, version }) => ({ line: orderedLine(call, detId), num: readFigure(num), version }))
      .filter(({ num }) => num !== '0')
      .map(({ line, num, version }) => {
        const { open } = orderedLinesOf(line.bill).find(({ id }) => id === line.id)!;
        // With order version 3 and 8 open pieces, the list gave out `3_8`. Once another receipt
        // has taken 2 of them, the current version is `3_6` and the request is refused.
        refuseOutdated(set, line.bill, version, { current: lineVersion(line.bill, open) });
        return { order: line.bill, input: followingLine(line.bill, line, num) };
      });
    if (!lines.length) throw new Refusal(['请选择商品', 'Select the goods to receive first.']);
    // All orders are checked before the first bill is posted, so a surplus in the last one stops
    // the whole receipt. The lines are checked together for each order, as several of them may
    // take from it.
    for (const order of new Set(lines.map(({ order }) => order))) {
      refuseSurplus(
        set,
        orderedLinesOf(order),
        lines.filter((one) => one.order === order).map(({ input }) => input),
      );
    }
    // Two orders from one provider for the same shops end up in one bill. A different stock shop
    // alone makes a second one.
    const bills = sumGroups(lines, {
      by: ({ order }) => `${order.partnerId}_${order.shopId}_${order.stockShopId}`,
      sum: [],
    });
    for (const [index, { rows }] of [...bills.values()].entries()) {
      // Every order in the group has the same provider and shops, so the first can speak for all.
      const [{ order }] = rows;
      const { shopId, stockShopId, partnerId } = order;
      // A bill made from several orders has no single source, so its `sourceId` stays empty. The
      // charges are collected from all of them.
      const orders = new Set(rows.map((row) => row.order));
      book.post(
        purchaseKind,
        {
          ...{ shopId, stockShopId, partnerId, remark },
          sourceId: orders.size === 1 ? order.id : '',
          lines: rows.map(({ input }) => input),
          charges: chargesOfOrders(book, orders, purchaseKind).map(takenOver),
        },
        { ...authorOf(call), hashkey: hashkeyOfPart(hashkey, index) },
      );
    }
    return {};
  }),
];
