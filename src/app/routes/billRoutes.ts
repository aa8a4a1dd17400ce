import type { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BillCenter: { type?: BillCenterItemType } | undefined;
    NewBillDetail: { id: string; orderNo?: string };
    VertifyListNew: {
      customer: { id: string; name: string; balance?: string };
      isCustomer: boolean;
      dwid: string;
      completeHanlder: (vertifyResult: unknown) => void;
    };
  }
}

export const billRoutes = defineRoutes({
  BillCenter: notBuilt,
  BillChangeHistory: notBuilt,
  BillChangeTrack: notBuilt,
  BillFormDetail: notBuilt,
  BillSettlement: notBuilt,
  BillSuccess: notBuilt,
  BillVertifyList: notBuilt,
  NewBillDetail: notBuilt,
  VertifyListNew: notBuilt,
  PDF: notBuilt,
});
