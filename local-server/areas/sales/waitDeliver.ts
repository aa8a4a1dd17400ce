import { type WaitDeliverGroup, type WaitDeliverLine, waitDeliverOps } from '@client/contract/owedGoods';
import type { DeliveryBody } from '@client/contract/saleDeliveries';
import { type BillKind, skuKey } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { openLine } from '../../book/openLine';
import { endSetAside, numSetAside, setAside, setAsideOf } from '../../book/setAsides';
import { answer, type Call } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { matchingRows, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { shops } from '../../seed/organisation';
import { deliverOwed, type OwedSource, owedLineFinder } from './deliverOwed';
import { owingKind, refuseIfLocked } from './owedBills';
import { owedLines } from './owedGoods';

/** The owed lines of which something is set aside. */
function waitingLines(call: Call, kind: BillKind): WaitDeliverLine[] {
  const book = bookOf(call.set);
  return owedLines(call, kind).flatMap((line) => {
    const bill = setAsideOf(book, line.detId);
    if (!bill) return [];
    return {
      ...line,
      disNum: numSetAside(book, { id: line.detId, open: line.restNum }),
      deliverInvId: bill.stockShopId,
      replenishFlag: 0,
      matId: skuKey(line),
      mainIds: line.billId,
      locationName: '',
    };
  });
}

function waitingGroups(call: Call, kind: BillKind, params: object) {
  const { set } = call;
  const lines = matchingRows(waitingLines(call, kind), params);
  const by = ({ dwId, shopId, deliverInvId }: WaitDeliverLine) => [dwId, shopId, deliverInvId].join('_');
  const rows = [...sumGroups(lines, { by, sum: [] }).values()].map(({ rows: members }): WaitDeliverGroup => {
    const [{ dwId, dwName, shopId, proDate, billId, deliverInvId }] = members;
    const shopName = billNames(set, bookOf(set).get(billId)).shop;
    const head = { dwId, dwName, shopId, shopName, proDate };
    return kind === saleKind
      ? { ...head, deliverInvId, detailList: members }
      : { ...head, invId: deliverInvId, deliverRemark: '', spuDets: members };
  });
  return pageOf(rows, pagingOf(params));
}

interface Addition extends OwedSource {
  num: string;
  shopId?: unknown;
}

function addLines(call: Call, additions: Addition[]) {
  requireRight(call);
  const book = bookOf(call.set);
  const checked = additions.map(({ source, line, num, shopId }) => {
    refuseIfLocked(call, source);
    openLine(call.set, source, line.id, num);
    const stockShopId = call.set.table(shops).get(String(shopId || source.stockShopId)).id;
    return { source, line, num, stockShopId };
  });
  for (const each of checked) setAside(book, each, authorOf(call));
  return {};
}

function removeLines(call: Call, lineIds: string[]) {
  requireRight(call);
  for (const id of lineIds) endSetAside(bookOf(call.set), id, authorOf(call));
  return {};
}

const deliveryOf = ({ dwId, invId, deliverRemark, spuDets = [] }: WaitDeliverGroup): DeliveryBody => ({
  dwId,
  deliverInvId: invId,
  deliverRemark,
  details: spuDets.map(({ detId, disNum: num }) => ({ detId, num })),
});

export const waitDeliverAnswers = [
  answer(waitDeliverOps.total, ({ jsonParam }, call) => ({
    data: { disNum: sumRows(waitingLines(call, owingKind(call.set, jsonParam.deliverType)), 'disNum') },
  })),
  answer(waitDeliverOps.addSaleLines, ({ jsonParam }, call) => {
    const find = owedLineFinder(call.set, saleKind);
    return addLines(
      call,
      jsonParam.map(({ detId, disNum, deliverInvId }) => ({
        ...find(detId),
        num: readFigure(disNum),
        shopId: deliverInvId,
      })),
    );
  }),
  answer(waitDeliverOps.addOrderLines, ({ jsonParam, invId }, call) => {
    const find = owedLineFinder(call.set, saleOrderKind);
    return addLines(
      call,
      jsonParam.skuDets.map(({ detIds, disNum }) => ({
        ...find(detIds),
        num: readFigure(disNum),
        shopId: invId,
      })),
    );
  }),
  answer(waitDeliverOps.saleList, (params, call) => waitingGroups(call, saleKind, params)),
  answer(waitDeliverOps.orderList, (params, call) => waitingGroups(call, saleOrderKind, params)),
  answer(waitDeliverOps.sellOrders, ({ jsonParam, hashkey, skipMsgIds }, call) => {
    const entries = jsonParam.mainList.map(deliveryOf);
    const options = { from: saleOrderKind, to: saleKind, skipMsgIds, hashkey };
    const { ids, total, time } = deliverOwed(call, entries, options);
    return { data: { rows: ids.map((billId) => ({ billId })), total }, time };
  }),
  answer(waitDeliverOps.removeSaleLines, ({ detIds }, call) => removeLines(call, String(detIds).split(','))),
  answer(waitDeliverOps.removeOrderLines, ({ jsonParam: { mainIds, matids, invid, pk } }, call) => {
    const isChosen = ({ billId, matId = '', shopId, dwId }: WaitDeliverLine) =>
      mainIds.split(',').includes(billId) &&
      matids.split(',').includes(matId) &&
      shopId === String(invid) &&
      dwId === String(pk);
    const lines = waitingLines(call, saleOrderKind).filter(isChosen);
    return removeLines(
      call,
      lines.map(({ detId }) => detId),
    );
  }),
];
