import { itemFinderOps } from '@client/contract/itemFinder';
import type { ParamsOf } from '@client/contract/operation';
import { callSub } from '@/core/api/callSub';

/** Finds parcels by the light tags that are bound to them. */
export const LostAndFoundApi = {
  bindPackage: (params: ParamsOf<typeof itemFinderOps.bind>) => callSub(itemFinderOps.bind, params),
  unbindPackage: (params: ParamsOf<typeof itemFinderOps.unbind>) => callSub(itemFinderOps.unbind, params),
  resolvePackage: (params: ParamsOf<typeof itemFinderOps.resolve>) => callSub(itemFinderOps.resolve, params),
  findPackage: (params: ParamsOf<typeof itemFinderOps.find>) => callSub(itemFinderOps.find, params),
  findPackageManual: ({ keyword, candidateKey }: ParamsOf<typeof itemFinderOps.findManual>) =>
    callSub(itemFinderOps.findManual, { keyword, ...(candidateKey && { candidateKey }) }),
  searchByOrder: (params: ParamsOf<typeof itemFinderOps.searchByOrder>) =>
    callSub(itemFinderOps.searchByOrder, params),
  orderSearchCall: (params: ParamsOf<typeof itemFinderOps.orderSearchCall>) =>
    callSub(itemFinderOps.orderSearchCall, params),
  getTagList: (params: ParamsOf<typeof itemFinderOps.tags>) => callSub(itemFinderOps.tags, params),
  getBindingLog: (params: ParamsOf<typeof itemFinderOps.bindingLogs>) =>
    callSub(itemFinderOps.bindingLogs, params),
  getAuditList: (params: ParamsOf<typeof itemFinderOps.audits>) => callSub(itemFinderOps.audits, params),
  getScanLogList: (params: ParamsOf<typeof itemFinderOps.scanLogs>) =>
    callSub(itemFinderOps.scanLogs, params),
};
