import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { BillListPage } from '@/components/page-tableview/BillListPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { IncomeExpenseType } from '../IncomeExpenseType';
import { IncomeExpenseTableListStore } from './IncomeExpenseTableListStore';

function IncomeExpenseTableList({ navigation }: ScreenProps<'IncomeExpenseTableList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<IncomeExpenseTableListStore>();
  const load = useListLoad(store);
  useBillChanges('accounts', () => void load(true));

  function add() {
    const { addedTypes: types } = store;
    const options = types.map((type) => t(type === IncomeExpenseType.income ? 'income' : 'expenditure'));
    const open = (index: number) => navigation.navigate('IncomeExpenseForm', { type: types[index] });
    if (types.length > 1) showBottomModalMenus({ topTitle: t('incomeExpenseBill'), options }, open);
    else open(0);
  }

  return (
    <BillListPage
      title={t('incomeExpenseBill')}
      store={store}
      disabledText={t('voided')}
      onOpen={({ id, inouttype }) =>
        navigation.navigate('IncomeExpenseForm', { id, type: Number(inouttype) || undefined })
      }
      onAdd={add}
    />
  );
}

export const IncomeExpenseTableListScreen = withLocalStore(
  IncomeExpenseTableList,
  IncomeExpenseTableListStore,
);
