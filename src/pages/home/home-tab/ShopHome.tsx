/*
 * Lays out the shop home: a header with the user's avatar on one side and actions on the other,
 * above the content. The header's entries open their pages through the master navigator, and the
 * search entry depends on the kind of account.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { UserAvatar } from '@/components/user-avatar/UserAvatar';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { AppModeButton } from '@/pages/home/app-mode/AppModeButton';
import { VEKHome } from '@/pages/home/home-content/VEKHome';
import type { TabsViewPageStore } from './TabsViewPageStore';

/** The home of the shop mode with its header. */
export const ShopHome = observer(function ShopHome() {
  // The store is imported only as a type and is found in the surrounding local store, so this
  // component has to be rendered below HomeTab.
  const store = useLocalStore<TabsViewPageStore>();
  const { t } = useTranslation();
  // A check account gets no search button, while the messages and the mode switch remain for it.
  return (
    <>
      <NavigationHeader
        titleItem={<UserAvatar style={styles.avatar} onClick={() => master_navigate('PersonalCenter')} />}
        rightItem={
          <View style={styles.actions}>
            {!store.userStore.isCheckAccount && (
              <HeaderIcon
                name="search"
                label={t('search').trim()}
                onPress={() => master_navigate('AggregateSearch')}
              />
            )}
            <HeaderIcon
              name="bell"
              label={t('_desktop.messages')}
              onPress={() => master_navigate('HomeMessageList')}
            />
            <AppModeButton />
          </View>
        }
      />
      <VEKHome />
    </>
  );
});

const styles = StyleSheet.create({
  avatar: { marginLeft: 10 },
  actions: { flexDirection: 'row', alignItems: 'center' },
});
