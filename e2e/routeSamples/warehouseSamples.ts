import type { RouteSamples } from './RouteSample';

export const warehouseSamples: RouteSamples = {
  LostAndFoundBind: {},
  LostAndFoundFind: {},
  LostAndFoundHistory: { params: { initialTab: 'audit' } },
  LostAndFoundTagList: {},
  EditStorage: {},
  PositionAdmin: {},
  PrintStorageCode: {},
  ShelfAdmin: { params: { locationId: '1', locationName: 'A-01-01' } },
  ShippingSpaceList: {},
  WMSModule: {},
};
