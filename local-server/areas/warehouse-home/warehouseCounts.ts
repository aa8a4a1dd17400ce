/*
 * Computes the numbers on the tiles of the warehouse home page. Each entry of `countedLists` pairs
 * a list operation with the filter for waiting work, and `warehouseCounts` runs them all through
 * `call.run` for the user's shop and keeps only the counts.
 */
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import type { Operation, ServerResult } from '@client/contract/operation';
import { requireGoodsPickingOps, waitingOrderOps } from '@client/contract/ordersToPick';
import { pickingBillOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { ReturnNoticeState } from '@client/contract/returnNotices';
import { transferInOps } from '@client/contract/transfers';
import { PickingBillFlag, PickingOrderType, PickingWaveFlag } from '@client/contract/warehouse';
import type { WarehouseCount } from '@client/contract/warehouseHome';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { deliversSeparately } from '../../core/deliversSeparately';
import { ownShop } from '../goods/styleRecord';

interface CountedList {
  operation: Operation<never>;
  /** The filter of what waits to be done. Most of the client's pages open with it. */
  paramsFor(invId: string, set: AccountSet): Record<string, unknown>;
}

/** The list behind each tile. */
const countedLists: Record<WarehouseCount, CountedList> = {
  waitPickingNum: {
    operation: waitingOrderOps.list,
    // An account set that delivers separately picks from owed goods, others straight from sale
    // orders, so the order type has to be chosen at each call.
    paramsFor: (targetInvId, set) => {
      const orderType = deliversSeparately(set) ? PickingOrderType.owedGoods : PickingOrderType.saleOrder;
      return { jsonParam: { targetInvId, orderType } };
    },
  },
  pickingTaskNum: {
    operation: pickingTaskOps.list,
    paramsFor: (invIds) => ({ jsonParam: { invIds, flags: PickingWaveFlag.Pending } }),
  },
  requireGoodsPickingNum: {
    operation: requireGoodsPickingOps.list,
    paramsFor: (invId) => ({ jsonParam: { invId } }),
  },
  sendGoodsNum: {
    operation: pickingBillOps.list,
    paramsFor: (targetInvId) => ({ jsonParam: { targetInvId, flagList: [PickingBillFlag.Picked] } }),
  },
  transferInNum: {
    operation: transferInOps.waitingList,
    paramsFor: () => ({ jsonparam: { invalidflag: '0' } }),
  },
  receiveReturnNum: {
    operation: returnOrderOps.list,
    paramsFor: () => ({ jsonParam: { flag: ReturnNoticeState.open } }),
  },
};

/**
 * Some lists may give the count beside `data` and others inside it, so both places are typed.
 */
interface CountedResult extends ServerResult<{ count?: number }> {
  count?: number;
}

/** Asks the lists themselves, so that a tile agrees with what its page lists as waiting. */
export async function warehouseCounts(call: Call): Promise<Record<string, number>> {
  const invId = ownShop(call);
  const counts = Object.entries(countedLists).map(async ([name, { operation, paramsFor }]) => {
    // Only the count is used, so one row per page is enough.
    const page = { curpageno: 1, pagesize: 1 };
    const { count, data }: CountedResult = await call.run(operation.id, {
      ...page,
      ...paramsFor(invId, call.set),
    });
    // The outer count wins even if it is 0, since `??` skips only null and undefined. A list
    // without any count shows 0.
    return [name, count ?? data?.count ?? 0];
  });
  // The lists run concurrently, and a single one that rejects makes the whole result reject.
  return Object.fromEntries(await Promise.all(counts));
}
