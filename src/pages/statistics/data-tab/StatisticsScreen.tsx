import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { StripScrollView } from '@client/vek-component/layout/StripScrollView';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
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
import type { SectionProps } from './SectionProps';
import { SellerRanking } from './SellerRanking';
import { type SectionItem, StatisticsTabsStore } from './StatisticsTabsStore';

/** The figures of the user's shops, one section at a time. */
const Statistics = observer(function Statistics({ isShown }: SectionProps) {
  const store = useLocalStore<StatisticsTabsStore>();
  const styles = useStyles(getStaticsScrenStyles);
  const isFocused = useScreenFocus();
  const { sectionItems, activeIndex } = store;

  const sections: Record<SectionItem['key'], (props: SectionProps) => ReactElement> = {
    customers: (props) => <CustomerSumView {...props} />,
    goods: (props) => <GoodsSumView {...props} />,
    business: (props) => <BusinessStatisticsView {...props} />,
    sellers: (props) => <SellerRanking {...props} store={store.sellerStore} />,
    purchases: (props) => <PurchaseStatisticsView {...props} />,
  };
  return (
    <View style={styles.page}>
      <StripScrollView role="tablist" style={styles.switcher} contentContainerStyle={styles.items}>
        {sectionItems.map(({ key, title }, index) => {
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
        components={sectionItems.map(({ key }, index) => ({
          key,
          getComponent: () => sections[key]({ isShown: isShown && isFocused && index === activeIndex }),
        }))}
      />
    </View>
  );
});

export const StatisticsScreen = withLocalStore(Statistics, StatisticsTabsStore);
