/*
 * Covers the money side of the app: accounts, collections, balance adjustments, income and
 * expense, top-ups and transfers between accounts. Param types are merged into `RouteParamList`
 * for the compiler, while `financeRoutes` holds the loaders used at runtime. Many edit routes come
 * in pairs with a list or manage route. Their params are largely optional, so one form can be
 * opened blank or for an existing record, and a `completeHandler` lets the opener react when the
 * form is done.
 */
import type { CollectPaymentParams } from '@/pages/bill-settlement/collection/CollectPaymentParams';
import type {
  CollectionRecordDetailParams,
  CollectionRecordParams,
} from '@/pages/bill-settlement/collection/collectionRecordParams';
import type { IncomeExpenseCategoryParams } from '@/pages/mine/income-expense/categories/IncomeExpenseCategoryParams';
import type { IncomeExpenseFlowParams } from '@/pages/mine/income-expense/flow/IncomeExpenseFlowParams';
import type { IncomeExpenseType } from '@/pages/mine/income-expense/IncomeExpenseType';
import type { IncomeExpenseSumDetailsParams } from '@/pages/mine/income-expense/sums/IncomeExpenseSumDetailsParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    /**
     * `id` can be missing in two ways, through no params at all or through an empty object, so the
     * screen has to read it with optional access.
     */
    AccountAdd: { id?: string } | undefined;
    AccountBalance: undefined;
    AccountListNew: undefined;
    AccountListView: undefined;
    CollectionRecordDetail: CollectionRecordDetailParams;
    /**
     * This route name itself ends in `Screen`, unlike its neighbours, and callers must use it in
     * full.
     */
    CollectionRecordScreen: CollectionRecordParams;
    CollectPayment: CollectPaymentParams;
    /**
     * Everything is optional, yet a `providerItem`, once given, needs both `id` and `title`.
     * `shopItem` is looser: its `name` and `value` may each be missing, so `{}` satisfies the type
     * and its presence does not prove that a shop is known.
     */
    DueAdjustEdit:
      | {
          id?: string;
          providerItem?: { id: string; title: string };
          shopItem?: { name?: string; value?: string };
          completeHandler?: () => void;
        }
      | undefined;
    DueAdjustManage: undefined;
    IncomeExpenseCategoryEdit: IncomeExpenseCategoryParams | undefined;
    IncomeExpenseCategoryList: undefined;
    IncomeExpenseEntrace: undefined;
    IncomeExpenseFlow: IncomeExpenseFlowParams | undefined;
    /**
     * `type` is optional even when no `id` is given, so the form has to manage with neither a
     * record nor a kind chosen in advance.
     */
    IncomeExpenseForm: { id?: string; type?: IncomeExpenseType; completeHandler?: () => void } | undefined;
    IncomeExpenseSumDetails: IncomeExpenseSumDetailsParams;
    IncomeExpenseSumList: { catid?: string } | undefined;
    IncomeExpenseTableList: undefined;
    /**
     * Mirrors `DueAdjustEdit` field for field, except that the partner arrives as `customerItem`
     * instead of `providerItem`. Passing the wrong one in an object literal is a compile error,
     * but a value built elsewhere may slip through, because the fields are optional.
     */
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
    RevenueExpenditure: undefined;
    /**
     * `pk` is required here but optional on `TransferBillEdit`, so params that open the edit route
     * are not necessarily enough for this one. Both use `pk` where the other finance forms use
     * `id`.
     */
    TransferBillAdd: { pk: string };
    TransferBillEdit: { pk?: string } | undefined;
    TransferBillList: undefined;
  }
}

/**
 * The import paths are resolved by the type checker, so moving a screen file shows up here as a
 * compile error and not first when a user opens the route.
 */
export const financeRoutes = defineRoutes({
  AccountAdd: () =>
    import('@/pages/mine/finance/accounts/AccountAddScreen').then((page) => page.AccountAddScreen),
  AccountBalance: () =>
    import('@/pages/mine/finance/accounts/AccountBalanceScreen').then((page) => page.AccountBalanceScreen),
  // A different component from `AccountListView` just below, though neither route takes params.
  // Switching a caller between them changes the screen without any type error to flag it.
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
  // Loads `CollectPaymentView`; the collection record routes above it load components ending in
  // `Screen` from the same folder.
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
  // The category edit and list screens share one module, so opening the list also fetches the code
  // of the edit form.
  IncomeExpenseCategoryEdit: () =>
    import('@/pages/mine/income-expense/categories/categoryScreens').then(
      (page) => page.IncomeExpenseCategoryEditScreen,
    ),
  IncomeExpenseCategoryList: () =>
    import('@/pages/mine/income-expense/categories/categoryScreens').then(
      (page) => page.IncomeExpenseCategoryListScreen,
    ),
  IncomeExpenseEntrace: () =>
    import('@/pages/mine/income-expense/overview/IncomeExpenseEntraceScreen').then(
      (page) => page.IncomeExpenseEntraceScreen,
    ),
  IncomeExpenseFlow: () =>
    import('@/pages/mine/income-expense/flow/IncomeExpenseFlowScreen').then(
      (page) => page.IncomeExpenseFlowScreen,
    ),
  IncomeExpenseForm: () =>
    import('@/pages/mine/income-expense/form/IncomeExpenseFormScreen').then(
      (page) => page.IncomeExpenseFormScreen,
    ),
  IncomeExpenseSumDetails: () =>
    import('@/pages/mine/income-expense/sums/IncomeExpenseSumDetailsScreen').then(
      (page) => page.IncomeExpenseSumDetailsScreen,
    ),
  IncomeExpenseSumList: () =>
    import('@/pages/mine/income-expense/sums/IncomeExpenseSumListScreen').then(
      (page) => page.IncomeExpenseSumListScreen,
    ),
  IncomeExpenseTableList: () =>
    import('@/pages/mine/income-expense/sums/IncomeExpenseTableListScreen').then(
      (page) => page.IncomeExpenseTableListScreen,
    ),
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
  // Both the file and the export are spelled `RechargeBilllManageManageScreen`, with a triple l
  // and a doubled `Manage`. The two have to stay in step with this line if either is renamed.
  RechargeBillManage: () =>
    import('@/pages/mine/finance/top-ups/RechargeBilllManageManageScreen').then(
      (page) => page.RechargeBilllManageManageScreen,
    ),
  RevenueExpenditure: () =>
    import('@/pages/mine/income-expense/overview/RevenueExpenditureScreen').then(
      (page) => page.RevenueExpenditureScreen,
    ),
  // Add and edit are separate components in separate modules, unlike `RechargeBillEdit`, where a
  // single route with an optional `id` is declared.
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
