/*
 * Manages goods set aside for customers until they are delivered, for sales bills and for sales
 * orders. Reading starts from the owed lines, keeps those with pieces set aside and groups them by
 * customer, shop and stock shop. Adding turns the bodies of both kinds into one shape, checks
 * every line and then writes. Selling takes the groups back from the client and turns them into
 * delivery bodies.
 */
import type { Figure } from '@client/contract/bills';
import { type WaitDeliverGroup, type WaitDeliverLine, waitDeliverOps } from '@client/contract/owedGoods';
import type { DeliveryBody } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import { type BillKind, skuKey } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { openLine } from '../../book/openLine';
import { endSetAside, noteOfSetAside, piecesSetAside, setAside, setAsideOf } from '../../book/setAsides';
import { answer, type Call } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { matchingRows, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { shops } from '../../seed/organisation';
import { deliverOwed, owedLineFinder } from './deliverOwed';
import { owingKind, refuseIfLocked } from './owedBills';
import { owedLines } from './owedGoods';

/** The owed lines of which something is set aside. */
function waitingLines(call: Call, kind: BillKind): WaitDeliverLine[] {
  // A line with nothing set aside yields no row, and a line set aside in two sizes yields two rows
  // with the same detId.
  const book = bookOf(call.set);
  return owedLines(call, kind).flatMap((line) =>
    piecesSetAside(book, { id: line.detId, open: line.restNum }).map((pieces) => {
      const { color, size } = skuNames(call.set, pieces);
      // The colour and size set aside may differ from those of the line, so they are laid over the
      // line's own values.
      const { colorId, sizeId, num: disNum } = pieces;
      return {
        ...line,
        ...{ colorId, color, sizeId, size, disNum },
        deliverInvId: setAsideOf(book, line.detId)!.stockShopId,
        salesBillRemark: noteOfSetAside(book, line.detId) ?? line.salesBillRemark,
        replenishFlag: 0,
        matId: skuKey(pieces),
        mainIds: line.billId,
        locationName: '',
      };
    }),
  );
}

/**
 * Filters lines first, groups them next and pages last. A page therefore counts groups, and a
 * group holds just its matching lines.
 */
function waitingGroups(call: Call, kind: BillKind, params: object) {
  const { set } = call;
  const lines = matchingRows(waitingLines(call, kind), params);
  // The ids in this key are the same throughout a group, so the first member can speak for them.
  // The date is simply that of the first member.
  const by = ({ dwId, shopId, deliverInvId }: WaitDeliverLine) => [dwId, shopId, deliverInvId].join('_');
  const rows = [...sumGroups(lines, { by, sum: [] }).values()].map(({ rows: members }): WaitDeliverGroup => {
    const [{ dwId, dwName, shopId, proDate = '', billId, deliverInvId }] = members;
    const shopName = billNames(set, bookOf(set).get(billId)).shop;
    const head = { dwId, dwName, shopId, shopName, proDate };
    // The two kinds name their fields differently: sales use deliverInvId and detailList, orders
    // use invId, deliverRemark and spuDets.
    if (kind === saleKind) return { ...head, deliverInvId, detailList: members };
    // Lines without a note drop out and repeated notes are joined once: "a", none, "a", "b"
    // becomes "a,b".
    const notes = members.flatMap(({ detId }) => noteOfSetAside(bookOf(set), detId) || []);
    return { ...head, invId: deliverInvId, deliverRemark: [...new Set(notes)].join(), spuDets: members };
  });
  return pageOf(rows, pagingOf(params));
}

/**
 * The common shape to which both add operations bring their lines. Several additions may name the
 * same detId, for example one for each size.
 */
interface Addition {
  detId: Id;
  /** Those of the line by default. */
  colorId?: Id;
  sizeId?: Id;
  disNum: Figure;
  /**
   * The shop whose stock the goods are taken from; the source bill's stock shop by default.
   */
  shopId?: Id;
  deliverRemark?: string;
}

/**
 * Sets goods aside in two steps. The map checks all lines and collects what to write, and the loop
 * after it writes, so a refused line leaves nothing half done.
 */
function addLines(call: Call, kind: BillKind, additions: Addition[]) {
  requireRight(call);
  const book = bookOf(call.set);
  const find = owedLineFinder(call.set, kind);
  // The key is text, so detId 7 and '7' fall into one group.
  const byLine = sumGroups(additions, { by: ({ detId }) => String(detId), sum: [] });
  const checked = [...byLine].map(([detId, { rows: ofLine }]) => {
    const { source, line } = find(detId);
    refuseIfLocked(call, source);
    const pieces = ofLine.map(({ colorId, sizeId, disNum }) => ({
      styleId: line.styleId,
      colorId: String(colorId || line.colorId),
      sizeId: String(sizeId || line.sizeId),
      num: readFigure(disNum),
    }));
    // The sum is checked against the line, not the single entries: 2 in one size and 3 in another
    // need 5 open pieces, though each alone might fit into 4.
    openLine(call.set, source, line.id, sumRows(pieces, 'num'));
    // A line is set aside in one shop with one note, so both are read from its first addition.
    const stockShopId = call.set.table(shops).get(String(ofLine[0].shopId || source.stockShopId)).id;
    return { source, line, pieces, stockShopId, note: ofLine[0].deliverRemark };
  });
  for (const each of checked) setAside(book, each, authorOf(call));
  return {};
}

/**
 * No pieces are passed on, so the line's whole set-aside ends, unlike removal for orders.
 */
function removeSaleLines(call: Call, lineIds: string[]) {
  requireRight(call);
  for (const id of lineIds) endSetAside(bookOf(call.set), id, authorOf(call));
  return {};
}

/** Takes off only the given colours and sizes of each line. */
function removeOrderLines(call: Call, lines: readonly WaitDeliverLine[]) {
  requireRight(call);
  // disNum is the quantity now set aside for that colour and size, so all of it comes off.
  for (const { detId, disNum, ...pieces } of lines)
    endSetAside(bookOf(call.set), detId, authorOf(call), [{ ...pieces, num: disNum }]);
  return {};
}

/**
 * Accepts a group in either form: detailList is used if present, then spuDets, then an empty list.
 * The quantity set aside, disNum, becomes the quantity to deliver, num.
 */
const deliveryOf = ({
  dwId,
  invId,
  deliverRemark,
  spuDets = [],
  detailList = spuDets,
}: WaitDeliverGroup): DeliveryBody => ({
  dwId,
  deliverInvId: invId,
  deliverRemark,
  details: detailList.map(({ detId, colorId, sizeId, disNum: num }) => ({ detId, colorId, sizeId, num })),
});

/**
 * The add operations rename fields first. Sales lines each bring their stock shop as deliverInvId,
 * while order lines share the one invId of the request.
 */
export const waitDeliverAnswers = [
  answer(waitDeliverOps.total, ({ jsonParam }, call) => ({
    data: {
      disNum: Number(sumRows(waitingLines(call, owingKind(call.set, jsonParam.deliverType)), 'disNum')),
    },
  })),
  answer(waitDeliverOps.addSaleLines, ({ jsonParam }, call) =>
    addLines(
      call,
      saleKind,
      jsonParam.map(({ deliverInvId, ...line }) => ({ ...line, shopId: deliverInvId })),
    ),
  ),
  answer(waitDeliverOps.addOrderLines, ({ jsonParam, invId }, call) =>
    addLines(
      call,
      saleOrderKind,
      jsonParam.skuDets.map(({ detIds, ...line }) => ({ ...line, detId: detIds, shopId: invId })),
    ),
  ),
  answer(waitDeliverOps.saleList, (params, call) => waitingGroups(call, saleKind, params)),
  answer(waitDeliverOps.orderList, (params, call) => waitingGroups(call, saleOrderKind, params)),
  answer(waitDeliverOps.sellOrders, ({ jsonParam, hashkey, skipMsgIds }, call) => {
    const entries = jsonParam.mainList.map(deliveryOf);
    const options = { from: saleOrderKind, to: saleKind, skipMsgIds, hashkey };
    const { ids, total, time } = deliverOwed(call, entries, options);
    return { data: { rows: ids.map((billId) => ({ billId })), total }, time };
  }),
  answer(waitDeliverOps.removeSaleLines, ({ detIds }, call) =>
    removeSaleLines(call, String(detIds).split(',')),
  ),
  answer(waitDeliverOps.removeOrderLines, ({ jsonParam: { mainIds, matids, invid, pk } }, call) => {
    // A row must match all four conditions. The ids are split before comparing, so that "12" in
    // the list does not also match bill "1".
    const isChosen = ({ billId, matId = '', shopId, dwId }: WaitDeliverLine) =>
      mainIds.split(',').includes(billId) &&
      matids.split(',').includes(matId) &&
      shopId === String(invid) &&
      dwId === String(pk);
    return removeOrderLines(call, waitingLines(call, saleOrderKind).filter(isChosen));
  }),
];
