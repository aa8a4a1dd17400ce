import type { RouteSamples } from './RouteSample';

export const stockSamples: RouteSamples = {
  RequireGoodsForm: {},
  TransferOutForm: {},
};
