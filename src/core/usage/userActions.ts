import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { RequestRecord } from '@client/base/request/requestConfig';

export interface UserActions {
  recordFetchTime(record: RequestRecord): void;
}

/** The record of how the client is used, which is reported once a day. */
export const userActions = new ServiceSlot<UserActions>('UserActionSvc');
