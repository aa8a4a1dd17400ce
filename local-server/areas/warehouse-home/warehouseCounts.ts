import type { Operation, ServerResult } from '@client/contract/operation';
import { transferInOps } from '@client/contract/transfers';
import type { WarehouseCount } from '@client/contract/warehouseHome';
import type { Call } from '../../core/answer';

interface CountedList {
  operation: Operation<never>;
  /** What the client's page sends when it opens. */
  params?: object;
}

/** The list behind each tile. */
const countedLists: { [Count in WarehouseCount]?: CountedList } = {
  transferInNum: { operation: transferInOps.waitingList, params: { jsonparam: { invalidflag: '0' } } },
};

interface CountedResult extends ServerResult<{ count?: number }> {
  count?: number;
}

/** Asks the lists themselves, so that a tile never promises other than its page shows. */
export async function warehouseCounts(call: Call): Promise<{ [Count in WarehouseCount]?: number }> {
  const counts = Object.entries(countedLists).map(async ([name, { operation, params }]) => {
    const { count, data }: CountedResult = await call.run(operation.id, {
      curpageno: 1,
      pagesize: 1,
      ...params,
    });
    return [name, count ?? data?.count ?? 0];
  });
  return Object.fromEntries(await Promise.all(counts));
}
