import { type RouteSamples } from './RouteSample';

export const warehouseSamples: RouteSamples = {
  ShippingSpaceList: {},
  WMSModule: {},
};
