import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useLayoutEffect } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { IncomeExpenseSumListStore } from './IncomeExpenseSumListStore';

function IncomeExpenseSumList({ navigation, route: { params } }: ScreenProps<'IncomeExpenseSumList'>) {
  const store = useLocalStore<IncomeExpenseSumListStore>();
  const load = useListLoad(store);
  const catid = params?.catid;
  useLayoutEffect(() => {
    store.catid = catid;
  }, [store, catid]);
  useBillChanges('accounts', () => void load(true));
  return (
    <PageTableScreen
      store={store}
      onItemClick={({ originData: { id, name: title, inouttype } }) => {
        const { prodate1, prodate2, invid: accountInvid } = store.getFilterParam() as Record<string, string>;
        const params = { id, title, inouttype, prodate1, prodate2, accountInvid };
        navigation.navigate('IncomeExpenseSumDetails', params);
      }}
    />
  );
}

export const IncomeExpenseSumListScreen = withLocalStore(IncomeExpenseSumList, IncomeExpenseSumListStore);
