/*
 * Shows a paged list of partners with a search bar and a filter for the kind of partner.
 * `PartnerListStore` supplies the filter's definition and the request for one page, and inherits
 * the list, pagination, search key and filter values. The screen passes the user's input to the
 * store and renders what the store holds. Further buttons open two selectors or make a request
 * fail.
 */
import { injectable, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { send } from '@client/base/request/send';
import { type CodeName, codeListOps } from '@client/contract/codeLists';
import type { PartnerName } from '@client/contract/pickingBills';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { ListFilterView } from '@client/vek-component/filter/ListFilterView';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { MixScreen } from '@client/vek-component/layout/MixScreen';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { EText } from '@client/vek-component/text/EText';
import { showBillTypeSelector } from '@client/vek-wms-modules/showBillTypeSelector';
import { showTargetSelector } from '@client/vek-wms-modules/target-selector/showTargetSelector';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { withDemoSession } from './withDemoSession';

/**
 * The keys are the IDs and captions of the filter options, and `requestPage` looks up the code
 * name by them. The order matters, because the first key becomes the filter's initial value.
 */
const kinds: Record<string, CodeName> = {
  customers: 'dwxxCustomCode',
  providers: 'dwxxcode1',
  shops: 'invcode',
};

@injectable()
class PartnerListStore extends RefreshListStore<PartnerName> {
  /** Makes the next request fail. */
  failsNext = false;

  /**
   * As a getter it takes the label from `i18n` anew on each evaluation. The initial value is the
   * whole option, `{ id: 'customers', name: 'customers' }`, and not just its ID.
   */
  override get filterConfigs(): FilterConfig[] {
    const options = Object.keys(kinds).map((id) => ({ id, name: id }));
    return [
      {
        name: 'kind',
        label: i18n.t('more'),
        type: 'select',
        options,
        initialValue: options[0],
        allowEmpty: false,
        filterConfig: { showInMainList: true },
      },
    ];
  }

  protected async requestPage(pageNo: number) {
    // The flag is cleared before the throw, so exactly one request fails and a retry goes through.
    // In an async method the throw reaches the caller as a rejected promise.
    if (this.failsNext) {
      this.failsNext = false;
      throw new Error(`Page ${pageNo} failed`);
    }
    // `shops` leads to `invcode`. With no kind set, the key becomes the string `undefined`, which
    // is not in `kinds`, so the request uses the code of the customers.
    const codeName = kinds[String(this.filterParams['kind'])] ?? 'dwxxCustomCode';
    return send(codeListOps.names, { codeName, text: this.searchKey, pageNo, pageSize: this.pageSize });
  }
}

const PartnerList = withLocalStore(
  observer(function PartnerList() {
    // The screen sends no list request itself: the first load is left to `initFetch` on the
    // `RefreshList`, and later input goes through the store's setters.
    const store = useLocalStore<PartnerListStore>();
    // Created here and handed to the filter view; the store never sees the form, only the values
    // that `onChange` reports.
    const [form] = useCustomForm<FormValues>();
    return (
      <MixScreen style={styles.page}>
        <NavigationHeader titleItem="RefreshListStore" />
        <ListSearchBar
          filterHidden
          value={store.searchKey}
          onChangeText={(text) => store.setSearchKey(text)}
        />
        <ListFilterView
          showFilterBtn
          form={form}
          configs={store.filterConfigs}
          value={store.filterValue}
          topLeftNode={<EText>{`Page ${store.pagination.page}, ${store.list.length} rows`}</EText>}
          onChange={(values) => store.setFilterValue(values)}
        />
        <RefreshList
          initFetch
          data={store.list}
          pagination={store.pagination}
          keyExtractor={({ id }) => id}
          ListEmptyComponent={<EmptyView />}
          renderItem={({ item }) => <EText style={styles.row}>{item.name}</EText>}
        />
        <Button
          text="Targets"
          onPress={() =>
            showTargetSelector({
              onChange: ({ value }) => toast.show(value.map(({ name }) => name).join(', ')),
            })
          }
        />
        <Button
          text="Types of picking bills"
          onPress={() =>
            showBillTypeSelector({
              onChange: (types) => toast.show(types.map(({ name }) => name).join(', ')),
            })
          }
        />
        <Button
          text="Fail the next request"
          onPress={() => {
            // Only arms the failure. Nothing is requested here, so the error appears at the next
            // `requestPage`, whichever page that asks for.
            store.failsNext = true;
          }}
        />
      </MixScreen>
    );
  }),
  PartnerListStore,
);

/**
 * The session wrapper goes outside `withLocalStore`, so it encloses the list together with its
 * store.
 */
export const ListStoreDemo = withDemoSession(PartnerList);

const styles = StyleSheet.create({ page: { backgroundColor: '#fff' }, row: { padding: 16 } });
