import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useState } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { MoreLink } from '../data-tab/MoreLink';
import { ListSumView } from '../list-sum/ListSumView';
import { ProfitStore } from './ProfitStore';

const Profit = observer(function Profit({ navigation, route: { params } }: ScreenProps<'ProfitScreen'>) {
  const { t } = useTranslation();
  const store = useLocalStore<ProfitStore>();
  const seesRanking = useGlobalData(PermissionSvc).hasPermission(permissionMap.reports.profitRanking.id);
  // Set before the first render, which names the period.
  useState(() => params && store.setRouteParam(params));
  useEffect(() => {
    if (params) void store.refresh();
  }, [store, params]);
  const { disablePress } = store;
  useLayoutEffect(() => {
    if (!seesRanking) return;
    store.setRightItem(
      <MoreLink
        title={t('_table.RankByProfit')}
        disabled={disablePress}
        onPress={() => navigation.navigate('RankByProfit', store.reportParams)}
      />,
    );
  }, [store, navigation, seesRanking, disablePress, t]);

  return (
    <HeaderPage titleItem={t('someOneClear', { name: t('_statistics.profit') })}>
      <ListSumView store={store} needShowDatePicker={false} needAutoLoad={!params} />
    </HeaderPage>
  );
});

export const ProfitScreen = withLocalStore(Profit, ProfitStore);
