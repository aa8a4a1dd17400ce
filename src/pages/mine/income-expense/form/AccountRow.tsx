import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { BillFormItem } from '@/billing/items/billFormItem';
import { PayAccountChooser, useAccountNaming } from '@/billing/widgets/pay/PayAccountChooser';
import type { IncomeExpenseFormStore } from './IncomeExpenseFormStore';

interface AccountRowProps {
  store: IncomeExpenseFormStore;
  item: BillFormItem;
}

/** The settlement account of the bill. */
export const AccountRow = observer(function AccountRow({ store, item }: AccountRowProps) {
  const { title, isRequired } = item;
  const naming = useAccountNaming();
  return (
    <FormEditCell
      title={title}
      isRequired={isRequired}
      arrowHidden
      value={
        <View style={{ flex: 1, flexDirection: 'row' }}>
          <PayAccountChooser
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
