/*
 * Lets a user set a staff member's password without knowing the current one, with that person's
 * name, code and phone shown above the fields. If the route's parameters point to the user's own
 * login, the page for one's own password takes its place.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { formatPhone } from '@client/base/util/appUtils';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { type ScreenProps } from '@/core/navigation/Navigation';
import { PasswordForm } from './PasswordForm';
import { PasswordModifyScreen } from './PasswordModifyScreen';
import { PasswordModifySeller } from './passwordStores';

function SellerPassword({ route: { params } }: ScreenProps<'PasswordModifySeller'>) {
  const store = useLocalStore<PasswordModifySeller>();
  // One's own password is never changed without the current one.
  if (store.isOwnLogin(params)) return <PasswordModifyScreen />;
  // `asksOldPassword` is left out, so the form shows no field for it and the callback ignores its
  // second argument.
  return (
    <PasswordForm onSubmit={(password) => store.change(params, password)}>
      <SettingRow label={params.name} note={params.code} value={formatPhone(params.phone)} />
    </PasswordForm>
  );
}

export const PasswordModifySellerScreen = withLocalStore(SellerPassword, PasswordModifySeller);
