import type { AccountRow } from '@client/contract/accounts';
import type { UserStore } from '@/core/session/UserStore';
import type { AccountApi } from './AccountApi';
import { isAccountEnabled } from './accountState';

/** Disables an enabled account and enables a disabled one. Bills then offer the accounts that are in use. */
export async function switchAccount(
  api: AccountApi,
  userStore: UserStore,
  account: AccountRow,
): Promise<void> {
  const request = { pk: account.id };
  await (isAccountEnabled(account) ? api.disableAccount(request) : api.enableAccount(request));
  await userStore.loadAccounts();
}
