/*
 * Shows the form for adding or changing a staff member of a given account set, then hands the
 * saved person to the page that opened it. The route's parameters go into the form store, while
 * the departments and roles to choose from are loaded through the user store. Saving checks the
 * required fields, sends the record, calls the completion handler and goes back, in that order.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { SellerAuthEditStore } from './SellerAuthEditStore';
import { STAFF_EDIT } from './staffEdit';

const SellerAuthAdd = observer(function SellerAuthAdd({
  navigation,
  route: { params },
}: ScreenProps<'SellerAuthAdd'>) {
  const store = useLocalStore<SellerAuthEditStore>();
  const userStore = useGlobalData(UserStore);
  const permissionSvc = useGlobalData(PermissionSvc);
  const { t } = useTranslation();

  useEffect(() => {
    // The store needs these parameters when saving, because a new staff member is sent with their
    // epid.
    store.routeParams = params;
    store.setID(params.id);
    toast.loading();
    // Loads the choices of the account set being edited. If that fails, a message takes the place
    // of the loading toast and the form stays open.
    userStore.loadAuthDepRoleData(params.epid).then(
      () => toast.dismiss(),
      () => toast.show(t('loadDepartmentsAndRolesFailed')),
    );
  }, [store, userStore, params, t]);

  const save = async () => {
    // If a required field is missing, its title is named in a toast and nothing is sent.
    const { enable, requireItem } = store.canSaveDetail;
    if (!enable) {
      toast.show(t('inputHintPrefix') + requireItem?.title);
      return;
    }
    const saved = await runWithLoading(() => store.save(), { success: t('recordSaved') });
    // After a failure the form stays open with its entries, and the handler is not called.
    if (!saved.ok) return;
    const { pk = '' } = saved.value;
    // Read after saving, because the store sets jsonparam once the request has succeeded. It holds
    // the values that were sent.
    const { name = '', mobile = '' } = store.jsonparam;
    params.completeHandler?.({ id: pk, name, mobile });
    navigation.goBack();
  };

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t(params.id ? '_org.editStaff' : 'addStaff')}
        statusBarStyle="dark-content"
        onGoBack={askBeforeLeaving(store)}
      />
      <FormEditView
        store={store}
        onSave={save}
        bottoms={[
          {
            title: t('save'),
            type: 'important',
            hasPermission: permissionSvc.hasPermission(STAFF_EDIT),
            handler: save,
          },
        ]}
      />
    </View>
  );
});

export const SellerAuthAddScreen = withLocalStore(SellerAuthAdd, SellerAuthEditStore);

const styles = StyleSheet.create({ page: { flex: 1 } });
