/*
 * Draws the account row of the bill form as a form cell whose value is the account chooser. A
 * press on the cell's title opens the chooser's list, and the chosen account goes into the store,
 * which writes it back to the form item.
 */
import type { DropDownHandle } from '@client/ui/drop-down/dropDownBase';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { View } from 'react-native';
import type { BillFormItem } from '@/billing/items/billFormItem';
import { PayAccountChooser, useAccountNaming } from '@/billing/widgets/pay/PayAccountChooser';
import type { IncomeExpenseFormStore } from './IncomeExpenseFormStore';

interface AccountRowProps {
  /**
   * Supplies the choices. The chooser reports an index, which is looked up in the same
   * `finAccounts` array that it was given.
   */
  store: IncomeExpenseFormStore;
  item: BillFormItem;
}

/** The settlement account of the bill. */
export const AccountRow = observer(function AccountRow({ store, item }: AccountRowProps) {
  const { title, isRequired } = item;
  const naming = useAccountNaming();
  // Lets the title, which lies outside the chooser, open its list. It is null until the chooser is
  // mounted, hence the optional call.
  const list = useRef<DropDownHandle>(null);
  return (
    <FormEditCell
      title={title}
      isRequired={isRequired}
      arrowHidden
      onTitleClick={() => list.current?.open()}
      value={
        <View style={{ flex: 1, flexDirection: 'row' }}>
          <PayAccountChooser
            ref={list}
            item={item}
            accounts={store.finAccounts}
            naming={naming}
            onSelect={(index) => store.setAccount(store.finAccounts[index]!)}
          />
        </View>
      }
    />
  );
});
