/*
 * Reads a device parameter by name and overwrites its value in the local database.
 */
import { injectable } from '@client/base/container/storeContainer';
import { DBDeviceParam } from '../entities/DBDeviceParam';
import { BaseDao } from './BaseDao';

@injectable()
export class DeviceParamDao extends BaseDao {
  /** Changes the local copy, which the next synchronisation replaces. */
  async setParam(name: string, val: string): Promise<void> {
    const repo = await this.getRepo(DBDeviceParam);
    // Starts from the stored row to keep its other fields; if there is none, spreading undefined
    // adds nothing.
    await repo.save({ ...(await this.getParam(name)), name, val });
  }

  getParam(name: string): Promise<DBDeviceParam | undefined> {
    return this.findOne(DBDeviceParam, 'name', name);
  }
}
