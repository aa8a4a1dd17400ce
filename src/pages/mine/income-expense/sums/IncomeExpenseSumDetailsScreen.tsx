import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { MovementType, type SumDetail } from '@client/contract/incomeExpense';
import { useLayoutEffect } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { IncomeExpenseType } from '../IncomeExpenseType';
import { useOpenMovement } from '../useOpenMovement';
import type { IncomeExpenseSumDetailsParams } from './IncomeExpenseSumDetailsParams';
import { IncomeExpenseSumDetailsStore } from './IncomeExpenseSumDetailsStore';

const movementTypes: readonly (string | undefined)[] = Object.values(MovementType);

/** Where neither the row nor the page names a known kind, the row is a bill of income or expenses. */
function kindOf(row: SumDetail, { billtype, inouttype }: IncomeExpenseSumDetailsParams): string {
  const named = [row.billtypeCode, billtype].find((code) => movementTypes.includes(code));
  if (named) return named;
  const isExpense = Number(row.inouttype ?? inouttype) === IncomeExpenseType.expense;
  return isExpense ? MovementType.expense : MovementType.income;
}

function IncomeExpenseSumDetails({ route: { params } }: ScreenProps<'IncomeExpenseSumDetails'>) {
  const store = useLocalStore<IncomeExpenseSumDetailsStore>();
  const load = useListLoad(store);
  const reload = () => void load(true);
  const openMovement = useOpenMovement(reload);
  useLayoutEffect(() => store.setParam(params), [store, params]);
  useBillChanges('accounts', reload);
  return (
    <PageTableScreen
      title={params.title || store.title}
      store={store}
      onItemClick={({ originData: row }) =>
        openMovement({ ...row, billid: row.mainId, billtypeCode: kindOf(row, params) })
      }
    />
  );
}

export const IncomeExpenseSumDetailsScreen = withLocalStore(
  IncomeExpenseSumDetails,
  IncomeExpenseSumDetailsStore,
);
