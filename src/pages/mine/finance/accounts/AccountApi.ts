/*
 * Binds the account requests of the contract to functions that the stores share. Disabling and
 * enabling are separate requests, so the caller has to choose by the account's present state.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { accountOps } from '@client/contract/accounts';

/** The settlement accounts of the shops. */
@singleton()
export class AccountApi {
  readonly getAccountListData = sender(accountOps.list);
  readonly getAccountMessage = sender(accountOps.load);
  readonly editAccountMessage = sender(accountOps.save);
  readonly disableAccount = sender(accountOps.disable);
  readonly enableAccount = sender(accountOps.enable);
  readonly fetchAccountBalanceList = sender(accountOps.balances);
}
