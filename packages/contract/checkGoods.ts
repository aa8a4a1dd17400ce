import { byNewInterface } from './operation';

type BillQuery = { jsonparam: { pk: string } };

/** Load a bill whose goods are to be checked. They are refused when there is no such bill. */
export const checkGoodsOps = {
  /** While sale and delivery are one document. */
  orderModeDelivery: byNewInterface<BillQuery>('qf-20005-1'),
  /** While sale and delivery are separate documents. */
  oweModeDelivery: byNewInterface<BillQuery>('qf-20006-1'),
  transferOut: byNewInterface<BillQuery>('qf-22031-1'),
};
