import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import type { VerificationParams } from '@/billing/save/openVerification';
import type { SettlementRouteParams } from '@/billing/save/showSettlementPanel';
import type { PdfParams } from '@/core/documents/PdfParams';
import type { BillCenterItemType } from '@/pages/bill-center/BillCenterItemType';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BillCenter: { type?: BillCenterItemType } | undefined;
    BillChangeHistory: { billid: string; billType: number };
    BillSettlement: SettlementRouteParams;
    BillSuccess: { config: BillSuccessConfig };
    BillVertifyList: VerificationParams;
    NewBillDetail: { id: string; orderNo?: string };
    PDF: PdfParams;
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
  BillSettlement: () =>
    import('@/pages/bill-settlement/BillSettlementScreen').then((page) => page.BillSettlementScreen),
  BillSuccess: () => import('@/pages/bill-success/BillSuccessScreen').then((page) => page.BillSuccessScreen),
  BillVertifyList: () =>
    import('@/pages/bill-settlement/verification/SaleBillVertifyListScreen').then(
      (page) => page.SaleBillVertifyListScreen,
    ),
  NewBillDetail: notBuilt,
  VertifyListNew: notBuilt,
  PDF: () => import('@/pages/pdf/PDFScreen').then((page) => page.PDFScreen),
});
