import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';

/** Settlement accounts of one shop. */
export const fetchAccountList = (params: ParamsOf<typeof userDataOps.accounts>) =>
  send(userDataOps.accounts, params);
