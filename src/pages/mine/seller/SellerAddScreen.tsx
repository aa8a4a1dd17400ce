/*
 * Shows the form for adding or editing a staff member; an id in the route makes it an edit. The
 * store holds the form's values, and RecordForm does the loading and saving and reports back
 * through onSaved. From there the result goes either to the caller's handler or back to the
 * previous page. The header menu offers whatever entries the store lists, and only the password
 * entry has an action here.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { SaveResult } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { RecordForm } from '@/components/form-edit/RecordForm';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SellerEditStore } from './SellerEditStore';

const SellerAdd = observer(function SellerAdd({ navigation, route }: ScreenProps<'SellerAdd'>) {
  const { id, name, depid, completeHandler } = route.params ?? {};
  const { t } = useTranslation();
  const store = useLocalStore<SellerEditStore>();

  // Layout effects run before passive ones, so the defaults are in place before a useEffect in the
  // form below can run, even though a child's effects otherwise come before its parent's.
  useLayoutEffect(() => {
    store.defaults = { name, depid };
  }, [store, name, depid]);

  function handleNavMoreDropClick(index: number) {
    // The index fits because the menu titles are made from the same list in the same order; an
    // index outside the list does nothing.
    if (store.navRightItems[index]?.key !== 'editPwd') return;
    navigation.navigate('PasswordModifySeller', {
      code: store.paramOf('code'),
      name: store.paramOf('name'),
      phone: store.paramOf('mobile'),
      userId: store.id,
    });
  }

  const showMenu = () =>
    showBottomModalMenus(
      { topTitle: t('more'), options: store.navRightItems.map(({ title }) => title) },
      handleNavMoreDropClick,
    );

  function onSaved({ pk }: SaveResult) {
    const { name = '', mobile = '', depid = '' } = store.jsonparam;
    // If the answer carries no pk, the id the store already has is used. The handler gets it as a
    // string either way.
    if (completeHandler) completeHandler({ name, mobile, depid, id: String(pk ?? store.id) });
    else if (navigation.canGoBack()) navigation.goBack();
  }

  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader
        titleItem={t(id ? '_org.editStaff' : 'addStaff')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={
          store.navRightItems.length > 0 && <HeaderIcon name="more" label={t('more')} onPress={showMenu} />
        }
      />
      <RecordForm store={store} id={id} rights={permissionMap.basicMessage.staff} onSaved={onSaved} />
    </View>
  );
});

export const SellerAddScreen = withLocalStore(SellerAdd, SellerEditStore);
