import type { VerificationFields } from '@client/contract/bills';
import type { BillType } from '@/billing/BillType';
import type { BillPartner } from '@/billing/billRecord';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CollectionRecordScreen: { billId: string; billData: object };
    CollectPayment: {
      customer?: BillPartner;
      /** The earlier bills that the payment settles. */
      vertifyData?: VerificationFields;
      /** Called after a collection was saved. */
      completeCallBack?(): void;
      isFromBill: boolean;
      /** With a bill, the page hands its fields to `save` and saves nothing itself. */
      billId?: string;
      billType?: BillType;
      /** The bill's balance; negative while money is owed. */
      oweMoney?: string;
      save?(fields: Record<string, unknown>): Promise<void>;
      /** The width of the panel that shows the page on a pad. */
      width?: number;
    };
    DueAdjustEdit:
      | {
          id?: string;
          providerItem?: { id: string; title: string };
          shopItem?: { name?: string; value?: string };
          completeHandler?: () => void;
        }
      | undefined;
    DueAdjustManage: undefined;
    IncomeExpenseSumList: undefined;
    IncomeExpenseTableList: undefined;
    ReceivableAdjustBillEdit: {
      customerItem: { id: string; title: string };
      shopItem: { name?: string; value?: string };
      completeHandler?: () => void;
    };
    ReceivableAdjustBillManage: undefined;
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
  DueAdjustManage: notBuilt,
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
  ReceivableAdjustBillManage: notBuilt,
  RechargeBillEdit: notBuilt,
});
