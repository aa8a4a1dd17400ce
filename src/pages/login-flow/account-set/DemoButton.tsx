/*
 * Offers demo users a button that loads their account sets, shows them in a list and logs in to
 * the chosen one. The button stays hidden until the demo configuration has arrived.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { AccountSet } from '@client/contract/accountSets';
import { useEffect, useState } from 'react';
import { Button } from '@/components/button/Button';
import { UserStore } from '@/core/session/UserStore';
import { LoginStore } from '../login/LoginStore';
import { showEplistView } from './showEplistView';

const { t } = i18n;

/**
 * Runs after `choose` has finished, as the list's callback, so the `catch` there does not cover
 * it.
 */
async function enter(accountSet: AccountSet) {
  const chosen = { isDemoAccount: true, selectedAccount: accountSet };
  await runWithLoading(() => container.resolve(LoginStore).switchAccount(accountSet, chosen, true), {
    success: t('accountSwitched'),
  });
}

/** Switches to another demo account. Shown only to demo users. */
export function DemoButton() {
  const userStore = useGlobalData(UserStore);
  const [isDemo, setDemo] = useState(false);
  useEffect(() => {
    // Only an explicit `true` shows the button; a missing configuration or any other value keeps
    // it hidden.
    userStore.getDemoConfig().then((config) => setDemo(config?.['isDemoAccount'] === true));
  }, [userStore]);

  const choose = async () => {
    // Covers a failure to load the list, in which case no list opens.
    try {
      const epList = await userStore.loadAccountList();
      showEplistView({ epList, callback: enter, demoFlag: true });
    } catch (error) {
      alertHelper.alert(error as Error);
    }
  };
  return isDemo ? <Button text={t('_login.demoAccounts')} onPress={choose} /> : null;
}
