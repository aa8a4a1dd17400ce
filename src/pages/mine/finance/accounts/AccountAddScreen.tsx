/*
 * Shows the form of one account, new or existing, and works out whether the user may edit it. The
 * screen hands the same store to the form and to `askBeforeLeaving`, so the back button judges the
 * very data that is being edited.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { RecordForm } from '@/components/form-edit/RecordForm';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { AccountEditStore } from './AccountEditStore';

const rights = permissionMap.basicMessage.account;

const AccountAdd = observer(function AccountAdd({ route: { params } }: ScreenProps<'AccountAdd'>) {
  const { t } = useTranslation();
  const store = useLocalStore<AccountEditStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  // The right to add counts only without an id in the params; an account opened by id needs the
  // right to edit. Saving a new account doesn't change the params, so a user who may only add can
  // go on editing it.
  const mayAdd = !params?.id && permissionSvc.hasPermission(rights.add.id);
  // The id in the params is enough for the title "detail", so an existing account has the right
  // title while its model is still loading.
  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader
        titleItem={t(store.model || params?.id ? 'detail' : 'newAccount')}
        onGoBack={askBeforeLeaving(store)}
      />
      <RecordForm
        store={store}
        id={params?.id}
        rights={rights}
        hasPermission={mayAdd || permissionSvc.hasPermission(rights.edit.id)}
      />
    </View>
  );
});

export const AccountAddScreen = withLocalStore(AccountAdd, AccountEditStore);
