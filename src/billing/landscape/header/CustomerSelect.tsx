import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { DropDownBase, type DropDownProps } from '@client/ui/drop-down/dropDownBase';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import type { Customer } from '@/core/database/entities/Customer';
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
  const [store] = useState(() => container.resolve(CustomerPopoverStore));
  const { searchText, customers } = store;
  const options = searchText ? customers : [undefined, ...customers];
  const search = (text: string) => store.search(text).catch(alertHelper.alert);

  function pick(customer: Customer | undefined) {
    kwlog(`onCustomerChange__${JSON.stringify({ id: customer?.id, name: customer?.name })}`);
    onCustomerChange(customer ? [customer] : []);
  }

  return (
    <DropDownBase<Customer | undefined>
      {...trigger}
      options={options}
      dropdownStyle={POPOVER}
      onDropdownWillShow={() => Boolean(search(''))}
      onSelect={(index) => pick(options[index])}
      renderHeader={() => (
        <>
          <ListSearchBar
            uncontrolled
            filterHidden
            testID="customer_search"
            placeholder={t('picker.searchPartner')}
            onChangeText={search}
          />
          {!options.length && <EmptyView emptyViewType="SEARCH" />}
        </>
      )}
      renderRow={(customer) => (
        <View style={styles.option}>
          <EText numberOfLines={1} style={[styles.value, styles.grow]}>
            {customer?.name ?? t('none')}
          </EText>
          <EText style={styles.fact}>{customer?.phone}</EText>
        </View>
      )}
    />
  );
});
