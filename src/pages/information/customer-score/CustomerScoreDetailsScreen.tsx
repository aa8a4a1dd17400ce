/*
 * Shows a customer's current points above a filterable history of changes. One `usePageTable`
 * result drives both the filter icon in the header and the table body, so the icon opens the
 * filter of the list below it. Users with the points permission also get a button to the
 * adjustment page, which receives the same route parameters.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { ScoreRow } from '@client/contract/scores';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import {
  PageTableBody,
  type PageTableViewProps,
  usePageTable,
} from '@/components/page-tableview/PageTableView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { CustomerScoreDetailsStore } from './CustomerScoreDetailsStore';
import { ScoreHead, ScoreRowView } from './ScoreViews';
import { useScoreList } from './useScoreList';

/**
 * Passes no `onUndo`, so clearings cannot be undone from this page.
 */
const renderRow: PageTableViewProps<ScoreRow>['onRenderItemHandler'] = ({ item }) => (
  <ScoreRowView row={item.originData} />
);

/**
 * Needs to be an observer because it reads `store.score`, which arrives only after the first
 * render.
 */
const CustomerScoreDetails = observer(function CustomerScoreDetails({
  navigation,
  route: { params },
}: ScreenProps<'CustomerScoreDetails'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerScoreDetailsStore>();
  // Without the permission the footer becomes `false`, for which React renders nothing.
  const mayAdjust = useGlobalData(PermissionSvc).hasPermission(permissionMap.basicMessage.customer.points.id);
  useScoreList(store, params.dwid);
  // The hook and the table body take the same object, so both work on one store and one row
  // renderer.
  const view = { store, onRenderItemHandler: renderRow };
  const page = usePageTable(view);

  return (
    <HeaderPage
      titleItem={t('_score.details')}
      rightItem={<HeaderIcon name="filter" label={t('filter')} onPress={page.openFilter} />}
      footer={
        mayAdjust && (
          <FootBar>
            <Button
              kind="main"
              text={t('_score.adjust')}
              onPress={() => navigation.navigate('CustomerScoreAdjustEdit', params)}
            />
          </FootBar>
        )
      }
    >
      <ScoreHead name={params.show_dwid} score={store.score} />
      <PageTableBody view={view} page={page} />
    </HeaderPage>
  );
});

export const CustomerScoreDetailsScreen = withLocalStore(CustomerScoreDetails, CustomerScoreDetailsStore);
