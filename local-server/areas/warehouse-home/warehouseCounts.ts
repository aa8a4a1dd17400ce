import type { Operation, ServerResult } from '@client/contract/operation';
import { requireGoodsPickingOps, waitingOrderOps } from '@client/contract/ordersToPick';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { transferInOps } from '@client/contract/transfers';
import { PickingOrderType, PickingWaveFlag } from '@client/contract/warehouse';
import type { WarehouseCount } from '@client/contract/warehouseHome';
import type { Call } from '../../core/answer';
import { staff } from '../../seed/organisation';

interface CountedList {
  operation: Operation<never>;
  /** What the client's page sends when it opens; a function gets the user's shop. */
  params?: object | ((shopId: string) => object);
}

/** The list behind each tile. */
const countedLists: { [Count in WarehouseCount]?: CountedList } = {
  waitPickingNum: {
    operation: waitingOrderOps.list,
    params: (targetInvId) => ({ jsonParam: { targetInvId, orderType: PickingOrderType.saleOrder } }),
  },
  pickingTaskNum: {
    operation: pickingTaskOps.list,
    params: (invIds) => ({ jsonParam: { invIds, flags: PickingWaveFlag.Pending } }),
  },
  requireGoodsPickingNum: {
    operation: requireGoodsPickingOps.list,
    params: (invId) => ({ jsonParam: { invId } }),
  },
  transferInNum: { operation: transferInOps.waitingList, params: { jsonparam: { invalidflag: '0' } } },
};

interface CountedResult extends ServerResult<{ count?: number }> {
  count?: number;
}

/** Asks the lists themselves, so that a tile never promises other than its page shows. */
export async function warehouseCounts(call: Call): Promise<{ [Count in WarehouseCount]?: number }> {
  const { depid } = call.set.table(staff).get(call.session.login.staffId);
  const counts = Object.entries(countedLists).map(async ([name, { operation, params }]) => {
    const { count, data }: CountedResult = await call.run(operation.id, {
      curpageno: 1,
      pagesize: 1,
      ...(typeof params === 'function' ? params(depid) : params),
    });
    return [name, count ?? data?.count ?? 0];
  });
  return Object.fromEntries(await Promise.all(counts));
}
