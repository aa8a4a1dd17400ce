/*
 * Shows a list of partners and keeps it current after rows are changed, for whatever row type,
 * card and detail route the caller passes in. The store holds the rows, the checked ones and the
 * select mode, which decides whether a tap checks a card or opens its detail. A swipe action
 * toggles one row after a confirmation, while useBatchOperations drives the header word and the
 * bar under the table. Both ways of changing rows end in showChange, which starts a partner sync
 * and, where asked, reloads the list.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { type ComponentType, type ReactNode, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { syncPartners } from '../partner-form/syncPartners';
import { StatementHeaderIcon } from '../statements/StatementHeaderIcon';
import type { StatementsType } from '../statements/StatementsType';
import type { OpenDetail, PartnerItemProps } from './PartnerCard';
import { isEnabled, type PartnerListStore, type PartnerRow } from './PartnerListStore';
import { type BatchOperations, useBatchOperations } from './useBatchOperations';

interface PartnerListPageProps<Row extends PartnerRow> {
  store: PartnerListStore<Row>;
  title: string;
  statementsType: StatementsType;
  Item: ComponentType<PartnerItemProps<Row>>;
  /** The page that a card opens. */
  detailRoute: 'CustomerInfoNew2' | 'ProviderInfo';
  /** Shown under the header. */
  tabs?: ReactNode;
  /** Reloads the list after a row was enabled or disabled. */
  reloadsAfterToggle?: boolean;
  onAdd(): void;
  /** Receives the checked ids, joined by ",". */
  onEditSeveral(ids: string): void;
}

/** The page of the customer or provider list, with its check mode and batch operations. */
export const PartnerListPage = observer(function PartnerListPage<Row extends PartnerRow>(
  props: PartnerListPageProps<Row>,
) {
  // Item needs its capital letter, because JSX takes a lower-case tag for a built-in element.
  const { store, Item } = props;
  const { t } = useTranslation();
  const dbSvc = useGlobalData(DBSyncSvc);
  const { pane, selectedKey } = useSplitPane();
  const { isSelectMode: checkbox } = store;
  const load = useListLoad(store);

  // Neither promise is awaited, so the caller carries on while the sync and the reload run side by
  // side. Called without an argument it reloads, which is how the batch operations use it.
  function showChange(reloads = true) {
    void syncPartners(dbSvc);
    if (reloads) void load(true);
  }
  // The batch needs the default reload, since setCheckedEnabled sends its requests without
  // updating the rows itself, unlike toggleEnabled.
  const batch = useBatchOperations(store, showChange, props.onEditSeveral);

  // The handlers are stable, so that changing the selection re-renders only the two cards.
  const openDetail = useLatestCallback(useOpenRowDetail()) as OpenDetail;
  // In select mode a tap only checks or unchecks. Otherwise it opens the detail page, unless the
  // store is disabled. The id is passed twice: as the route's parameter and as the key of the
  // opened row.
  const onItemClick = useLatestCallback((row: TableListCellItem<Row>) => {
    const { id } = row.originData;
    if (store.isSelectMode) store.toggleCheckState(row);
    else if (!store.disabled) openDetail(props.detailRoute, { id }, id);
  });
  const onSwipeItemClick = useLatestCallback((row: TableListCellItem<Row>) => {
    // The word names the change to come, not the present state: an enabled row, with delflag '0'
    // or none, asks about disabling.
    const operation = t(isEnabled(row.originData) ? 'disableStop' : 'enable');
    alertHelper.alertConfirm(
      punctuate`${t('confirmPrefix')}${operation}，${t('continueSuffix').trim()}？`,
      async () => {
        const { ok } = await runWithLoading(() => store.toggleEnabled(row), {
          success: t('operateSuccess'),
          failure: 'toast',
        });
        // After a failure nothing is synced or reloaded. After a success the reload is off by
        // default, because toggleEnabled has already put the changed row into the list.
        if (ok) showChange(props.reloadsAfterToggle ?? false);
      },
    );
  });

  // A new function identity tells the table to draw its cards anew, so the dependencies hold just
  // what a card shows or calls. A card counts as selected only in the left pane, when its id
  // equals the selected key.
  const renderItem = useCallback(
    ({ item }: { item: TableListCellItem<Row> }) => (
      <Item
        {...{ openDetail, onItemClick, onSwipeItemClick, checkbox }}
        data={item}
        selected={pane === 'left' && selectedKey === item.originData.id}
      />
    ),
    [Item, openDetail, onItemClick, onSwipeItemClick, checkbox, pane, selectedKey],
  );

  return (
    <HeaderPage
      titleItem={props.title}
      rightItem={
        <View style={styles.headerItems}>
          {!checkbox && <StatementHeaderIcon type={props.statementsType} />}
          {store.mayEdit && (
            <HeaderWord text={t(checkbox ? 'cancel' : 'batchActions')} onPress={batch.onHeaderRightClick} />
          )}
        </View>
      }
    >
      {props.tabs}
      <PageTableView
        store={store}
        checkbox={checkbox}
        onRenderItemHandler={renderItem}
        onAddBtnClick={props.onAdd}
      />
      {checkbox && <BatchBar store={store} batch={batch} />}
    </HeaderPage>
  );
});

/** Apart from the page, so that only the bar renders again for new rows. */
const BatchBar = observer(function BatchBar<Row extends PartnerRow>(props: {
  store: PartnerListStore<Row>;
  batch: BatchOperations;
}) {
  const { store, batch } = props;
  return (
    <CheckBar
      count={store.selectCount}
      isAllChecked={store.isSelectAll}
      onCheckAll={() => store.doSelectAll(!store.isSelectAll)}
      actions={[{ title: batch.label, run: batch.onMultiOpClick }]}
    />
  );
});

const styles = StyleSheet.create({ headerItems: { flexDirection: 'row', alignItems: 'center' } });
