import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import type { ServerResult } from '@client/contract/operation';
import { type WarehouseHomeData, warehouseHomeOps } from '@client/contract/warehouseHome';

/** The counts of the warehouse home, and how the user arranged its tiles. */
@injectable()
export class WmsHomeApi {
  getAppHomePageData = sender(warehouseHomeOps.data);
  saveAppHomePageConfig = sender(warehouseHomeOps.saveConfig);

  /** The arrangement in the form in which `getAppHomePageData` returns it. */
  async getAppHomePageConfig(params: object = {}): Promise<ServerResult<WarehouseHomeData>> {
    const { data, ...result } = await send(warehouseHomeOps.config, params);
    return { ...result, data: { wmsHomePageConfig: { tds: data?.tds } } };
  }
}
