/*
 * Shows two demos of list components, each wrapped so that it renders only after the sample login.
 * In the list demo, the header's search text, tab and sort order become one query object, whose
 * JSON text is the key of the list below; a changed query therefore mounts a new list that starts
 * again from empty. The filter demo keeps the chosen values in state and prints the request
 * parameters derived from them together with the field configs. Both demos take their sort state
 * from the same hook, but each call holds its own copy.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { send } from '@client/base/request/send';
import { type CustomerRow, customerOps } from '@client/contract/customers';
import { Tag } from '@client/vek-component/controls/Tag';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { getFilterParams } from '@client/vek-component/filter/getFilterParams';
import { ListFilterView } from '@client/vek-component/filter/ListFilterView';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { MixScreen } from '@client/vek-component/layout/MixScreen';
import { Row } from '@client/vek-component/layout/Row';
import { BottomSummary } from '@client/vek-component/list/BottomSummary';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListHeader } from '@client/vek-component/list/ListHeader';
import { LongPressCell } from '@client/vek-component/list/LongPressCell';
import { Noti } from '@client/vek-component/list/Noti';
import { SortBar } from '@client/vek-component/list/SortBar';
import { handleSortBarClick, sortItemsOf, sortParamsOf } from '@client/vek-component/list/sortItems';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { showSelectModal } from '@client/vek-component/select/showSelectModal';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { withDemoSession } from './withDemoSession';

const PAGE_SIZE = 20;

/**
 * Holds the pages loaded for one query. The state is not reset when `query` changes, so the parent
 * must give a new `key` with each new query. Page 0 means that nothing has been loaded yet.
 */
function CustomerRows({ query }: { query: object }) {
  const { t } = useTranslation();
  const [list, setList] = useState({ rows: [] as CustomerRow[], page: 0, count: 0 });
  // Page 1 replaces the rows and later pages are appended, so a pull to refresh cannot duplicate
  // them. With 45 customers, page 1 gives 20 rows and 20 < 45 allows more; page 3 brings the list
  // to 45 rows and `hasMore` becomes false.
  async function onLoadData(page: number) {
    // An answer without `dataList` or `count` is read as no rows and a total of 0. `hasMore` is
    // then false, because a row count is not below 0, and paging stops.
    const { dataList = [], count = 0 } = await send(customerOps.list, {
      ...query,
      curpageno: page,
      pagesize: PAGE_SIZE,
    });
    // The update starts from the state at the time the answer arrives, not from the `list`
    // captured when the request was sent, so rows added in between are kept.
    setList((old) => ({ rows: [...(page === 1 ? [] : old.rows), ...dataList], page, count }));
  }
  const actions = (['edit', 'delete'] as const).map((key) => ({ key, title: t(key) }));
  return (
    <>
      <RefreshList
        initFetch
        data={list.rows}
        pagination={{ page: list.page, hasMore: list.rows.length < list.count, onLoadData }}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={<EmptyView />}
        renderItem={({ item }) => (
          <LongPressCell key={item.id} actions={actions} style={styles.cell} onActionPress={toast.show}>
            <EText>{item.dwname}</EText>
            <Row style={styles.tags}>
              <Tag title={item.priceTypeName} color="#325ED6" />
              <Tag title={item.shopname} color="#16772F" type="outline" size="small" />
              <Tag title={item.typename} color="#9B5502" type="whiteText" />
            </Row>
          </LongPressCell>
        )}
      />
      <BottomSummary
        items={[
          { title: t('customerField'), value: list.count },
          { title: 'page', value: list.page },
          { title: 'rows', value: list.rows.length },
        ]}
      />
    </>
  );
}

/**
 * Keeps the sort items of one bar and returns them with a press handler. The handler derives the
 * next items from the current ones and the pressed item, and the caller turns the items into
 * request parameters with `sortParamsOf`.
 */
function useSortItems() {
  const { t } = useTranslation();
  // The initialiser is a function, so the items are built on the first render only; later renders
  // keep what the presses have made of them.
  const [items, setItems] = useState(() =>
    sortItemsOf([
      ['dwname', t('colorTagName')],
      ['phone', t('phoneNumber')],
    ]),
  );
  // `as const` types the result as a pair. Without it the type would be an array of a union, and
  // callers could not destructure the items and the handler with their own types.
  return [items, (item: { key: string }) => setItems(handleSortBarClick(items, item))] as const;
}

export const KitListDemo = withDemoSession(function KitListDemo() {
  const { t } = useTranslation();
  const [name, setName] = useState('');
  // The tabs get their index as key, so the initial 0 matches the first tab, enabled, and 1 the
  // second. Reordering the tab titles would change what each value asks for.
  const [delflag, setDelflag] = useState(0);
  const [date, setDate] = useState<Parameters<typeof ListHeader>[0]['date']>({
    start: null,
    end: new Date(),
  });
  const [sortItems, pressSort] = useSortItems();
  // This object is both the request's parameters and, as JSON, the key of `CustomerRows`. Typing a
  // letter into the search changes the key, so the old list unmounts and a late answer to its
  // request cannot mix with the new rows.
  const query = { name, delflag, ...sortParamsOf(sortItems) };
  return (
    <MixScreen style={styles.page}>
      <NavigationHeader titleItem="RefreshList" />
      <ListHeader
        tabs={[t('stateEnabled'), t('stateDisabled')].map((title, key) => ({ key, title }))}
        placeholder={t('searchCustomers')}
        value={name}
        date={date}
        sortBarItems={sortItems}
        onTabChanged={setDelflag}
        onChangeText={setName}
        onChangeDate={setDate}
        onSortBarClick={pressSort}
      />
      <Noti text={t('splitView.emptyTip')} style={styles.notice} />
      <CustomerRows key={JSON.stringify(query)} query={query} />
    </MixScreen>
  );
});

/** A filter with a field of every type, above the request parameters that it gives. */
export const KitFilterDemo = withDemoSession(function KitFilterDemo() {
  const { t } = useTranslation();
  const [form] = useCustomForm<FormValues>();
  // Holds the values that the printed parameters are computed from. `onChange` may deliver only
  // some fields, so they are merged over the old ones; replacing the object would lose the other
  // choices.
  const [values, setValues] = useState<FormValues>({});
  const [sortItems, pressSort] = useSortItems();
  // Serves both the `state` select field and the modal opened for the custom field. The ids are
  // the indexes 0 and 1.
  const options = [t('stateEnabled'), t('stateDisabled')].map((name, id) => ({ id, name }));
  // Each `name` is the key under which the field's value is looked up, so names must be unique.
  // The `custom` field gets its choices from `handleClickCell`, which opens a select modal and
  // passes on the `onChange` it was given.
  const configs: FilterConfig[] = [
    {
      name: 'hasStock',
      label: t('stock'),
      type: 'switch',
      filterConfig: { showInMainList: true, order: 0 },
    },
    { name: 'remark', label: t('remark'), type: 'input' },
    { name: 'state', label: t('colorTagType'), type: 'select', options, placeholder: t('selectHint') },
    { name: 'billno', label: t('billNo'), type: 'range' },
    { name: 'target', label: t('more'), type: 'custom', placeholder: t('selectHint') },
    { name: 'invId', label: t('shopField'), type: 'shop' },
    { name: 'staffId', label: t('staffField'), type: 'staff' },
    { name: 'styleIds', label: t('styleNo'), type: 'style', isMulti: true },
    { name: 'brandId', label: t('brandField'), type: 'brand' },
    { name: 'providerId', label: t('supplier'), type: 'provider' },
    { name: 'colorIds', label: t('colorField'), type: 'color', isMulti: true },
    { name: 'sizeIds', label: t('sizeField'), type: 'size', isMulti: true },
    { name: 'typeId', label: t('customerCategory'), type: 'customerType', showCheckbox: true },
    { name: 'dwid', label: t('customerField'), type: 'cutomer' },
  ];
  return (
    <MixScreen style={styles.page}>
      <NavigationHeader titleItem="ListFilterView" />
      <ListFilterView
        showFilterBtn
        saveKey="gallery"
        form={form}
        configs={configs}
        value={values}
        topLeftNode={<SortBar items={sortItems} onItemClick={pressSort} />}
        handleClickCell={(_, onChange) => showSelectModal({ title: t('more'), options, onChange })}
        onChange={(changed) => setValues((old) => ({ ...old, ...changed }))}
      />
      <EText testID="filter-params" style={styles.cell}>
        {JSON.stringify(getFilterParams({ values, configs }), null, 2)}
      </EText>
    </MixScreen>
  );
});

const styles = StyleSheet.create({
  page: { backgroundColor: '#fff' },
  notice: { margin: 10 },
  cell: { padding: 10, gap: 6 },
  tags: { gap: 4 },
});
