import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import type { CustomerObj } from '@/pages/information/customer-info/CustomerInfoParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    FinishRecord: { billId: string; billType: BillType };
    OweEditor: { dwId?: Id; dwName?: string; balance?: number | string; billNo?: string };
    SaleDeliver: undefined;
    SaleDeliverAnalyseTable: undefined;
    SaleDeliverBillForm: { pk: string };
    SaleDeliverNewAnalyseTable: undefined;
    SaleDeliverNewOwe: { customerItem?: CustomerObj } | undefined;
    /** Terminates some of what a bill still owes. */
    SaleFinishOwe: { billId: string; billType: BillType };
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
  SaleFinishOwe: notBuilt,
  SaleWaitDeliverList: notBuilt,
});
