/*
 * Shows the form for a shop, empty for a new one or filled when the route has an id. The fields,
 * loading and saving come from `ShopEditStore`, which `RecordForm` drives; this page adds the
 * header, the rights and what happens after a save.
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
import { ShopEditStore } from './ShopEditStore';

const rights = permissionMap.basicMessage.shop;

const ShopAdd = observer(function ShopAdd({ navigation, route: { params } }: ScreenProps<'ShopAdd'>) {
  const { t } = useTranslation();
  const store = useLocalStore<ShopEditStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  // The right to add counts only without an id, so it does not open an existing shop for editing.
  const mayAdd = !params?.id && permissionSvc.hasPermission(rights.add.id);

  // The caller is told first, while this page is still open. Going back is skipped if there is no
  // page behind it.
  function onSaved() {
    params?.completeHandler?.();
    if (navigation.canGoBack()) navigation.goBack();
  }

  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader
        titleItem={t(store.model ? 'shopDetails' : 'detail')}
        onGoBack={askBeforeLeaving(store)}
      />
      <RecordForm
        store={store}
        id={params?.id}
        rights={rights}
        hasPermission={mayAdd || permissionSvc.hasPermission(rights.edit.id)}
        onSaved={onSaved}
      />
    </View>
  );
});

export const ShopAddScreen = withLocalStore(ShopAdd, ShopEditStore);
