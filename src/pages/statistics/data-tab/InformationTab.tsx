/*
 * Shows the header with the inner tabs and, below it, the page of the active one. InformationStore
 * supplies both the tab items and the active index; a tab click only changes that index, and the
 * observer then renders the other page. The keys of the pages decide when a page is thrown away
 * and created again.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { InformationAnalysisScreen } from '../analysis-tab/InformationAnalysisScreen';
import { InformationStore } from './InformationStore';
import { StatisticsScreen } from './StatisticsScreen';

const Information = observer(function Information() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<InformationStore>();
  const { tabItems, activeIndex } = store;
  // Joined in order, so shops 3 and 2 give '3,2'; a shop added, removed or moved gives another
  // text. A general manager has the constant 'all' instead of a list.
  const { isGM, showShopData } = useGlobalData(UserStore);
  // The pages take their texts and the user's shops when they are created. Another shop or job role may have others.
  const ownShops = isGM ? 'all' : showShopData.map(({ id }) => id).join();
  // With a single permitted tab the condition yields false and the header shows no tabs. Header
  // and pages are built from the same filtered tabItems, which is what lets one index serve both.
  return (
    <View style={styles.page}>
      <NavigationHeader
        leftItemHidden
        titleItem={t('data')}
        rightItem={
          tabItems.length > 1 && (
            <TabsView
              items={tabItems}
              activeItemIndex={activeIndex}
              tabContainerStyle={styles.tabs}
              onTabItemClick={(index) => store.setActiveIndex(index)}
            />
          )
        }
      />
      <LazyShowView
        currentIndex={activeIndex}
        components={tabItems.map(({ key }) => ({
          key,
          // A changed key makes React discard the page with its stores and mount a new one. The
          // analysis page is keyed by the locale alone, so a change of shops doesn't reset it.
          getComponent: () =>
            key === 'statistics' ? (
              <StatisticsScreen key={`${i18n.locale} ${ownShops}`} />
            ) : (
              <InformationAnalysisScreen key={i18n.locale} />
            ),
        }))}
      />
    </View>
  );
});

/** The main tab with the shop's figures and links to all reports. */
export const InformationTab = withLocalStore(Information, InformationStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    tabs: { borderBottomWidth: 0 },
  });
