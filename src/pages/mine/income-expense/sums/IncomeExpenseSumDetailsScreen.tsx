import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useLayoutEffect } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useOpenMovement } from '../useOpenMovement';
import { IncomeExpenseSumDetailsStore } from './IncomeExpenseSumDetailsStore';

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
      onItemClick={({ originData: { mainId: billid, ...row } }) => openMovement({ ...row, billid })}
    />
  );
}

export const IncomeExpenseSumDetailsScreen = withLocalStore(
  IncomeExpenseSumDetails,
  IncomeExpenseSumDetailsStore,
);
