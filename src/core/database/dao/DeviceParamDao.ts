import { injectable } from '@client/base/container/storeContainer';
import { DBDeviceParam } from '../entities/DBDeviceParam';
import { BaseDao } from './BaseDao';

@injectable()
export class DeviceParamDao extends BaseDao {
  getParam(name: string): Promise<DBDeviceParam | undefined> {
    return this.findOne(DBDeviceParam, 'name', name);
  }
}
