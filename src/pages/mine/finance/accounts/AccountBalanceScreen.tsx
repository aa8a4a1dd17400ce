/*
 * Shows the balances of the accounts in the general table screen, fed by a store from
 * `withLocalStore`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { AccountBalanceStore } from './AccountBalanceStore';

export const AccountBalanceScreen = withLocalStore(
  () => <PageTableScreen store={useLocalStore<AccountBalanceStore>()} />,
  AccountBalanceStore,
);
