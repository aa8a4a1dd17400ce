import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CollectPayment: {
      customer: { id: string; name: string; balance?: string };
      vertifyResult?: unknown;
      isFromBill: boolean;
    };
    ReceivableAdjustBillEdit: {
      customerItem: { id: string; title: string };
      shopItem: { name?: string; value?: string };
      completeHandler?: () => void;
    };
  }
}

export const financeRoutes = defineRoutes({
  AccountAdd: notBuilt,
  CollectionRecordScreen: notBuilt,
  CollectPayment: notBuilt,
  CustomerBySuperAllStatisticsList: notBuilt,
  CustomerBySuperDetailPdfExport: notBuilt,
  CustomerBySuperDetailsForm: notBuilt,
  CustomerShopCreditAllList: notBuilt,
  CustomerShopCreditDetailsPdfExport: notBuilt,
  CustomerTotalCreditAllStatistics: notBuilt,
  CustomerTotalCreditDetailsForm: notBuilt,
  CustomerTotalCreditDetailsPdfExport: notBuilt,
  DueAdjustEdit: notBuilt,
  IncomeExpenseCategoryEdit: notBuilt,
  IncomeExpenseCategoryList: notBuilt,
  IncomeExpenseFlow: notBuilt,
  IncomeExpenseForm: notBuilt,
  IncomeExpenseSumDetails: notBuilt,
  IncomeExpenseSumList: notBuilt,
  IncomeExpenseTableList: notBuilt,
  ProviderTotalCreditDetailsForm: notBuilt,
  ProviderTotalCreditDetailsPdfExport: notBuilt,
  ReceivableAdjustBillEdit: notBuilt,
  RechargeBillEdit: notBuilt,
});
