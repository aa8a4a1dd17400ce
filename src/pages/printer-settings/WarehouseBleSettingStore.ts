import { injectable } from '@client/base/container/storeContainer';
import { ConnectType } from '@client/contract/printerConfig';
import { BleSettingStore } from './BleSettingStore';

/** The printer settings of the extended warehouse mode. They edit print programs, but add none. */
@injectable()
export class WarehouseBleSettingStore extends BleSettingStore {
  static override moduleName = 'WarehouseBleSetting';
  override readonly modeRoute = 'VAVUzo_SelectPrintModeScreen';
  override readonly connections = [ConnectType.bluetooth, ConnectType.cloud];
  override readonly offersLanguages = false;
  override readonly addsByCode = false;
}
