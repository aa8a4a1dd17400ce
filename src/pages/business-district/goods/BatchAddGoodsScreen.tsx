/*
 * Lets the user tick several of a partner's goods and create own styles from them in one request.
 * The route names the partner, the store holds the list and the selection, and the table and the
 * bar at the bottom both work on that store. After a successful request the opener's onRefresh
 * runs and the screen closes.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { PartnerGoodsRow } from '@client/contract/partners';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import type { TableColumn } from '@client/vek-component/table/Table';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useMemo } from 'react';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { batchAddGoods, partnerKey } from '../partnerApi';
import { BatchAddGoodsStore } from './BatchAddGoodsStore';
import { PartnerGoodsTable } from './PartnerGoodsTable';
import { renderGoods } from './renderGoods';

/** Creates own styles for several of a customer's at once, and links them. */
const BatchAddGoods = observer(function BatchAddGoods({ navigation, route }: ScreenProps<'BatchAddGoods'>) {
  const { isProvider, partnerId, onRefresh } = route.params;
  const store = useLocalStore<BatchAddGoodsStore>();
  const { t } = useTranslation();
  // Runs before the screen is painted, and again if the route names another partner.
  useLayoutEffect(() => store.setPartner(isProvider, partnerId), [store, isProvider, partnerId]);

  const columns = useMemo(
    (): TableColumn<PartnerGoodsRow>[] => [
      {
        key: 'checked',
        title: '',
        width: 40,
        render: ({ item }) => <CheckBox checked={store.isChecked(item)} />,
      },
      {
        key: 'partnerStyleId',
        title: t('_network.partnerGoods'),
        width: 300,
        align: 'left',
        render: ({ item }) => renderGoods(item, false),
      },
    ],
    [store, t],
  );

  async function add() {
    // Selected items are the store's own models, so the partner's id is read from the original row
    // inside each.
    const ids = store.selectItems.map(({ originData }) => originData.partnerStyleId);
    // An empty selection ends here with a hint, and no request is sent.
    if (!ids.length) return toast.show(t('selectOne', { name: t('goods') }));
    // The ids travel as JSON text within the request: numeric ids 4 and 9 become "[4,9]".
    const { ok } = await runWithLoading(
      () => batchAddGoods({ ...partnerKey(isProvider, partnerId), customerSpuIds: JSON.stringify(ids) }),
      { success: t('operateSuccess') },
    );
    // After a failure the screen stays open with its selection, so the user can try again.
    if (!ok) return;
    onRefresh();
    // Goes back directly instead of through the header's handler, because the selection is still
    // there and counts as a change although it has been saved.
    navigation.goBack();
  }

  const { selectCount, isSelectAll } = store;
  return (
    <HeaderPage titleItem={t('_network.addToMine')} onGoBack={askBeforeLeaving(store)}>
      <PartnerGoodsTable store={store} columns={columns} onRowClick={(row) => store.toggle(row)} />
      <CheckBar
        count={selectCount}
        isAllChecked={isSelectAll}
        onCheckAll={() => store.doSelectAll(!isSelectAll)}
        actions={[{ title: t('add'), run: add }]}
      />
    </HeaderPage>
  );
});

export const BatchAddGoodsScreen = withLocalStore(BatchAddGoods, BatchAddGoodsStore);
