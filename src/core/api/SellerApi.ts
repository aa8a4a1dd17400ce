import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import { type StaffRecord, staffOps } from '@client/contract/staff';

/** Staff and the devices they log in with. */
@singleton()
export class SellerApi {
  editSellerMessage = sender(staffOps.save);
  disableSeller = sender(staffOps.disable);
  enableSeller = sender(staffOps.enable);
  getSellerMessage = sender(staffOps.load);
  getSellerListData = sender(staffOps.list);

  queryDeviceLoginList = sender(staffOps.devices);
  validDeviceLogin = sender(staffOps.validateDevice);
  enableDeviceLogin = sender(staffOps.allowDevice);
  disableDeviceLogin = sender(staffOps.refuseDevice);
  checkDeviceLogin = sender(staffOps.checkDevice);

  /** Staff bound to authorised mobile numbers. */
  getSellerAuthListData = sender(accountSetOps.authorisedStaff);
  addAuthSeller = sender(staffOps.addAuthorised);

  /** The record to edit, without the display address, which is never sent. */
  async getSellerRecord(pk: string): Promise<StaffRecord> {
    const { fileidUrl: _, ...staff } = await this.getSellerMessage({ pk, action: 'edit' });
    return staff;
  }
}
