import type { CollectPaymentParams } from '@/pages/bill-settlement/collection/CollectPaymentParams';
import type {
  CollectionRecordDetailParams,
  CollectionRecordParams,
} from '@/pages/bill-settlement/collection/collectionRecordParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CollectionRecordDetail: CollectionRecordDetailParams;
    CollectionRecordScreen: CollectionRecordParams;
    CollectPayment: CollectPaymentParams;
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
  CollectionRecordDetail: () =>
    import('@/pages/bill-settlement/collection/CollectionRecordDetailScreen').then(
      (page) => page.CollectionRecordDetailScreen,
    ),
  CollectionRecordScreen: () =>
    import('@/pages/bill-settlement/collection/CollectionRecordScreen').then(
      (page) => page.CollectionRecordScreen,
    ),
  CollectPayment: () =>
    import('@/pages/bill-settlement/collection/CollectPaymentView').then((page) => page.CollectPaymentView),
  DueAdjustEdit: notBuilt,
  DueAdjustManage: notBuilt,
  IncomeExpenseCategoryEdit: notBuilt,
  IncomeExpenseCategoryList: notBuilt,
  IncomeExpenseFlow: notBuilt,
  IncomeExpenseForm: notBuilt,
  IncomeExpenseSumDetails: notBuilt,
  IncomeExpenseSumList: notBuilt,
  IncomeExpenseTableList: notBuilt,
  ReceivableAdjustBillEdit: notBuilt,
  ReceivableAdjustBillManage: notBuilt,
  RechargeBillEdit: notBuilt,
});
