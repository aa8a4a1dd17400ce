import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { ListControls } from '@client/vek-component/refresh-list/ListControls';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import type { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { observer } from 'mobx-react-lite';
import type { ReactElement } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { LocationItem } from '@/components/stock-selector/locationLists';
import { showStockSelector } from '@/components/stock-selector/showStockSelector';

interface LocationBillListProps<Row> {
  store: RefreshListStore<Row>;
  title: string;
  /** The key under which the arrangement of the filter is stored. */
  saveKey: string;
  searchPlaceholder?: string;
  onAdd?(): void;
  renderRow(row: Row): ReactElement;
}

/** The page of a list of the warehouse, with its search, period, order and filter. */
export const LocationBillList = observer(function LocationBillList<Row extends { id: string }>(
  props: LocationBillListProps<Row>,
) {
  const { store, onAdd } = props;
  const { t } = useTranslation();
  const [form] = useCustomForm<FormValues>();
  useUnclearChanges(() => store.load(1));
  return (
    <HeaderPage
      titleItem={props.title}
      rightItem={onAdd && <HeaderIcon name="add" label={t('newBill')} onPress={onAdd} />}
    >
      <ListControls
        store={store}
        form={form}
        saveKey={props.saveKey}
        searchBar={{ placeholder: props.searchPlaceholder ?? t('searchWarehouseBillNo') }}
        openPicker={(name, setValue) =>
          showStockSelector({
            multiSelect: true,
            isRemoveDisabled: false,
            isShowDefaultLocation: true,
            value: form.getFieldValue(name) as LocationItem[] | undefined,
            onChange: setValue,
          })
        }
      />
      <RefreshList
        initFetch
        data={store.list}
        pagination={store.pagination}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={<EmptyView />}
        renderItem={({ item }) => props.renderRow(item)}
      />
    </HeaderPage>
  );
});
