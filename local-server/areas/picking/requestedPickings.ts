/*
 * Turns a request to pick goods into picking bills and their tasks. chosenLines checks the wanted
 * quantities against what is open, a Picking is built for each row, and createTasks groups the
 * pickings, posts them and can start their tasks. postRequestedPickings takes this path for orders
 * and sales. All rows are checked before the first bill is posted, so a refused row leaves no
 * bills of other rows behind.
 */
import type { PickingRequest } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { PickingBillType } from '@client/contract/warehouse';
import type { Bill, BillKind, LineInput } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { createPickings, type Picking, waveOf } from '../../book/picking/createPickings';
import { startTask } from '../../book/picking/startTask';
import { followingLine, trackedLines } from '../../book/progress';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumGroups } from '../../core/sums';
import type { PickingWave } from '../../seed/pickingWaves';
import { needsLineApproval } from './orderApprovals';

type Items = PickingRequest['rows'][number]['items'];

/**
 * Finds the chosen lines of orders or requisitions, and refuses more than is open. One finder serves all rows of a
 * request, since several rows can name the same line.
 */
export function chosenLines(book: Book, ...kinds: BillKind[]) {
  const linesOf = trackedLines(book);
  // What this request has taken so far, by line id. The book can't know it yet, because nothing is
  // posted until all rows are checked.
  const chosen = new Map<string, string>();
  return (items: Items): { source: Bill; line: LineInput }[] =>
    items.map(({ orderId, orderDetId, planNum }) => {
      const source = book.getValid(orderId, ...kinds);
      const line = linesOf(source).find(({ id }) => id === String(orderDetId));
      const num = readFigure(planNum);
      const before = chosen.get(String(orderDetId)) ?? '0';
      // With 10 open, 3 reserved and 2 chosen earlier in the request, 5 can still be picked. A
      // line that is not found counts as 0 and is refused below.
      const pickable = line ? minus(line.open, sumOf([line.reserved, before])) : '0';
      if (line && Number(num) > 0 && Number(num) <= Number(pickable)) {
        chosen.set(line.id, sumOf([before, num]));
        return { source, line: followingLine(source, line, num) };
      }
      // Tells the two refusals apart: here nothing is left to pick, while below the asked figure
      // is wrong, such as 0, or 7 where 6 are left.
      if (Number(pickable) <= 0) {
        throw new Refusal([
          `${source.billno}的该商品已在拣货或已发货`,
          `These goods of ${source.billno} are being picked already, or have been sent.`,
        ]);
      }
      throw new Refusal([
        `${source.billno}的拣货数量须大于0且不超过未发未拣的数量（${pickable}）`,
        `The quantity to pick of ${source.billno} must be above 0 and within what is open (${pickable}).`,
      ]);
    });
}

export const nothingChosen = () => new Refusal(['请选择商品', 'Select the goods to pick first.']);

/**
 * The flags come as the client sends them, hence `unknown`. combineFlag counts when it reads as
 * 'true', pickingSmartMode when it is a number other than 0.
 */
interface TaskOptions {
  /** Puts the picking bills of one customer or shop into one task, where the warehouse has locations. */
  combineFlag?: unknown;
  assignStaffId?: Id;
  specifiedLocatIds?: Id[];
  pickingSmartMode?: unknown;
  hashkey?: string;
}

/**
 * Pickings with the same warehouse, partner and receiver share a key where combining is asked for
 * and the warehouse has wms_mode '1'. Otherwise the key is the position in the list, which keeps
 * each picking alone. Of three pickings, two for one customer, this makes two groups or three.
 */
function groupsOf(set: AccountSet, pickings: Picking[], isCombined: boolean): Picking[][] {
  const by = (picking: Picking) => {
    const { stockShopId, partnerId, receiverId } = picking;
    const canCombine = isCombined && set.param('wms_mode', stockShopId) === '1';
    return canCombine ? [stockShopId, partnerId, receiverId].join('_') : String(pickings.indexOf(picking));
  };
  // sumGroups is used for its grouping alone: no field is summed, and only the rows of each group
  // are taken.
  return [...sumGroups(pickings, { by, sum: [] }).values()].map(({ rows }) => rows);
}

/** Posts the picking bills of one request, with their tasks. */
export function createTasks(
  call: Call,
  pickings: Picking[],
  options: TaskOptions,
): { bills: Bill[]; waves: PickingWave[] } {
  if (!pickings.length) throw nothingChosen();
  const { set } = call;
  const book = bookOf(set);
  const author = authorOf(call);
  const pickingOptions = {
    pickerId: String(options.assignStaffId ?? ''),
    locationIds: options.specifiedLocatIds?.map(String),
  };
  const tasks = groupsOf(set, pickings, String(options.combineFlag) === 'true').map((group, index) => {
    // The hashkey goes with the first group only. With it on each group, one request would submit
    // the same key several times.
    const submission = index ? author : { ...author, hashkey: options.hashkey };
    const bills = createPickings(book, set, group, submission, pickingOptions);
    // The bills of a group share one task, so the first bill is enough to find it.
    return { bills, wave: waveOf(set, bills[0]!)! };
  });
  // Tasks are started after the bills of all groups are posted. A missing mode gives NaN, which
  // starts nothing.
  if (Number(options.pickingSmartMode)) {
    for (const { wave } of tasks) startTask(book, set, wave, author);
  }
  return { bills: tasks.flatMap(({ bills }) => bills), waves: tasks.map(({ wave }) => wave) };
}

function refuseUnapproved({ source, line }: { source: Bill; line: LineInput }) {
  // Compares the id of the order line that the picking line follows. An order without any approved
  // lines has no list and is refused too.
  if (source.marks.approvedLineIds?.includes(line.source?.lineId ?? '')) return;
  throw new Refusal([
    `订单${source.billno}有未审核的明细`,
    `Order ${source.billno} has lines that were not approved.`,
  ]);
}

/** Posts a picking bill per row, after all rows have been checked. */
export function postRequestedPickings(call: Call, request: PickingRequest) {
  const { set } = call;
  const book = bookOf(set);
  // Comes before the lines are checked: otherwise a request sent twice could be refused because
  // its goods are already being picked, which hides the real reason.
  book.refuseRepeat(request.hashkey);
  const linesOf = chosenLines(book, saleOrderKind, saleKind);
  const pickings = request.rows.map(({ invId, items }): Picking => {
    const lines = linesOf(items);
    if (!lines[0]) throw nothingChosen();
    // The order of the first line gives the customer, shop and remark for the whole bill. What is
    // left in `source` is needed for its stock shop below.
    const { id: sourceId, partnerId, shopId, remark, ...source } = lines[0].source;
    // The warehouse of the request goes before that of the row, and || also passes over an empty
    // text. If neither is named, the goods come from the stock shop of the order.
    const warehouseId = request.targetInvId || invId;
    const stockShopId = warehouseId ? stockShopOf(set, String(warehouseId)) : source.stockShopId;
    if (needsLineApproval(set, stockShopId)) lines.forEach(refuseUnapproved);
    return {
      billType: PickingBillType.Order,
      sourceId,
      partnerId,
      shopId,
      stockShopId,
      remark,
      lines: lines.map(({ line }) => line),
    };
  });
  return createTasks(call, pickings, request);
}
