/*
 * Lists the positions of a shop, with a search text, a status choice and a switch for empty
 * positions above the list, and the total below it. Each control calls a setter of the store and
 * draws its value from there, so the store is the one place that holds the filters. A press on a
 * row opens the `ShelfAdmin` page with that row as its parameters.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { LocatStatusFilter } from '@client/contract/warehouse';
import { Switch } from '@client/ui/switch/Switch';
import { Radio } from '@client/vek-component/controls/Radio';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { ScrollBottomView } from '@/components/scroll-bottom-view/ScrollBottomView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PositionAdminListCell } from './PositionAdminListCell';
import { PositionAdminStore } from './PositionAdminStore';

const PositionAdmin = observer(function PositionAdmin({ navigation }: ScreenProps<'PositionAdmin'>) {
  const store = useLocalStore<PositionAdminStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Turns false when another page covers this one and true again on return, which is what starts
  // the effect below.
  const isFocused = useScreenFocus();
  // Goods may have been moved on the page of a position.
  useEffect(() => {
    // This also makes the first load, as the `RefreshList` below is given no `initFetch`. Losing
    // focus runs the effect too, but then it does nothing.
    if (isFocused) store.reload();
  }, [store, isFocused]);

  // Built on each render, so that the titles follow the language and the mark follows the store.
  // With the disabled status set, `isSelected` is false, true, false in this order.
  const statuses = [
    { value: LocatStatusFilter.normal, title: t('locationInUse') },
    { value: LocatStatusFilter.disabled, title: t('disabledStop') },
    { value: LocatStatusFilter.all, title: t('lostAndFound_audit_all') },
  ].map((status) => ({ ...status, isSelected: status.value === store.status }));

  // The row is passed whole to `navigate`; the next page reads its `locationId` to load the goods
  // and hands the row to its position selector. The total at the bottom can be undefined, which
  // means that the number is not known yet, not that it is zero.
  return (
    <HeaderPage titleItem={t('_warehouse.positions')}>
      <ListSearchBar
        filterHidden
        value={store.searchKey}
        placeholder={t('inputOne', { name: t('_warehouse.position') })}
        onChangeText={(text) => store.setSearchKey(text)}
      />
      <View style={styles.bar}>
        <Radio
          datas={statuses}
          style={styles.statuses}
          onSelectChanged={({ value }) => store.setStatus(value)}
        />
        <View style={styles.onlyEmpty}>
          <EText style={styles.label}>{t('_warehouse.onlyEmpty')}</EText>
          <Switch
            aria-label={t('_warehouse.onlyEmpty')}
            value={store.isOnlyEmpty}
            onChange={(isOn) => store.setOnlyEmpty(isOn)}
          />
        </View>
      </View>
      <RefreshList
        data={store.list}
        pagination={store.pagination}
        keyExtractor={({ locationId }) => String(locationId)}
        ListEmptyComponent={<EmptyView />}
        renderItem={({ item }) => (
          <PositionAdminListCell item={item} onPress={() => navigation.navigate('ShelfAdmin', item)} />
        )}
      />
      <ScrollBottomView items={[{ title: t('_warehouse.positions'), titleValue: store.count }]} />
    </HeaderPage>
  );
});

/**
 * The wrapper provides the store that `useLocalStore` reads in the component, so it is this export
 * that must be registered and not `PositionAdmin` itself.
 */
export const PositionAdminScreen = withLocalStore(PositionAdmin, PositionAdminStore);

/**
 * The bar wraps when the statuses and the switch don't fit on one line. `maxWidth` keeps the
 * statuses within the width of the bar, and the automatic left margin holds the switch at the
 * right on either line.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', flexWrap: 'wrap', backgroundColor: colors.primaryBackgroundColor },
    statuses: { flexGrow: 1, maxWidth: '100%' },
    onlyEmpty: {
      minHeight: 40,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginLeft: 'auto',
      paddingHorizontal: space.hSpacingSm,
    },
    label: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
