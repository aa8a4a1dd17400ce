/*
 * Answers the requests of the warehouse home page: counts together with the saved tiles, the tiles
 * alone, and saving them. Reading and saving both use `homeId`, so they meet in the same row.
 */
import { warehouseHomeOps } from '@client/contract/warehouseHome';
import { answer, type Call } from '../../core/answer';
import { staff } from '../../seed/organisation';
import { warehouseHomes } from '../../seed/userData';
import { warehouseCounts } from './warehouseCounts';
import { workStageAnswers } from './workStageAnswers';

/** Users arrange the tiles for each warehouse, since not every warehouse has the same. */
function homeId({ set, session }: Call): string {
  const { staffId } = session.login;
  // Staff member 101 in shop 2 gets the key "101 2"; after a switch of shop another row applies.
  return `${staffId} ${set.table(staff).get(staffId).depid}`;
}

/**
 * Undefined until the user has saved an arrangement for this warehouse.
 */
const savedTiles = (call: Call) => call.set.table(warehouseHomes).find(homeId(call))?.tds;

export const warehouseHomeAnswers = [
  answer(warehouseHomeOps.data, async (_, call) => ({
    data: { ...(await warehouseCounts(call)), wmsHomePageConfig: { tds: savedTiles(call) } },
  })),
  answer(warehouseHomeOps.config, (_, call) => ({ data: { tds: savedTiles(call) } })),
  answer(warehouseHomeOps.saveConfig, ({ jsonParam: { tds } }, call) => {
    const homes = call.set.table(warehouseHomes);
    const id = homeId(call);
    if (homes.find(id)) homes.change(id, { tds });
    else homes.add({ id, tds });
    return {};
  }),
  ...workStageAnswers,
];
