import { decimalMath } from '@client/base/math/decimalMath';
import { groupBy } from '@client/base/util/groupBy';
import { isIdSet } from '@client/base/util/isIdSet';
import type { LineToPick, OrderToPick } from '@client/contract/ordersToPick';
import type { ChosenLine, LineGroup } from '@client/vek-component/line-choice/LineChoice';

/** The lines of one style of an order. */
export interface StyleToPick
  extends Pick<LineToPick, 'styleId' | 'styleCode' | 'styleName' | 'fileIds' | 'imgUrls'> {
  planNum: number;
  pickableNum: number;
  replenishFlag: boolean;
}

/** What a group's row shows: an order, or one of its styles. */
export type HeadToPick<Order> = { order: Order; style?: undefined } | { order: Order; style: StyleToPick };

export type OrderGroup<Line, Order> = LineGroup<Line, HeadToPick<Order>>;

/** The id of a line that does not name its order. Copies of the line keep this property, and requests leave it out. */
const ownId = Symbol('lineId');

export const lineIdOf = (line: LineToPick & { [ownId]?: string }): string =>
  line[ownId] ?? `${line.orderId}_${line.orderDetId}`;

/**
 * Gives ids to the lines that do not name their order. A line keeps its id when orders that were listed one by one are
 * listed as one row, or the reverse.
 */
export function lineIdentifier() {
  const known = new Map<string, string>();
  const idIn = (order: OrderToPick, { orderDetId }: LineToPick) => {
    const ids = order.id.split(',').map((orderId) => `${orderId}_${orderDetId}`);
    const id = ids.map((one) => known.get(one)).find(Boolean) ?? ids.join();
    for (const one of ids) if (!known.has(one)) known.set(one, id);
    return id;
  };
  return (order: OrderToPick): OrderToPick => ({
    ...order,
    items: (order.items ?? []).map((line) =>
      isIdSet(line.orderId) ? line : { ...line, [ownId]: idIn(order, line) },
    ),
  });
}

function styleGroup<Line extends LineToPick, Order>(
  id: string,
  order: Order,
  lines: readonly Line[],
): OrderGroup<Line, Order> {
  const { styleId, styleCode, styleName, fileIds, imgUrls } = lines[0]!;
  const style = {
    styleId,
    styleCode,
    styleName,
    fileIds,
    imgUrls,
    planNum: decimalMath.plus(0, ...lines.map(({ planNum }) => planNum)),
    pickableNum: decimalMath.plus(0, ...lines.map(({ pickableNum }) => pickableNum)),
    replenishFlag: lines.some(({ replenishFlag }) => Number(replenishFlag) === 1),
  };
  return { id: `spu_${id}_${styleId}`, head: { order, style }, lines };
}

/** Groups the lines of orders by style, in the order of the style ids. */
export function formatPickList<Line extends LineToPick, Order extends OrderToPick<Line>>(
  orders: readonly Order[],
): OrderGroup<Line, Order>[] {
  return orders.map((order) => {
    const groups = [...groupBy(order.items ?? [], ({ styleId }) => String(styleId))]
      .sort(([a], [b]) => Number(a) - Number(b))
      .map(([, lines]) => styleGroup(order.id, order, lines));
    return { id: `order_${order.id}`, head: { order }, groups };
  });
}

/** The orders with their chosen lines, of which `planNum` is the chosen quantity. */
export function buildPickingOrders<Line extends LineToPick, Order extends OrderToPick<Line>>(
  orders: readonly Order[],
  chosen: readonly ChosenLine<Line>[],
): Order[] {
  const quantities = new Map(chosen.map(({ line, quantity }) => [lineIdOf(line), quantity]));
  return orders.flatMap((order) => {
    const items = (order.items ?? []).flatMap((line) => {
      const planNum = quantities.get(lineIdOf(line)) ?? 0;
      return planNum > 0 ? { ...line, planNum } : [];
    });
    return items.length ? [{ ...order, items }] : [];
  });
}
