/*
 * Shows the accounts as a plain table, where a press opens the account form and a swipe enables or
 * disables an account. The page starts the loads itself: when it gets the focus and after a switch
 * that succeeded.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { AccountListViewStore } from './AccountListViewStore';

function AccountListView({ navigation }: ScreenProps<'AccountListView'>) {
  const { t } = useTranslation();
  const store = useLocalStore<AccountListViewStore>();
  // Should stay the same between renders, because the focus effect below runs again whenever its
  // callback changes.
  const load = useListLoad(store);
  // The account form does not tell its opener about a save.
  useFocusEffect(useCallback(() => void load(true), [load]));
  return (
    <PageTableScreen
      title={t('_finance.accounts')}
      store={store}
      onAddBtnClick={() => navigation.navigate('AccountAdd')}
      onItemClick={({ originData: { id } }) => navigation.navigate('AccountAdd', { id })}
      onSwipeItemClick={async (row) => {
        // The row is passed on whole, and the store takes the account out of its `originData`. The
        // list is loaded again only if `ok` is true, since a failed request gives no reason to
        // replace the rows.
        const { ok } = await runWithLoading(() => store.disableAccount(row), {
          success: t('operateSuccess'),
        });
        if (ok) await load(true);
      }}
    />
  );
}

export const AccountListViewScreen = withLocalStore(AccountListView, AccountListViewStore);
