/*
 * Puts a picker for a single unit and the editor for a set of units on two tabs of one page.
 * `isMultipleUnit` chooses the tab shown first; after that a tab press only swaps the content, as
 * both stores belong to the page and outlive the swap. Each tab reports through its own handler
 * from the route params, together with a flag for several units.
 */
import { container, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EntitysSelectView } from '@/components/entity-picker/EntitysSelectView';
import { PickerHeaderButtons } from '@/components/entity-picker/PickerHeaderButtons';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UnitSelectStore } from '../UnitSelectStore';
import { UnitManageStore } from './UnitManageStore';
import { UnitManageView } from './UnitManageView';

function UnitPage({ navigation, route }: ScreenProps<'UnitSelectManage'>) {
  const { selectParams, manageParams, isMultipleUnit = false } = route.params;
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const selectStore = useLocalStore<UnitSelectStore>();
  const [isManaging, setManaging] = useState(isMultipleUnit);
  // The initializer runs once per mount, so edits survive new renders and a visit to the other
  // tab.
  const [manageStore] = useState(() => {
    const store = container.resolve(UnitManageStore);
    const { units } = manageParams;
    // An array has no `paramValue`, so it counts as an empty set, as does a missing value.
    // `setUnits` then gives a base line and one blank line.
    store.setUnits((!Array.isArray(units) && units?.paramValue) || []);
    return store;
  });

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('unit')}
        onGoBack={askBeforeLeaving(manageStore)}
        rightItem={
          !isManaging && <PickerHeaderButtons items={selectStore.navRightItems} navigation={navigation} />
        }
      />
      <PaneSafeAreaView
        edges={isManaging ? ['left', 'right'] : ['left', 'right', 'bottom']}
        style={styles.page}
      >
        <TabsView
          items={[
            { key: 'single', item: { title: t('unitSet.single') } },
            { key: 'multiple', item: { title: t('unitSet.multiple') } },
          ]}
          activeItemIndex={isManaging ? 1 : 0}
          tabItemStyle={{ width: width / 2 }}
          onTabItemClick={(index) => setManaging(index === 1)}
        />
        {isManaging ? (
          <UnitManageView
            store={manageStore}
            spec={manageParams.spec}
            onConfirm={(units) => {
              // The page closes before the handler runs, so a page that the handler opens is not
              // closed again by this `goBack`.
              if (navigation.canGoBack()) navigation.goBack();
              // A set with the base unit alone is reported as `false`, that is, as a single unit.
              manageParams.completeHandler(units, units.length > 1);
            }}
          />
        ) : (
          <EntitysSelectView
            store={selectStore}
            navigation={navigation}
            completeHanlder={(rows) => selectParams.completeHanlder(rows, false)}
          />
        )}
      </PaneSafeAreaView>
    </View>
  );
}

/** Chooses a style's single unit, or edits its set of units. */
export const UnitSelectManageScreen = withLocalStore(UnitPage, UnitSelectStore);

const styles = StyleSheet.create({ page: { flex: 1 } });
