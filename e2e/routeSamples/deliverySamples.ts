import { OwedGrouping } from '@client/contract/owedGoods';
import type { RouteSamples } from './RouteSample';

export const deliverySamples: RouteSamples = {
  SaleDeliver: {},
  SaleDeliverDetail: { params: { disType: OwedGrouping.customer, dwId: '2002', dwName: '-' } },
  SaleDeliverHistory: {},
  SaleDeliverHistoryDetails: {},
  SaleDeliverNewOwe: {},
  SaleWaitDeliverList: {},
};
