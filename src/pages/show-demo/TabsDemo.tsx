/*
 * Shows the tabs component in its variants: uncontrolled, controlled, with a custom item renderer,
 * and with pages above or below the bar. The two controlled bars share one active index, so a
 * press on either moves both.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DemoPage } from './DemoPage';

/**
 * Translation keys as well as tab keys. The const assertion keeps them as literal types rather
 * than plain strings, and their order sets the index of each tab.
 */
const keys = [
  'today',
  'yesterday',
  'lastTwelveMonths',
  'customerCategory',
  'staffField',
  'salesOrderLabelType',
  'owedGoodsType',
  'contactCustomerService',
  'deviceSettings',
] as const;

export function TabsDemo() {
  const { t } = useTranslation();
  // Starts on 'staffField', the fifth tab, which lies beyond the first few. Bars without
  // activeItemIndex don't follow this state.
  const [active, setActive] = useState(4);
  // Rebuilt on each render so that titles follow the language. Only 'yesterday', at index 1, gets
  // a badge.
  const items = keys.map((key, index) => ({
    key,
    item: { title: t(key), badge: index === 1 ? 12 : undefined },
  }));
  return (
    <DemoPage title="TabsView">
      <TabsView items={items.slice(0, 3)} />
      <TabsView items={items} activeItemIndex={active} onTabItemClick={setActive} />
      <TabsView
        items={items}
        activeItemIndex={active}
        onTabItemClick={setActive}
        underlineStyle={{ width: 20 }}
      />
      <TabsView
        items={items.slice(0, 4)}
        renderItemHandler={({ title }, _, index) => <EText>{`${index + 1}. ${title}`}</EText>}
      />
      {(['top', 'bottom'] as const).map((position) => (
        <TabsView
          key={position}
          items={items.slice(0, 4)}
          tabBarPosition={position}
          containerStyle={styles.pages}
        >
          {items.slice(0, 4).map(({ key, item }) => (
            <View key={key} style={styles.page}>
              <EText>{item.title}</EText>
            </View>
          ))}
        </TabsView>
      ))}
    </DemoPage>
  );
}

/**
 * The tab container is held at 160 by a fixed basis with no growing or shrinking, which gives the
 * flex: 1 pages inside a definite height to fill.
 */
const styles = StyleSheet.create({
  pages: { height: 160, flexGrow: 0, flexShrink: 0, flexBasis: 160 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#fff' },
});
