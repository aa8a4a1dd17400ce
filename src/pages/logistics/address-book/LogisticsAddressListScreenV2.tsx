/*
 * Renders one list with up to two sections, structured addresses and addresses that are a single
 * text, and connects it with a store that belongs to the screen. The route params go into the
 * store first; then the store loads, and the observer draws whatever its computed lists show. An
 * edit travels to the edit page and comes back through a callback. For the customer form the
 * result changes only the working list and is handed to the form's handlers; otherwise it goes to
 * the service, and the list is read again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { OtherAddress } from '@client/contract/customers';
import type { LogisticsAddressItem } from '@client/contract/logistics';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { readableAddress } from '../LogisticsSvc';
import { seesPhones } from '../seesPhones';
import { AddressRow } from './AddressRow';
import type { LogisticsAddressListParams } from './addressListParams';
import type { LogisticsAddressEditParams } from './LogisticsAddressEditParams';
import { isDefaultAddress, LogisticsAddressListStoreV2 } from './LogisticsAddressListStoreV2';

/**
 * The key that is present tells the two kinds apart, so rendering and list keys both test for
 * 'other' in the entry.
 */
type Entry = { structured: LogisticsAddressItem } | { other: OtherAddress };

interface Section {
  /**
   * A section without add() gets a heading with no button.
   */
  title: string;
  data: Entry[];
  add?(): void;
}

/**
 * Milliseconds without a keystroke before a search is sent.
 */
const TYPING_PAUSE = 500;

/** The address book of the senders or of a customer, to look after or to choose from. */
export const LogisticsAddressListScreenV2 = withLocalStore(
  observer(function LogisticsAddressList({ navigation, route }: ScreenProps<'LogisticsAddressListV2'>) {
    const { t } = useTranslation();
    const styles = useStyles(getStyles);
    const { fonts, fontFunScaling } = useTheme();
    const store = useLocalStore<LogisticsAddressListStoreV2>();
    const params: LogisticsAddressListParams = route.params;
    // Holds the timer of the pending search. A ref keeps it across renders without causing one.
    const typing = useRef<ReturnType<typeof setTimeout>>(undefined);

    // load() derives its request from these params, so they have to be in the store before it
    // runs. In the customer form this step also fills both lists.
    useLayoutEffect(() => store.setRouteParams(params), [store, params]);
    // load() resolves to nothing, while the page below tests loading.value. Mapping the result to
    // true is what lets the list replace the load status.
    const loading = useLoaded(() => store.load().then(() => true));
    // Stops a pending search from reloading after the screen has gone.
    useEffect(() => () => clearTimeout(typing.current), []);

    // A failure ends in an alert and is not passed on, so refresh() still gets to reset its state.
    const reload = () => store.load().catch(alertHelper.alert);

    async function refresh() {
      store.setRefreshState(RefreshState.HeaderRefreshing);
      await reload();
      store.setRefreshState(RefreshState.Idle);
    }

    // The text goes into the store at once, which filters the entries that are searched locally.
    // The request waits for a pause: typing "a" and then "ab" within 500 ms sends one request,
    // with "ab". The customer form has nothing to request.
    function search(text: string) {
      store.setSearchText(text);
      clearTimeout(typing.current);
      if (!store.isCustomerAdd) typing.current = setTimeout(reload, TYPING_PAUSE);
    }

    // Values in extra can replace those before it, but not the type or the customer ids that
    // follow. The ids are left out when empty.
    const edit = (
      extra: Partial<LogisticsAddressEditParams>,
      callBack: LogisticsAddressEditParams['callBack'],
    ) =>
      navigation.navigate('LogisticsAddressEdit', {
        callBack,
        contacts: params.contacts,
        tag: params.tag,
        ...extra,
        type: store.type,
        ...(params.dwid && { dwid: params.dwid }),
        ...(params.dwids && { dwids: params.dwids }),
      });

    // Without an entry the page opens for a new address. The callback merges the saved entry into
    // the form's working list, or reads the list again if the service keeps it.
    const editStructured = (entry?: LogisticsAddressItem) =>
      edit(entry ? { originItem: entry, contactId: entry.contactId, id: entry.id } : {}, (saved) => {
        if (!store.isCustomerAdd) return void reload();
        store.addListItem(saved as LogisticsAddressItem);
        // The handler gets the whole list, not the filtered one, so entries flagged -1 reach the
        // form even during a search.
        params.updateDataHandle?.([...store.list]);
      });

    const reportOthers = () => params.updateOtherAddressHandle?.([...store.otherAddressItems]);

    // The entry is put into the store first, because that gives a new one the key by which it is
    // found later. A failed save shows a toast, and the handler is informed in either case.
    const editOther = (entry?: OtherAddress) =>
      edit({ isSimple: true, ...(entry && { originItem: entry, id: entry.id }) }, async (returned) => {
        const saved = store.putOtherAddrItem(returned);
        await store
          .saveOtherAddrItem(saved)
          .catch((error: Error) => toast.show(error.message || t('failure'), 2));
        reportOthers();
      });

    // An entry without an id cannot be addressed, so nothing happens. In the customer form the
    // removal is local; otherwise the list is loaded again only after the service has deleted the
    // entry.
    async function removeStructured(entry: LogisticsAddressItem) {
      if (entry.id === undefined) return;
      const { id } = entry;
      if (store.isCustomerAdd) {
        store.deleteListItem(id);
        params.updateDataHandle?.([...store.list]);
      } else if (
        (await runWithLoading(() => store.deleteAddress(id), { success: t('addressOrLineDeleted') })).ok
      ) {
        void reload();
      }
    }

    // No reload is needed here: the store takes the entry out of its own list once the request has
    // succeeded. After a failure the list is unchanged and nothing is reported.
    async function removeOther(entry: OtherAddress) {
      const options = { success: t('addressOrLineDeleted'), failure: 'toast' } as const;
      if ((await runWithLoading(() => store.deleteOtherAddrItem(entry), options)).ok) reportOthers();
    }

    // Without onItemClick the book is only being looked after, and a press does nothing.
    function pick(entry: LogisticsAddressItem | OtherAddress) {
      if (!params.onItemClick) return;
      params.onItemClick(entry);
      navigation.goBack();
    }

    // A structured address can be chosen only with all three region parts. One with the city
    // "Leeds" but an empty province shows the toast, and the screen stays open.
    function pickStructured(entry: LogisticsAddressItem) {
      if (entry.province && entry.city && entry.area) pick(entry);
      else toast.show(t('completeAddressRegion'));
    }

    // Read-only takes away adding, editing and deleting, while hidenAdd takes away adding alone.
    // For the one-text addresses hideJumpBtns removes adding and editing but leaves deleting.
    const mayEdit = !params.isReadOnly;
    const mayAdd = mayEdit && !params.hidenAdd;
    const structured = store.shownItems.map((entry): Entry => ({ structured: entry }));
    const others = store.shownOtherItems.map((entry): Entry => ({ other: entry }));
    // The structured section is there even when empty, so its add button stays reachable. The
    // second one is left out for senders and when several customers are given.
    const sections: Section[] = [
      {
        title: t('_logistics.structured'),
        data: structured,
        add: mayAdd ? () => editStructured() : undefined,
      },
      ...(store.showsOtherAddresses && !params.dwids
        ? [
            {
              title: t('_logistics.plain'),
              data: others,
              add: mayAdd && !params.hideJumpBtns ? () => editOther() : undefined,
            },
          ]
        : []),
    ];
    const showsPhones = seesPhones(store.type);
    const isEmpty = structured.length + others.length === 0;

    // A handler left undefined means that the action is not offered for that row.
    const renderEntry = ({ item }: { item: Entry }) =>
      'other' in item ? (
        <AddressRow
          address={item.other.addr}
          name={item.other.name}
          mobile={showsPhones ? item.other.mobile : undefined}
          tag={isDefaultAddress(item.other) ? t('default') + t('addressSuffix') : undefined}
          onPress={params.onItemClick && (() => pick(item.other))}
          onEdit={mayEdit && !params.hideJumpBtns ? () => editOther(item.other) : undefined}
          onDelete={mayEdit ? () => removeOther(item.other) : undefined}
        />
      ) : (
        <AddressRow
          address={readableAddress(item.structured)}
          name={item.structured.name}
          mobile={showsPhones ? item.structured.mobile : undefined}
          tag={isDefaultAddress(item.structured) ? t('defaultAddressTag') : undefined}
          onPress={params.onItemClick && (() => pickStructured(item.structured))}
          onEdit={mayEdit ? () => editStructured(item.structured) : undefined}
          onDelete={mayEdit ? () => removeStructured(item.structured) : undefined}
        />
      );

    // Pulling to refresh is off in the customer form, where load() does nothing. List keys carry a
    // prefix because both sections can contain the same id: "7" becomes other-7 or structured-7. A
    // text address without an id uses its $$key instead. The empty view is a list header, so the
    // headings with their add buttons remain below it.
    return (
      <HeaderPage titleItem={t('addressBook')}>
        <ListSearchBar
          filterHidden
          value={store.searchText}
          placeholder={t('searchAddressHint')}
          onChangeText={search}
        />
        {!loading.value ? (
          <LoadStatus error={loading.error} onRetry={loading.reload} />
        ) : (
          <RefreshListView
            mode="SectionList"
            sections={sections}
            refreshState={store.refreshState}
            onHeaderRefresh={store.isCustomerAdd ? undefined : refresh}
            keyExtractor={(item) =>
              'other' in item
                ? `other-${item.other.id ?? item.other.$$key}`
                : `structured-${item.structured.id}`
            }
            renderItem={renderEntry}
            renderSectionHeader={({ section }) => (
              <View style={styles.heading}>
                <EText style={styles.title}>{section.title}</EText>
                {section.add && (
                  <Button
                    kind="word"
                    text={t('add')}
                    textSize={fontFunScaling(fonts.sizeAssist)}
                    onPress={section.add}
                  />
                )}
              </View>
            )}
            ListHeaderComponent={isEmpty ? <EmptyView desc={t('_logistics.noAddresses')} /> : null}
          />
        )}
      </HeaderPage>
    );
  }),
  LogisticsAddressListStoreV2,
);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    heading: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingLeft: space.hSpacingSm,
    },
    title: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
