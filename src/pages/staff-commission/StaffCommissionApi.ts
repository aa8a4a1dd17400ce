/*
 * Gathers the commission requests in one injectable singleton, so that stores and components get
 * them from the container instead of importing the functions; each field is the request function
 * itself, with nothing added.
 */
import { singleton } from '@client/base/container/storeContainer';
import * as requests from '@client/vek-commission/commissionApi';

@singleton()
export class StaffCommissionApi {
  findPerfsList = requests.findPerfsList;
  getPerfInfo = requests.getPerfInfo;
  getPerfInfoNew = requests.getPerfInfoNew;
  findPerfRules = requests.findPerfRules;
  getPerfRuleInfo = requests.getPerfRuleInfo;
  getUnDeletePerfRuleInfo = requests.getUnDeletePerfRuleInfo;
  saveOrUpdatePerfRule = requests.saveOrUpdatePerfRule;
  deletePerfRule = requests.deletePerfRule;
  undeletePerfRule = requests.undeletePerfRule;
  cancelPerfRule = requests.cancelPerfRule;
}
