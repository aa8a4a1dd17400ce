/*
 * Shows the goods on one position and lets the user put more on it. The position comes from the
 * route or from the selector at the top; either way it goes into the store, which reloads its
 * rows. The footer card and the items change goods on the position through their own requests,
 * then call back to have the list reloaded.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ShelfAdminStore } from './ShelfAdminStore';
import { ShellAdminItem } from './ShellAdminItem';
import { SimpleSelectMatsCard } from './SimpleSelectMatsCard';
import { StockSelector } from './StockSelector';

const ShelfAdmin = observer(function ShelfAdmin({ route }: ScreenProps<'ShelfAdmin'>) {
  const store = useLocalStore<ShelfAdminStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { params } = route;
  // A layout effect runs before the screen is painted and before ordinary effects, so the position
  // of the route reaches the store early. A later choice in the selector leaves `params`
  // unchanged, so this does not run again and undo it.
  useLayoutEffect(() => {
    // Opened without parameters, the page has no position: the list stays empty until the user
    // picks one.
    if (params) store.setLocationId(params.locationId);
  }, [store, params]);

  // `items` is not cached and groups the rows anew on each read, so it is read once here. The
  // count and the list then also use the same array, and the count is of styles and not of the
  // rows in the store.
  const { items, locationId, locationMode } = store;
  // The footer is left out while no position is set, because the put-away card needs a
  // `locationId`. Both that card and the items get a reload as their callback, so the list follows
  // a change made from either place.
  return (
    <HeaderPage
      titleItem={t('_warehouse.goodsOnPosition')}
      footer={
        locationId !== undefined && (
          <FootBar>
            <Button
              kind="main"
              text={t('_warehouse.putAway')}
              onPress={() => SimpleSelectMatsCard.show({ locationId, shelfSuccess: () => store.reload() })}
            />
          </FootBar>
        )
      }
    >
      <View style={styles.position}>
        <EText style={styles.label}>{t('_warehouse.position')}</EText>
        <StockSelector item={params} onChange={(sid) => store.setLocationId(sid)} />
      </View>
      <EText style={styles.total}>{t('_warehouse.styleCount', { count: items.length })}</EText>
      <RefreshList
        initFetch
        data={items}
        pagination={store.pagination}
        keyExtractor={({ styleId }) => String(styleId)}
        ListEmptyComponent={<EmptyView />}
        renderItem={({ item }) => (
          <ShellAdminItem
            data={item}
            locationId={Number(locationId)}
            locationMode={locationMode}
            containerStyle={styles.card}
            onRefresh={() => store.reload()}
          />
        )}
      />
    </HeaderPage>
  );
});

/**
 * Ties the component to its own store; rendered without this wrapper, it would find none.
 */
export const ShelfAdminScreen = withLocalStore(ShelfAdmin, ShelfAdminStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    position: {
      flexDirection: 'row',
      alignItems: 'center',
      padding: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    label: { width: 80, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    total: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    card: { marginHorizontal: space.hSpacingSm, marginBottom: 8 },
  });
