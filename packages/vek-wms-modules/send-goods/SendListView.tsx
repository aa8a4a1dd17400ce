/*
 * Puts the search bar, filters, optional content and rows of a send list on the screen, all driven
 * by the store it is given. Typing and picking change the store or the form, and the store then
 * loads the matching rows. Events about deliveries and logistics reload the list, so changes made
 * elsewhere show up here. The view does not call start itself, so the page has to do that before
 * the first load.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { i18n } from '@client/base/i18n/i18n';
import { pickingDeliveryOps } from '@client/contract/pickingBills';
import type { ListFilterSaveKey } from '@client/contract/warehouse';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListControls } from '@client/vek-component/refresh-list/ListControls';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { showShopSelectPage } from '@client/vek-component/select/showSelectPage';
import { observer } from 'mobx-react-lite';
import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { showTargetSelector } from '../target-selector/showTargetSelector';
import type { Targets } from '../target-selector/TagSelectStore';
import type { SendListStore } from './SendListStore';

interface SendListViewProps<Row> {
  store: SendListStore<Row>;
  saveKey: ListFilterSaveKey;
  keyOf(row: Row): string;
  /**
   * Rows come from the caller, so anything they show besides the item, such as check marks, has to
   * be reflected in extraData.
   */
  renderRow(row: Row): ReactElement;
  /** Changes with what the rows show besides their data. */
  extraData?: unknown;
  /** The page handles scanned codes, also those that are scanned into the search field. */
  takesCodes?: boolean;
  /** Above the list. */
  children?: ReactNode;
}

/** The search, the filter and the rows of a list of picked or sent goods. It reloads when goods are sent. */
export const SendListView = observer(function SendListView<Row>(props: SendListViewProps<Row>) {
  const { store, saveKey, keyOf, renderRow, extraData, takesCodes, children } = props;
  const [form] = useCustomForm<FormValues>();
  const reload = () => void store.reload();
  // Deliveries are announced on this emitter, even when the request failed, because the goods may
  // have been sent all the same.
  useEvent(DeviceEventEmitter, EventTypes.SaleDeliverBillDidChangedEvent, reload);
  // This event comes through EventBus, a different emitter from the one above, so the two
  // subscriptions cannot be merged.
  useEvent(EventBus, EventTypes.LogisticsBillingSuccessed, reload);
  useUnclearChanges(() => store.load(1));

  function search(text: string) {
    // The field also displays the given bill numbers. Emptying it while they apply lifts that
    // restriction; any other input becomes the search key.
    if (store.pickingBillNos && !text) store.setPickingBillNos('');
    else store.setSearchKey(text);
  }

  // Serves the filters of type 'custom'. Any name other than 'target' ends in the shop picker and
  // reads the value of 'shopIds', so a further custom filter needs a branch of its own.
  function openPicker(name: string, setValue: (value: unknown) => void) {
    if (name === 'target') {
      showTargetSelector({
        value: form.getFieldValue('target') as Targets | undefined,
        // An empty choice is stored as undefined. Otherwise the target would still count as set,
        // and the store would send a parameter such as customerIds with an empty string.
        onChange: (targets) => setValue(targets.value.length ? targets : undefined),
      });
    } else {
      // Path and parameter come from the contract's operation for shops, so that the picker offers
      // what the user may deliver for rather than every shop.
      const { path, idField, id } = pickingDeliveryOps.shops;
      showShopSelectPage({
        isMultiSelect: true,
        value: form.getFieldValue('shopIds') as Entity[] | undefined,
        api: { url: path, params: { [idField]: id } },
        dataMap: { listKey: ['data', 'rows'] },
        pagination: undefined,
        searchConfig: { placeholder: i18n.t('searchShops'), searchType: 'frontend' },
        onChange: setValue,
      });
    }
  }

  // The empty view speaks of a search if there is a search key or a list of bill numbers. Other
  // filters do not count, so a filter without matches shows the plain 'NODATA' view.
  return (
    <View style={{ flex: 1 }}>
      <ListControls
        store={store}
        form={form}
        saveKey={saveKey}
        searchBar={{
          placeholder: i18n.t('searchDeliveryBillNo'),
          codesLeaveField: takesCodes,
          value: store.searchKey || store.pickingBillNos,
          // Focusing the field drops the given bill numbers, so that typing starts from an
          // unrestricted list and not from their joined text.
          onFocus: () => store.setPickingBillNos(''),
          onChangeText: search,
        }}
        openPicker={openPicker}
      />
      {children}
      <RefreshList
        initFetch
        data={store.list}
        extraData={extraData}
        pagination={store.pagination}
        keyExtractor={keyOf}
        ListEmptyComponent={
          <EmptyView emptyViewType={store.searchKey || store.pickingBillNos ? 'SEARCH' : 'NODATA'} />
        }
        renderItem={({ item }) => renderRow(item)}
      />
    </View>
  );
});
