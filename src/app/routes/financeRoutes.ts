import type { CollectPaymentParams } from '@/pages/bill-settlement/collection/CollectPaymentParams';
import type {
  CollectionRecordDetailParams,
  CollectionRecordParams,
} from '@/pages/bill-settlement/collection/collectionRecordParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    AccountAdd: { id?: string } | undefined;
    AccountBalance: undefined;
    AccountListNew: undefined;
    AccountListView: undefined;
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
    ReceivableAdjustBillEdit:
      | {
          id?: string;
          customerItem?: { id: string; title: string };
          shopItem?: { name?: string; value?: string };
          completeHandler?: () => void;
        }
      | undefined;
    ReceivableAdjustBillManage: undefined;
    RechargeBillEdit: { id?: string; completeHandler?: () => void } | undefined;
    RechargeBillManage: undefined;
    TransferBillAdd: { pk: string };
    TransferBillEdit: { pk?: string } | undefined;
    TransferBillList: undefined;
  }
}

export const financeRoutes = defineRoutes({
  AccountAdd: () =>
    import('@/pages/mine/finance/accounts/AccountAddScreen').then((page) => page.AccountAddScreen),
  AccountBalance: () =>
    import('@/pages/mine/finance/accounts/AccountBalanceScreen').then((page) => page.AccountBalanceScreen),
  AccountListNew: () =>
    import('@/pages/mine/finance/accounts/AccountListNewView').then((page) => page.AccountListNewView),
  AccountListView: () =>
    import('@/pages/mine/finance/accounts/AccountListViewScreen').then((page) => page.AccountListViewScreen),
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
  DueAdjustEdit: () =>
    import('@/pages/mine/finance/balance-adjustments/DueAdjustEditScreen').then(
      (page) => page.DueAdjustEditScreen,
    ),
  DueAdjustManage: () =>
    import('@/pages/mine/finance/balance-adjustments/DueAdjustManageScreen').then(
      (page) => page.DueAdjustManageScreen,
    ),
  IncomeExpenseCategoryEdit: notBuilt,
  IncomeExpenseCategoryList: notBuilt,
  IncomeExpenseFlow: notBuilt,
  IncomeExpenseForm: notBuilt,
  IncomeExpenseSumDetails: notBuilt,
  IncomeExpenseSumList: notBuilt,
  IncomeExpenseTableList: notBuilt,
  ReceivableAdjustBillEdit: () =>
    import('@/pages/mine/finance/balance-adjustments/ReceivableAdjustBillEditScreen').then(
      (page) => page.ReceivableAdjustBillEditScreen,
    ),
  ReceivableAdjustBillManage: () =>
    import('@/pages/mine/finance/balance-adjustments/ReceivableAdjustBillManageScreen').then(
      (page) => page.ReceivableAdjustBillManageScreen,
    ),
  RechargeBillEdit: () =>
    import('@/pages/mine/finance/top-ups/RechargeBillEditScreen').then((page) => page.RechargeBillEditScreen),
  RechargeBillManage: () =>
    import('@/pages/mine/finance/top-ups/RechargeBilllManageManageScreen').then(
      (page) => page.RechargeBilllManageManageScreen,
    ),
  TransferBillAdd: () =>
    import('@/pages/mine/finance/account-transfers/TransferBillAddScreen').then(
      (page) => page.TransferBillAddScreen,
    ),
  TransferBillEdit: () =>
    import('@/pages/mine/finance/account-transfers/TransferBillEditScreen').then(
      (page) => page.TransferBillEditScreen,
    ),
  TransferBillList: () =>
    import('@/pages/mine/finance/account-transfers/TransferBillListScreen').then(
      (page) => page.TransferBillListScreen,
    ),
});
