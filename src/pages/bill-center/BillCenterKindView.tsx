import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useScreenKeyboardOpen } from '@client/base/window/pageSize';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { Tabs } from '@client/vek-component/tabs/Tabs';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { SumsToggled } from '@/components/page-tableview/PageTableView';
import { useSplitTabSync, withSplitTabHost } from '@/components/split-view/splitTabs';
import { AppStore } from '@/core/app/AppStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillCenterKind } from './BillCenterKind';
import { BillCenterKindStore } from './BillCenterKindStore';
import type { BillCenterParams } from './BillCenterParams';
import type { BillCenterStore } from './BillCenterStore';
import type { NavItem } from './NavItem';
import { NavItems } from './NavItems';

interface KindViewProps extends Pick<BillCenterParams, 'tab' | 'filterParams' | 'hideTabs'> {
  kind: BillCenterKind;
  containerStore: BillCenterStore;
  titleItem: ReactNode;
}

function createStore({ kind, containerStore, tab }: KindViewProps): BillCenterKindStore {
  const store = new (kind.Store ?? BillCenterKindStore)(kind.tabs);
  store.containerStore = containerStore;
  if (tab) store.setTabMode(tab);
  return store;
}

const KindView = observer(function KindView(props: KindViewProps) {
  const { titleItem, filterParams, hideTabs } = props;
  const [store] = useState(() => createStore(props));
  const [areSumsUnfolded, setSumsUnfolded] = useState(false);
  const { tabs, tabMode, activeIndex } = store;
  const { isWms } = useGlobalData(AppStore);
  // The rows of pending bills open forms, which need the whole page. So do bills in the warehouse application.
  const opensPages = tabMode === 'byPending' || (tabMode === 'byBill' && isWms);
  useSplitTabSync(() => store.tabMode, 'byBill', !opensPages);

  return (
    <HeaderPage titleItem={titleItem} rightItem={<HeaderItems store={store} />}>
      {tabs.length === 0 && <NoPermissionView />}
      <SumsToggled value={setSumsUnfolded}>
        <LazyShowView
          currentIndex={activeIndex}
          components={tabs.map(({ key, Body }) => (
            <Body key={key} superStore={store} filterParams={filterParams} />
          ))}
        />
      </SumsToggled>
      {store.isSelectMode ? (
        <BatchBar store={store} />
      ) : (
        !hideTabs && !areSumsUnfolded && <FloatingTabs store={store} />
      )}
    </HeaderPage>
  );
});

interface StoreProps {
  store: BillCenterKindStore;
}

const HeaderItems = observer(function HeaderItems({ store }: StoreProps) {
  const { t } = useTranslation();
  const { isSelectMode, containerStore } = store;
  const selecting: NavItem = {
    key: 'bachAudit',
    type: isSelectMode ? 'title' : 'icon',
    source: 'check',
    text: t(isSelectMode ? 'cancel' : 'batchActions'),
    hidden: store.tabMode !== 'byBill' || !store.batchActions.length,
    hanler: () => store.changeSelectMode(!isSelectMode),
  };
  return <NavItems items={isSelectMode ? [selecting] : [selecting, ...containerStore.navItems]} />;
});

const BatchBar = observer(function BatchBar({ store }: StoreProps) {
  return (
    <CheckBar
      count={store.selectCount}
      isAllChecked={store.isSelectAll}
      onCheckAll={() => store.handleSelectAll(!store.isSelectAll)}
      actions={store.batchActions}
    />
  );
});

const FloatingTabs = observer(function FloatingTabs({ store }: StoreProps) {
  const styles = useStyles(getStyles);
  const { tabItems, activeIndex } = store;
  // Above an on-screen keyboard they would cover the few rows left.
  if (useScreenKeyboardOpen()) return null;
  // Held bills alone must not be taken for saved ones.
  if (tabItems.length < 2 && tabItems[0]?.key !== 'byPending') return null;
  return (
    <View style={styles.tabs} pointerEvents="box-none">
      <Tabs
        data={tabItems.map(({ key, item }) => ({ key, title: item.title }))}
        activeIndex={activeIndex}
        style={styles.bar}
        onItemClick={(_, { key }) => {
          Keyboard.dismiss();
          store.setTabMode(key);
        }}
      />
    </View>
  );
});

/** The lists of one kind of bill. On a pad their rows open beside them. */
export const BillCenterKindView = withSplitTabHost(KindView, { kind: 'bill-editable' });

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    // Above the sums, and below the button that adds a bill.
    tabs: { position: 'absolute', zIndex: 2, right: 0, bottom: 56, left: 0, alignItems: 'center' },
    bar: {
      maxWidth: '96%',
      overflow: 'hidden',
      borderRadius: 22,
      backgroundColor: colors.primaryBackgroundColor,
      boxShadow: `0 2px 8px ${colors.borderShadowColor}`,
    },
  });
