/*
 * Lists the providers from whom goods are needed and opens the order form on a press. The store
 * joins the pressed row with the current filters, so the form is asked for the same needs that the
 * list shows. Goods that have no provider cannot be rows here, and a warning bar gives their
 * number instead.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { NoticeBar, NoticeColor } from '@/components/rfid/NoticeBar';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseOrderBySaleOrderListStore } from './PurchaseOrderBySaleOrderListStore';

/**
 * The list component below is not wrapped as an observer itself, so the count is read here, where
 * a change redraws the bar.
 */
const UnlistedGoods = observer(function UnlistedGoods() {
  const { unlistedNum: count } = useLocalStore<PurchaseOrderBySaleOrderListStore>();
  const { t } = useTranslation();
  if (!count) return null;
  return (
    <NoticeBar text={t('_purchase.unlistedNeeds', { count })} color={NoticeColor.warning} icon="warning" />
  );
});

function PurchaseOrderBySaleOrderList({ navigation }: ScreenProps<'PurchaseOrderBySaleOrderList'>) {
  const store = useLocalStore<PurchaseOrderBySaleOrderListStore>();
  const load = useListLoad(store);
  const reload = () => void load(true);
  // Saving a purchase order lowers what is needed and a sale order can raise it, so changes of
  // both kinds load the list again.
  useBillChanges(purchaseOrderKind, reload);
  useBillChanges(saleOrderKind, reload);
  return (
    <PageTableScreen
      store={store}
      insertTipView={<UnlistedGoods />}
      onItemClick={({ originData }) =>
        navigation.navigate('PurchaseOrderBySaleOrderForm', store.needsOf(originData))
      }
    />
  );
}

/** What sale orders need, by provider. */
export const PurchaseOrderBySaleOrderListScreen = withLocalStore(
  PurchaseOrderBySaleOrderList,
  PurchaseOrderBySaleOrderListStore,
);
