/*
 * Lists the mobile numbers that may log in, under one tab for main and one for sub accounts, and
 * leads on to a number's details or to linking a new number. The page holds no data of its own:
 * the tab, the rows and the opened number live in a module store, which the details page reads
 * too. Two screens wrap the same component and differ in their store class and routes. Linking or
 * unlinking a number emits an event, on which the page loads again.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import type { AuthorisedMobile } from '@client/contract/accountSets';
import { AuthType } from '@client/contract/values';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { PlainRouteName } from '@/core/navigation/RouteParamList';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AuthcodeProStore, AuthcodeStore } from './AuthcodeStore';
import { MobileRow } from './MobileRow';

type ManagerProps = ScreenProps<'AuthcodeManager' | 'AuthcodeManagerPro'>;

/**
 * The routes in which the two screens differ. Neither is given the chosen number, since that
 * travels through the store.
 */
interface EditionRoutes {
  detailsRoute: PlainRouteName;
  bindRoute: PlainRouteName;
}

/**
 * Indexed by tab position, so the order must match the tabs in the store's dataSource: index 0 is
 * the main accounts, index 1 the sub accounts.
 */
const TAB_TYPES = [AuthType.AuthTypeMain, AuthType.AuthTypeSub];

/** The mobile numbers that may log in, by their kind. */
const AuthcodeManager = observer(function AuthcodeManager(props: ManagerProps & EditionRoutes) {
  const { navigation, route, detailsRoute, bindRoute } = props;
  const store = useModuleStore<AuthcodeStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  // Loads the rows of the current tab and the counts of both tabs. Only the list needs a catch,
  // because loadAuthCount handles its own errors. The callback is stable per store, so the effect
  // below does not run again on each render.
  const load = useCallback(() => {
    store.loadAuthList().catch(alertHelper.alert);
    store.loadAuthCount();
  }, [store]);
  useEffect(load, [load]);
  // After a removal, the reload also refreshes or clears the store's currentItem, which a details
  // page on top of this one displays.
  useEvent(EventBus, EventTypes.AuthCodeChangedEvent, load);

  const chooseTab = (index: number) => {
    // The kind must be set first, because loadAuthList reads it from the store. If the user
    // switches tabs quickly, the store drops the answer for the earlier tab.
    store.setAuthType(TAB_TYPES[index]!);
    store.loadAuthList().catch(alertHelper.alert);
  };
  const open = (mobile: AuthorisedMobile) => {
    // Set before navigating, because the details page takes its number from currentItem and gets
    // no route parameter.
    store.setCurrentItem(mobile);
    navigation.navigate(detailsRoute);
  };
  // In this mode the header has no home item, its right item leads to PhoneLogin instead of the
  // staff list, and a hint shows while there are no rows.
  const isFirstBind = route.params?.isFirstBind;

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_mine.authorisedMobiles')}
        needHomeBackItem={!isFirstBind}
        rightItem={isFirstBind ? t('_login.signIn') : t('_login.staff')}
        onRightItemClick={() => navigation.navigate(isFirstBind ? 'PhoneLogin' : 'SellerAuthList')}
      />
      <TabsView
        items={store.dataSource}
        activeItemIndex={TAB_TYPES.indexOf(store.authType)}
        onTabItemClick={chooseTab}
        containerStyle={styles.tabs}
      />
      {isFirstBind && !store.sections.length && <EText style={styles.hint}>{t('_login.firstBind')}</EText>}
      <FlatList
        data={store.sections}
        keyExtractor={({ mobile }) => mobile}
        contentContainerStyle={styles.rows}
        ListHeaderComponent={
          store.sections.length ? (
            <EText style={styles.count}>{t('_login.linkedCount', { count: store.authedCount })}</EText>
          ) : null
        }
        ListEmptyComponent={<EmptyView desc={t('_login.noMobiles')} />}
        renderItem={({ item }) => <MobileRow mobile={item} onPress={() => open(item)} />}
      />
      <FootBar underForm>
        <Button kind="main" text={t('_login.addMobile')} onPress={() => navigation.navigate(bindRoute)} />
      </FootBar>
    </View>
  );
});

/**
 * The store class must be the one that the details screen behind detailsRoute uses, or that screen
 * would find no currentItem.
 */
export const AuthcodeManagerScreen = withModuleStore(
  (props: ManagerProps) => (
    <AuthcodeManager {...props} detailsRoute="AccountAuthList" bindRoute="BindStaff" />
  ),
  AuthcodeStore,
);

export const AuthcodeManagerProScreen = withModuleStore(
  (props: ManagerProps) => (
    <AuthcodeManager {...props} detailsRoute="AuthcodeDetailsPro" bindRoute="BindStaffPro" />
  ),
  AuthcodeProStore,
);

/**
 * With flexGrow the list's content is at least as tall as the list, which gives the empty view the
 * whole height.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    tabs: { backgroundColor: colors.primaryBackgroundColor },
    hint: {
      padding: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.orangeColor,
      backgroundColor: colors.lightOrangeBackgroundColor,
    },
    rows: { flexGrow: 1, ...pageColumn },
    count: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
