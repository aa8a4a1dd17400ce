/*
 * Supplies the detail view with a local store and the bill id from the route; the screen starts no
 * load of its own, it only hands over the two.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { GoodsDetailView } from './GoodsDetailView';
import { PickingOrderDetailStore } from './PickingOrderDetailStore';

/** A picking bill with the goods that were picked. */
export const PickingOrderDetailScreen = withLocalStore(function PickingOrderDetail({
  route: { params },
}: {
  route: { params: { id: Id } };
}) {
  const store = useLocalStore<PickingOrderDetailStore>();
  return <GoodsDetailView canCount title={i18n.t('pickingListDetails')} id={params.id} store={store} />;
}, PickingOrderDetailStore);
