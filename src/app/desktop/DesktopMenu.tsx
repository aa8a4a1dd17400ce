/*
 * Draws a column with the user's avatar on top, the main tabs in a scrolling list, and buttons for
 * switching shops and for messages below. The tabs come from `useVekTabs` and the highlighted one
 * from `useActiveTab`, so a press only navigates and the highlight follows from the navigation
 * state.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { LEFT_MENU_WIDTH, PAGE_GAP } from '@client/base/window/desktopFrame';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useVekTabs } from '@/app/navigators/useVekTabs';
import { switchShop } from '@/components/switch-shop/showSwitchShop';
import { TabBarIcon } from '@/components/tab-bar/TabBarIcon';
import { tabColor } from '@/components/tab-bar/tabColor';
import { UserAvatar } from '@/components/user-avatar/UserAvatar';
import { detail_push, master_navigate } from '@/core/navigation/masterDetailNav';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useActiveTab } from './useActiveTab';

/** The main tabs at the left edge of the desktop frame. */
export const DesktopMenu = observer(function DesktopMenu() {
  const { t } = useTranslation();
  // A tab's `name` is its key, is compared with the active tab and is passed as the `screen`
  // inside `HomeTab`, so it must be the name of a screen there.
  const tabs = useVekTabs();
  const activeTab = useActiveTab();
  // The right to change shops is read while rendering inside `observer`, so the shop button can
  // come and go when the observed parameters change.
  const bizParamsStore = useGlobalData(BizParamsStore);
  // The avatar and the two buttons lie outside the scroll view and stay in place when the tabs do
  // not fit the height.
  return (
    <View style={styles.menu}>
      <UserAvatar style={styles.avatar} onClick={() => master_navigate('PersonalCenter')} />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.items} role="tablist">
        {tabs.map(({ name, options }) => (
          <Pressable
            key={name}
            role="tab"
            aria-selected={name === activeTab}
            style={styles.item}
            onPress={() => masterNavigator.navigateFromMenu('HomeTab', { screen: name })}
          >
            <TabBarIcon name={name} focused={name === activeTab} />
            <EText numberOfLines={2} style={[styles.title, { color: tabColor(name === activeTab) }]}>
              {options.tabBarLabel}
            </EText>
          </Pressable>
        ))}
      </ScrollView>
      {bizParamsStore.canChangeShop() && (
        <HeaderIcon name="shop" label={t('_shop.switch')} onPress={switchShop} testID="desktop_shop" />
      )}
      <HeaderIcon
        name="bell"
        label={t('_desktop.messages')}
        onPress={() => detail_push('IMWebView')}
        testID="desktop_messages"
      />
    </View>
  );
});

/**
 * An item takes 66 plus a margin of 24, so 90 for each tab. The fixed height leaves room for a
 * title of two lines without moving the tabs below it.
 */
const styles = StyleSheet.create({
  menu: {
    width: LEFT_MENU_WIDTH,
    marginRight: PAGE_GAP,
    paddingVertical: 44,
    alignItems: 'center',
    backgroundColor: '#fff',
  },
  avatar: { marginBottom: 24 },
  items: { width: LEFT_MENU_WIDTH, paddingBottom: 80 },
  item: { width: '100%', height: 66, marginBottom: 24, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 10, textAlign: 'center' },
});
