import { type RouteSamples } from './RouteSample';

export const warehouseSamples: RouteSamples = {
  LostAndFoundBind: {},
  LostAndFoundFind: {},
  LostAndFoundHistory: { params: { initialTab: 'audit' } },
  LostAndFoundTagList: {},
  ShippingSpaceList: {},
  WMSModule: {},
};
