/*
 * Shows a strip of tabs and, below it, the section that belongs to the chosen one. A press stores
 * the tab's index in the local store; the observer then renders again, and both the highlighted
 * tab and the index given to LazyShowView follow from that one value. Tabs and components are
 * built from the same sectionItems, so an index means the same section in both.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { StripScrollView } from '@client/vek-component/layout/StripScrollView';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import type { ReactElement } from 'react';
import { Pressable, View } from 'react-native';
import { useStyles } from '@/theme/withPropsStyles';
import { BusinessStatisticsView } from './BusinessStatisticsView';
import { CustomerSumView } from './CustomerSumView';
import { GoodsSumView } from './GoodsSumView';
import { getStaticsScrenStyles } from './getStaticsScrenStyles';
import { isTabActive } from './isTabActive';
import { PurchaseStatisticsView } from './PurchaseStatisticsView';
import { SellerRanking } from './SellerRanking';
import { type SectionItem, StatisticsTabsStore } from './StatisticsTabsStore';

/** The figures of the user's shops, one section at a time. */
const Statistics = observer(function Statistics() {
  const store = useLocalStore<StatisticsTabsStore>();
  const styles = useStyles(getStaticsScrenStyles);
  const { sectionItems, activeIndex } = store;

  // Functions instead of elements, so that building this record creates no section yet. The Record
  // type demands an entry for a newly added key; the order on the screen comes from sectionItems,
  // not from here.
  const sections: Record<SectionItem['key'], () => ReactElement> = {
    customers: () => <CustomerSumView />,
    goods: () => <GoodsSumView />,
    business: () => <BusinessStatisticsView />,
    sellers: () => <SellerRanking store={store.sellerStore} />,
    purchases: () => <PurchaseStatisticsView />,
  };
  return (
    <View style={styles.page}>
      <StripScrollView role="tablist" style={styles.switcher} contentContainerStyle={styles.items}>
        {sectionItems.map(({ key, title }, index) => {
          // Compared by key through the active index, so an index outside the list leaves no tab
          // selected.
          const isActive = isTabActive(sectionItems, activeIndex, key);
          return (
            <Pressable
              key={key}
              role="tab"
              aria-selected={isActive}
              testID={`statistics_${key}`}
              style={styles.item}
              onPress={() => store.setActiveIndex(index)}
            >
              <EText style={isActive ? styles.activeTitle : styles.title}>{title}</EText>
              <View style={[styles.bar, isActive && styles.activeBar]} />
            </Pressable>
          );
        })}
      </StripScrollView>
      <LazyShowView
        currentIndex={activeIndex}
        components={sectionItems.map(({ key }) => ({ key, getComponent: sections[key] }))}
      />
    </View>
  );
});

/**
 * The wrapper supplies the store that useLocalStore reads inside, so the bare component is not
 * exported.
 */
export const StatisticsScreen = withLocalStore(Statistics, StatisticsTabsStore);
