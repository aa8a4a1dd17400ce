import type { RouteSamples } from './RouteSample';

export const warehouseSamples: RouteSamples = {
  LostAndFoundBind: {},
  LostAndFoundFind: {},
  LostAndFoundHistory: { params: { initialTab: 'audit' } },
  LostAndFoundTagList: {},
  EditStorage: {},
  PositionAdmin: {},
  PrintStorageCode: { mayDropTicks: true },
  // The company has one position for each style, and the page lists none of them.
  ShelfAdmin: { startsEmpty: true, params: { locationId: '1', locationName: 'A-01-01' } },
  ShippingSpaceList: {},
  WMSModule: { mayDropTicks: true },
};
