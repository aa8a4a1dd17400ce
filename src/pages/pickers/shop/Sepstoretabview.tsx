/*
 * Renders the rows of the shop picker from the ShopSelectStore that the surrounding screen
 * provides, either as a plain list or, in sort mode, as a list that can be dragged. The store
 * holds the active tab, the selection and the dragged order; the component itself keeps only
 * whether a drag is under way. Taps go to the store or to the caller, a finished drag goes to
 * setSortOrder, and the button in the foot bar saves it.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { pressDebounce } from '@client/base/util/PressGuard';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { ShopEntry } from '@client/contract/session';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { lazy, Suspense, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, Vibration, type ViewStyle } from 'react-native';
import { Button } from '@/components/button/Button';
import type { PickerNavigation } from '@/components/entity-picker/EntitysSelectView';
import { PickerPlaceholder } from '@/components/entity-picker/PickerPlaceholder';
import { PickerRowView } from '@/components/entity-picker/PickerRowView';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import type { PickerLoading } from '@/components/entity-picker/usePickerLoading';
import { usePickerStyles } from '@/components/entity-picker/usePickerStyles';
import { FootBar } from '@/components/foot-bar/FootBar';
import { useTheme } from '@/theme/useTheme';
import type { ShopSelectStore, ShopTab } from './ShopSelectStore';

/**
 * Loads the gesture module when sort mode is first shown. lazy expects a default export, so the
 * named one is wrapped; until it arrives, the Suspense fallback shows the same rows without
 * dragging.
 */
const SortableGrid = lazy(async () => ({
  default: (await import('@client/vek-component/gestures/gestureControls')).SortableGrid,
}));

/**
 * A tab's position here is its index in the tab bar, so the order must match that of the items
 * given to TabsView.
 */
const TABS: readonly ShopTab[] = ['master', 'separate'];

/** The sortable list needs a non-empty key for the "none" row, which sorts first under its own empty id. */
const NONE_CELL = 'none';

interface SepstoretabviewProps {
  navigation: PickerNavigation;
  loading: PickerLoading;
  onItemClick?(rows: PickerRow<ShopEntry>[]): void;
  showSepStoreData?: boolean;
  tabStyle?: StyleProp<ViewStyle>;
}

/** The shop picker's body: the tabs of shops and separate stores, their rows, and sort mode. */
export const Sepstoretabview = observer(function Sepstoretabview(props: SepstoretabviewProps) {
  const { navigation, loading } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const { cellWrapper } = usePickerStyles();
  const store = useLocalStore<ShopSelectStore>();
  // Turns off scrolling during a drag, so that the list does not move along with the dragged row.
  const [isDragging, setDragging] = useState(false);
  const { canMultiple, isSorting } = store;
  // The master rows come from sortedShopData even outside sort mode; with no dragged order they
  // simply keep the order in which they were loaded.
  const rows = store.activeTab === 'master' ? store.sortedShopData : store.sepStoreData;

  // Reloads the rows when a shop has changed elsewhere while the picker is open.
  useEvent(EventBus, EventTypes.ShopDidChangedEvent, loading.pull);

  // With multiple choice a tap only toggles the row and the picker stays open. Otherwise it
  // reports the row as a list of one and closes the screen, if there is one to go back to.
  function press(row: PickerRow<ShopEntry>) {
    if (canMultiple) return store.updateSelectItem(row);
    pressDebounce.onPress(() => {
      props.onItemClick?.([row]);
      if (navigation.canGoBack()) navigation.goBack();
    });
  }

  // While sorting, a row has no press handler, so a tap cannot choose it. The "none" row gets no
  // drag icon because the grid keeps it fixed.
  const renderRow = (row: PickerRow<ShopEntry>) => (
    <PickerRowView
      key={row.id}
      row={row}
      canMultiple={canMultiple}
      style={cellWrapper}
      onPress={isSorting ? undefined : () => press(row)}
    >
      {isSorting && row.id !== '' && <IconFont name="drag" size={20} color={colors.secondaryInfoColor} />}
    </PickerRowView>
  );
  // A Map keeps insertion order, so its keys and values serve the grid and the plain list in the
  // same order. Ids '', 3, 1 become the keys none, 3, 1; after a drag to none, 1, 3 the store
  // receives '', 1, 3.
  const cells = new Map(rows.map((row) => [row.id || NONE_CELL, renderRow(row)]));

  return (
    <>
      {store.pageState && props.showSepStoreData && (
        <TabsView
          items={[
            { key: 'master', item: { title: t('shop') } },
            { key: 'separate', item: { title: t('separateStores') } },
          ]}
          activeItemIndex={TABS.indexOf(store.activeTab)}
          tabItemStyle={[{ width: width / 2, minHeight: 44 }, props.tabStyle]}
          onTabItemClick={(index) => store.setActiveTab(TABS[index] ?? 'master')}
        />
      )}
      <ScrollView style={styles.list} scrollEnabled={!isDragging} keyboardShouldPersistTaps="handled">
        {isSorting ? (
          <Suspense fallback={[...cells.values()]}>
            <SortableGrid
              cells={[...cells.keys()]}
              columns={1}
              gap={0}
              isFixed={(cell) => cell === NONE_CELL}
              renderCell={(cell) => cells.get(cell)}
              onDragChange={(dragging) => {
                // Vibrates only when a drag begins; the end of a drag merely restores scrolling.
                if (dragging) Vibration.vibrate(50);
                setDragging(dragging);
              }}
              onSorted={(sorted) =>
                store.setSortOrder(sorted.map((cell) => (cell === NONE_CELL ? '' : cell)))
              }
            />
          </Suspense>
        ) : (
          [...cells.values()]
        )}
        {rows.length === 0 && (
          <PickerPlaceholder store={store} onRetry={loading.pull} onClearSearch={() => loading.search('')} />
        )}
      </ScrollView>
      {isSorting && (
        <FootBar>
          <Button
            kind="main"
            text={t('saveSortOrder')}
            onPress={() => runWithLoading(() => store.saveSort(), { success: t('savedPictureOrSorting') })}
          />
        </FootBar>
      )}
    </>
  );
});

const styles = StyleSheet.create({ list: { flex: 1 } });
