/*
 * Shows one staff member with their sales over a chosen period. The outer component passes the
 * route's id to the store, loads it, and reloads when the staff member changes; the inner one
 * draws the card, the period and the paged list from the same store. Changes arrive in two ways:
 * through events, which reload the record alone, and through the edit page opened from here, after
 * which everything is initialised again and the caller is told the shop.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import {
  PageTableBody,
  type PageTableViewProps,
  usePageTable,
} from '@/components/page-tableview/PageTableView';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { SellerCard } from './SellerCard';
import { type SaleRow, SellerDetailStore, thisMonth } from './SellerDetailStore';
import { SellerSaleRow } from './SellerSaleRow';
import { useStaffPages } from './useStaffPages';

function SellerDetail({ route }: ScreenProps<'SellerDetail'>) {
  const { id, depname, onStaffChange } = route.params;
  const { t } = useTranslation();
  const store = useLocalStore<SellerDetailStore>();

  const open = useCallback(async () => {
    // The store has to know whom to load before init runs. If init then fails with the record
    // present, an alert is shown and the promise resolves, so the page still opens; without a
    // record the error is passed on to WhenLoaded.
    store.setSeller(id, depname);
    // With the record there, the list shows its own failure.
    await store.init().catch((error) => (store.seller ? alertHelper.alert(error) : Promise.reject(error)));
  }, [store, id, depname]);

  // On a pad the list beside this page can change the staff member too.
  useEvent(EventBus, EventTypes.SellerDidChangedEvent, ({ pk }) => {
    // The event's pk is turned into text because the route's id is compared with ===. Events about
    // other staff members are ignored.
    if (String(pk) === id) store.loadSeller().catch((error) => alertHelper.alert(error));
  });
  useUnclearChanges(() => store.loadSeller());

  const { edit } = useStaffPages(({ depid }) => {
    // Not awaited, so the caller hears of the change at once, even if reloading this page fails.
    store.init().catch((error) => alertHelper.alert(error));
    onStaffChange?.({ depid });
  });

  return (
    <HeaderPage titleItem={t('_org.staffDetail')} rightItem={t('edit')} onRightItemClick={() => edit(id)}>
      <WhenLoaded load={open}>
        <SellerSales store={store} />
      </WhenLoaded>
    </HeaderPage>
  );
}

/**
 * Defined outside the component, so the list gets the same function on every render.
 */
const renderRow = ({ item }: { item: TableListCellItem<SaleRow> }) => <SellerSaleRow row={item.originData} />;

/**
 * A separate observer, because SellerDetail is declared without one: the seller and the dates are
 * read here, so a change to them renders this part again.
 */
const SellerSales = observer(function SellerSales({ store }: { store: SellerDetailStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const view: PageTableViewProps<SaleRow> = {
    store,
    onRenderItemHandler: renderRow,
    flatListStyle: styles.list,
  };
  // The hook and PageTableBody get the same view, and the page object returned here is also what
  // lets the date picker refresh the list.
  const page = usePageTable(view);
  const { startDate, endDate } = store.showDate;
  return (
    <>
      {store.seller && <SellerCard seller={store.seller} depname={store.depname} />}
      <View style={styles.period}>
        <EText style={styles.caption}>{t('sale')}</EText>
        <DateDisplay
          date={store.DateItem}
          style={styles.dates}
          resetDate={thisMonth()}
          label={`${startDate} – ${endDate}`}
          onConfirm={(period) => {
            // The period must be set before the refresh, or the list would be loaded for the old
            // dates.
            store.updateDate(period);
            page.loading.refresh();
          }}
        />
      </View>
      <PageTableBody view={view} page={page} />
    </>
  );
});

export const SellerDetailScreen = withLocalStore(SellerDetail, SellerDetailStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    period: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    caption: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    dates: { alignSelf: 'center' },
    list: { backgroundColor: colors.primaryBackgroundColor },
  });
