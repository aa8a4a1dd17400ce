/*
 * Turns four operations of the performance contract into request functions, which the views call
 * with an empty object.
 */
import { sender } from '@client/base/request/send';
import { performanceOps } from '@client/contract/performance';

export const fetchCommission = sender(performanceOps.figures);
export const fetchBindStatus = sender(performanceOps.bindStatus);
export const fetchQRCode = sender(performanceOps.qrCode);
export const unbindUser = sender(performanceOps.unbind);
