import type { RouteSamples } from './RouteSample';

export const financeSamples: RouteSamples = {
  CollectPayment: { params: { customer: { id: '2002', name: 'Ann' }, isFromBill: false } },
};
