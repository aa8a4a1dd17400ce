/*
 * Turns its children into the trigger of a drop-down with a search bar, fed by its own
 * `CustomerPopoverStore`. Opening the popover and typing both go through `search`; choosing a row
 * and saving a new customer both end in `pick`. The rows follow the store's `searchText`, whereas
 * the add form starts from the raw text kept in `typed`.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { hasMouse } from '@client/platform/mouse';
import { DropDownBase, type DropDownHandle, type DropDownProps } from '@client/ui/drop-down/dropDownBase';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { Customer } from '@/core/database/entities/Customer';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useStyles } from '@/theme/withPropsStyles';
import { CustomerPopoverStore } from './CustomerPopoverStore';
import { getStyles } from './headerStyles';

interface CustomerSelectProps extends Pick<DropDownProps, 'testID' | 'disabled' | 'style' | 'children'> {
  /** One customer, or nothing for the "None" row. */
  onCustomerChange(customers: Customer[]): void;
}

const POPOVER = { width: 300, height: 356 };

/** Opens a popover that searches the customers when its children are pressed. */
export const CustomerSelect = observer(function CustomerSelect({
  onCustomerChange,
  ...trigger
}: CustomerSelectProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const bizParams = useGlobalData(BizParamsStore);
  // The initializer runs on the first render only, so later renders keep the same store and its
  // rows.
  const [store] = useState(() => container.resolve(CustomerPopoverStore));
  const { searchText, customers } = store;
  // `undefined` stands for the "None" row, which is offered only without a search term. It also
  // keeps the list from being empty then, so the empty view appears only for a search that found
  // nothing.
  const options = searchText ? customers : [undefined, ...customers];
  const popover = useRef<DropDownHandle>(null);
  // A ref, since typing alone needs no new render. It holds the text as typed, while the store's
  // `searchText` is a converted term that changes only once the rows arrive.
  const typed = useRef('');

  // Opening the popover calls this with an empty text to replace the rows of an earlier search.
  // The promise counts as true there, so the popover does not wait for the rows. A failed query
  // ends in an alert and does not reject.
  function search(text: string) {
    typed.current = text;
    return store.search(text).catch(alertHelper.alert);
  }

  // The "None" row gives an empty array, from which `CustomerInfo` takes `undefined` as the
  // customer.
  function pick(customer: Customer | undefined) {
    kwlog(`onCustomerChange__${JSON.stringify({ id: customer?.id, name: customer?.name })}`);
    onCustomerChange(customer ? [customer] : []);
  }

  /** Opens the form of a new customer with the typed name, and picks the customer once it is saved. */
  function add() {
    const name = typed.current.trim();
    popover.current?.close();
    // Uses `panel` before its declaration, which works because the handler is called only after
    // `showSidePanel` has returned. Without an id, or if the database has no such customer, the
    // bill keeps its present one.
    async function pickAdded(id?: string) {
      void panel.hide();
      const added = id && (await store.find(id));
      if (added) pick(added);
    }
    const panel = showSidePanel({
      route: 'CustomerAdd',
      params: { name, completeHandler: (id) => void pickAdded(id) },
    });
  }

  return (
    <DropDownBase<Customer | undefined>
      {...trigger}
      ref={popover}
      options={options}
      dropdownStyle={POPOVER}
      onDropdownWillShow={() => Boolean(search(''))}
      onSelect={(index) => pick(options[index])}
      renderHeader={() => (
        <>
          <View style={styles.row}>
            <ListSearchBar
              uncontrolled
              isInitShowKbd={hasMouse || store.opensKeyboard}
              filterHidden
              codesLeaveField
              testID="customer_search"
              placeholder={t('picker.searchPartner')}
              contanierStyle={styles.grow}
              onChangeText={search}
            />
            {store.mayAdd && <HeaderWord text={t('add').trim()} onPress={add} />}
          </View>
          {!options.length && <EmptyView emptyViewType="SEARCH" />}
        </>
      )}
      renderRow={(customer) => (
        <View style={styles.option}>
          <EText numberOfLines={2} style={[styles.value, styles.grow]}>
            {customer?.name ?? t('none')}
          </EText>
          <EText style={styles.fact}>{bizParams.customerPhone(customer?.phone)}</EText>
        </View>
      )}
    />
  );
});
