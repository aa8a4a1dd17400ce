import type { FlowRoute } from '@client/vek-component/flow/BizWrap';
import { PickingOrderDetailScreen } from './goods-detail/PickingOrderDetailScreen';
import { SendGoodsDetail } from './goods-detail/SendGoodsDetail';

/** The pages that the lists of the package open by name. */
export const getWMSComponents = (): FlowRoute[] => [
  { name: 'VAVUzo_SendGoodsDetail', component: SendGoodsDetail },
  { name: 'VAVUzo_PickingOrderDetail', component: PickingOrderDetailScreen },
];
