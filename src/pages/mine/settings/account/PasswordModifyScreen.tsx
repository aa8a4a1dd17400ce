/*
 * Connects the password form to the store for one's own login, asking for the current password
 * only if the account has one.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { PasswordForm } from './PasswordForm';
import { PasswordModifyStore } from './passwordStores';

function OwnPassword() {
  const store = useLocalStore<PasswordModifyStore>();
  return (
    <PasswordForm asksOldPassword={store.hasPassword} onSubmit={(next, old) => store.change(next, old)} />
  );
}

export const PasswordModifyScreen = withLocalStore(OwnPassword, PasswordModifyStore);
