import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import type { ParamsOf } from '@client/contract/operation';
import { staffOps } from '@client/contract/staff';

/** Staff and the devices they log in with. */
@singleton()
export class SellerApi {
  editSellerMessage(params: ParamsOf<typeof staffOps.save>) {
    return send(staffOps.save, params);
  }
  disableSeller(params: ParamsOf<typeof staffOps.disable>) {
    return send(staffOps.disable, params);
  }
  enableSeller(params: ParamsOf<typeof staffOps.enable>) {
    return send(staffOps.enable, params);
  }
  getSellerMessage(params: ParamsOf<typeof staffOps.load>) {
    return send(staffOps.load, params);
  }
  getSellerListData(params: ParamsOf<typeof staffOps.list>) {
    return send(staffOps.list, params);
  }

  queryDeviceLoginList(params: ParamsOf<typeof staffOps.devices>) {
    return send(staffOps.devices, params);
  }
  validDeviceLogin(params: ParamsOf<typeof staffOps.validateDevice>) {
    return send(staffOps.validateDevice, params);
  }
  enableDeviceLogin(params: ParamsOf<typeof staffOps.allowDevice>) {
    return send(staffOps.allowDevice, params);
  }
  disableDeviceLogin(params: ParamsOf<typeof staffOps.refuseDevice>) {
    return send(staffOps.refuseDevice, params);
  }
  checkDeviceLogin(params: ParamsOf<typeof staffOps.checkDevice>) {
    return send(staffOps.checkDevice, params);
  }

  /** Staff bound to authorised mobile numbers. */
  getSellerAuthListData(params: ParamsOf<typeof accountSetOps.authorisedStaff>) {
    return send(accountSetOps.authorisedStaff, params);
  }
  addAuthSeller(params: ParamsOf<typeof staffOps.addAuthorised>) {
    return send(staffOps.addAuthorised, params);
  }
}
