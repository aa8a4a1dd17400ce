/*
 * Shows a tab bar above one of two pages of report links. A press on a tab stores its index, and
 * the observer then renders the matching page.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { InformationAnalysisStore } from './InformationAnalysisStore';
import { CreditPage, StatementPage } from './ReportEntries';

const InformationAnalysis = observer(function InformationAnalysis() {
  const store = useLocalStore<InformationAnalysisStore>();
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const { tabItems, activeIndex } = store;
  // The tabs share the window width equally. The choice goes by position, so index 0 has to stay
  // the statement tab in `tabItems`. Switching unmounts the other page, and its scroll position
  // goes with it.
  return (
    <View style={{ flex: 1, backgroundColor: colors.primaryGroupBackgroundColor }}>
      <TabsView
        items={tabItems}
        activeItemIndex={activeIndex}
        itemWidths={tabItems.map(() => width / tabItems.length)}
        onTabItemClick={(index) => store.setActiveIndex(index)}
      />
      {activeIndex === 0 ? <StatementPage /> : <CreditPage />}
    </View>
  );
});

/** Links to all reports. */
export const InformationAnalysisScreen = withLocalStore(InformationAnalysis, InformationAnalysisStore);
