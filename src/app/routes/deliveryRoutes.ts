import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    SaleDeliver: undefined;
    SaleDeliverNewOwe: undefined;
  }
}

export const deliveryRoutes = defineRoutes({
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
});
