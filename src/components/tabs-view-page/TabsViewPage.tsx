/*
 * Connects a tab bar in the header with the pages below through one store. Taps on a tab and
 * swipes between pages both go to the store, and as an observer the component renders again when
 * the active index changes, so bar and pages stay in step.
 */
import { TabPages } from '@client/vek-component/tabs/TabPages';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { Children, type PropsWithChildren, type ReactNode, useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { NavigationHeaderProps } from '@/components/navigation-header/NavigationHeader';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { TabsViewPageStore } from './TabsViewPageStore';

interface TabsViewPageProps extends Pick<NavigationHeaderProps, 'onGoBack'> {
  /**
   * Its tabs must be in the same order as the children, since one index selects both.
   */
  store: TabsViewPageStore;
  /** The tab to open on. */
  activeIndex?: number;
  /** False for pages with content that scrolls sideways. */
  swipeable?: boolean;
  rightItem?: ReactNode;
}

/** A screen with tabs in its header and one child per tab as its pages. Without pages it says that rights are missing. */
export const TabsViewPage = observer(function TabsViewPage({
  store,
  activeIndex = 0,
  swipeable,
  rightItem,
  onGoBack,
  children,
}: PropsWithChildren<TabsViewPageProps>) {
  const styles = useStyles(getStyles);
  // `toArray` drops null, undefined and booleans, so children that are all switched off by a
  // condition count as no pages.
  const pages = Children.toArray(children);
  // Runs before the screen is painted, so the first tab does not flash up when another is wanted.
  // A negative index, such as -1 from a failed search, becomes 0. A changed `activeIndex` selects
  // again.
  useLayoutEffect(() => store.chooseTab(Math.max(activeIndex, 0)), [store, activeIndex]);

  // The store's methods are handed over as bare functions, so they must work without being called
  // on the store.
  return (
    <HeaderPage
      statusBarStyle="dark-content"
      rightItem={rightItem}
      onGoBack={onGoBack}
      titleItem={
        <TabsView
          items={store.dataSource}
          activeItemIndex={store.activeItemIndex}
          tabContainerStyle={styles.bar}
          tabItemTextStyle={styles.tab}
          activeTextStyle={[styles.tab, styles.activeTab]}
          underlineStyle={styles.underline}
          onTabItemClick={store.chooseTab}
        />
      }
    >
      {pages.length ? (
        <TabPages
          pages={pages}
          active={store.activeItemIndex}
          swipeable={swipeable}
          animated={store.slides}
          onChange={store.followSwipe}
        />
      ) : (
        <NoPermissionView />
      )}
    </HeaderPage>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    bar: { borderBottomWidth: 0, backgroundColor: colors.transparent },
    tab: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
    activeTab: { color: colors.primaryThemeColor },
    underline: { width: 37 },
  });
