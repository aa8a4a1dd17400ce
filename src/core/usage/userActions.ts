import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { RequestRecord } from '@client/base/request/requestConfig';
import type { Id } from '@client/contract/session';

export interface ProductInfo {
  sessionId?: string;
  /** Device code. */
  deviceNo?: string;
  sn?: Id;
}

export interface UserActions {
  init(productInfo: ProductInfo, callbacks: { log(text: string): void }): void;
  recordFetchTime(record: RequestRecord): void;
}

/** The record of how the client is used, which is reported once a day. */
export const userActions = new ServiceSlot<UserActions>('UserActionSvc');
