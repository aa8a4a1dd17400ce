import { notBuilt, type RouteTable } from './route';

export const deliveryRoutes = {
  CameraDelivery: notBuilt,
  FinishRecord: notBuilt,
  OweEditor: notBuilt,
  SaleDeliver: notBuilt,
  SaleDeliverAnalyseTable: notBuilt,
  SaleDeliverBillForm: notBuilt,
  SaleDeliverHistory: notBuilt,
  SaleDeliverHistoryDetails: notBuilt,
  SaleDeliverNewAnalyseTable: notBuilt,
  SaleDeliverNewOwe: notBuilt,
  SaleDeliverOweAnalyseTable: notBuilt,
  SaleWaitDeliverList: notBuilt,
} satisfies RouteTable;
