/*
 * Declares what each bill screen must be given when it is opened and how its code is loaded on
 * demand. Most param shapes are owned by the billing or page modules and imported as types, so
 * changing one there changes the contract of the route here. `billRoutes` is the runtime half:
 * loaders keyed by the same names. No loader catches errors, so a failed import rejects the
 * promise its caller receives.
 */
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import type { VerificationParams } from '@/billing/save/openVerification';
import type { SettlementRouteParams } from '@/billing/save/showSettlementPanel';
import type { PdfParams } from '@/core/documents/PdfParams';
import type { BillCenterParams } from '@/pages/bill-center/BillCenterParams';
import type { BillDetailParams } from '@/pages/bill-detail-view/detail/BillDetailParams';
import type { BillHistoryParams } from '@/pages/bill-detail-view/history/BillHistoryParams';
import type { VertifyListParams } from '@/pages/bill-settlement/collection/VertifyListParams';
import type { BillFormParams } from '@/pages/statistics/balances/bill-form/BillFormParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BillCenter: BillCenterParams | undefined;
    BillChangeHistory: BillHistoryParams;
    BillChangeTrack: BillHistoryParams;
    BillFormDetail: BillFormParams;
    BillSettlement: SettlementRouteParams;
    /**
     * The config sits under a `config` key, so callers pass `{ config }` and not the config object
     * itself.
     */
    BillSuccess: { config: BillSuccessConfig };
    BillVertifyList: VerificationParams;
    NewBillDetail: BillDetailParams;
    PDF: PdfParams;
    VertifyListNew: VertifyListParams;
  }
}

export const billRoutes = defineRoutes({
  BillCenter: () => import('@/pages/bill-center/BillCenterScreen').then((page) => page.BillCenterScreen),
  BillChangeHistory: () =>
    import('@/pages/bill-detail-view/history/BillChangeHistoryScreen').then(
      (page) => page.BillChangeHistoryScreen,
    ),
  BillChangeTrack: () =>
    import('@/pages/bill-detail-view/history/BillChangeTrackScreen').then(
      (page) => page.BillChangeTrackScreen,
    ),
  // The view is exported from the module named after its store, so importing that path brings in
  // both.
  BillFormDetail: () =>
    import('@/pages/statistics/balances/bill-form/BillFormDetailStore').then(
      (page) => page.BillFormDetailView,
    ),
  BillSettlement: () =>
    import('@/pages/bill-settlement/BillSettlementScreen').then((page) => page.BillSettlementScreen),
  BillSuccess: () => import('@/pages/bill-success/BillSuccessScreen').then((page) => page.BillSuccessScreen),
  // Not interchangeable with `VertifyListNew`: the two load different screens and take different
  // param types, `VerificationParams` here and `VertifyListParams` there.
  BillVertifyList: () =>
    import('@/pages/bill-settlement/verification/SaleBillVertifyListScreen').then(
      (page) => page.SaleBillVertifyListScreen,
    ),
  NewBillDetail: () =>
    import('@/pages/bill-detail-view/detail/NewBillDetailScreen').then((page) => page.NewBillDetailScreen),
  VertifyListNew: () =>
    import('@/pages/bill-settlement/collection/VertifyNewListScreen').then(
      (page) => page.VertifyNewListScreen,
    ),
  PDF: () => import('@/pages/pdf/PDFScreen').then((page) => page.PDFScreen),
});
