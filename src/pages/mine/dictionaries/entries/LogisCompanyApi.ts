/*
 * Binds the list, load and save operations for logistics companies to request functions on one
 * shared instance.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { logisCompanyOps } from '@client/contract/logisCompanies';

@singleton()
export class LogisCompanyApi {
  fetchLogisList = sender(logisCompanyOps.list);
  fetchLogisDetail = sender(logisCompanyOps.load);
  saveLogisDetail = sender(logisCompanyOps.save);
}
