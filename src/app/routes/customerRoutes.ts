/*
 * Describes the customer, provider, score and statement screens twice over: as param types merged
 * into `RouteParamList`, and as loaders in `customerRoutes`. A route name ties the two halves
 * together, so a rename has to be made in both and at the places that navigate to it. Several
 * params carry functions, through which a screen hands its result back to whoever opened it. Some
 * loaders point at dictionary and picker modules that other route maps use as well, so edits to
 * those modules reach beyond customers.
 */
import type { CustomerCategory } from '@client/contract/customers';
import type { StatementTemplate } from '@client/contract/statements';
import type { CustomerSelectParams, PickerParams } from '@/components/entity-picker/PickerParams';
import type { Customer } from '@/core/database/entities/Customer';
import type { CustomerInfoParams } from '@/pages/information/customer-info/CustomerInfoParams';
import type { CustomerListParams } from '@/pages/information/customer-list/CustomerListParams';
import type { ScoreParams } from '@/pages/information/customer-score/useScoreList';
import type { PartnerDetailParams } from '@/pages/information/partner-form/PartnerDetailPage';
import type { GoodsPurchaseDetailParams } from '@/pages/information/provider-info/GoodsPurchaseDetailStore';
import type { StatementsType } from '@/pages/information/statements/StatementsType';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CustomerAccount: { dwid: string };
    /**
     * `completeHandler` may be called without an id, so a caller that selects the new customer
     * must handle undefined. The handler itself is optional too, as is the whole params object.
     */
    CustomerAdd: { name?: string; ids?: string; completeHandler?: (id?: string) => void } | undefined;
    /**
     * The keys here are `dwId` and `dwName`, with a capital letter, while `CustomerAccount`,
     * `CustomerSaleFlow` and others use `dwid`. Params cannot be forwarded between these routes
     * unchanged.
     */
    CustomerBillFlow: { dwId: string; dwName: string };
    CustomerCate: undefined;
    CustomerCateEdit: EntryEditParams | undefined;
    CustomerCateSelect: PickerParams<CustomerCategory>;
    CustomerDetail: PartnerDetailParams;
    /**
     * The handler is required and its key is spelled `completeHanlder`; caller and screen have to
     * agree on exactly that spelling. It receives a list of templates, whereas `checkedKey` names
     * at most one entry to start from.
     */
    CustomerExportSetting: { checkedKey?: string; completeHanlder(templates: StatementTemplate[]): void };
    CustomerInfoClassic: { id: string; fromBill?: boolean };
    CustomerInfoNew2: CustomerInfoParams;
    CustomerList: CustomerListParams | undefined;
    CustomerPropsCustom: undefined;
    CustomerSaleFlow: { dwid: string };
    /**
     * Unlike `CustomerSaleFlow`, where `dwid` is required, this route can be opened with no
     * customer given, either by passing nothing or by leaving the field out.
     */
    CustomerSaleHistory: { dwid?: string } | undefined;
    CustomerScoreAdjustEdit: ScoreParams;
    CustomerScoreDetails: ScoreParams;
    CustomerSelect: CustomerSelectParams;
    CustomerSetting: undefined;
    CustomerStatistics: { id: string; name?: string; showPortrait?: boolean };
    CustomerTakeGoodsFlow: { dwid: string };
    GoodsPurchaseDetail: GoodsPurchaseDetailParams;
    /**
     * Both `completeHandler` and `callback` are optional and take no arguments, so neither can
     * tell the caller which provider was saved. This differs from `CustomerAdd`, whose handler can
     * receive an id.
     */
    ProviderAdd:
      | {
          id?: string;
          ids?: string;
          name?: string;
          isPadBilling?: boolean;
          completeHandler?: () => void;
          callback?: () => void;
        }
      | undefined;
    /**
     * Shares `PartnerDetailParams` with `CustomerDetail`, so a field added for one of the two
     * becomes part of the other's contract as well.
     */
    ProviderDetail: PartnerDetailParams;
    ProviderInfo: { id: string };
    ProviderList: undefined;
    ProviderSelect: PickerParams<Customer>;
    Statement: { type: StatementsType };
  }
}

/**
 * Building this map loads no screen; each value is a function that starts its import when called.
 * Repeated calls are cheap because the module system keeps a module once it has loaded.
 */
export const customerRoutes = defineRoutes({
  CustomerAccount: () =>
    import('@/pages/information/customer-account/CustomerAccountView').then(
      (page) => page.CustomerAccountView,
    ),
  CustomerAdd: () =>
    import('@/pages/information/customer-edit/CustomerAddScreen').then((page) => page.CustomerAddScreen),
  CustomerBillFlow: () =>
    import('@/pages/information/customer-bill-flow/CustomerBillFlowScreen').then(
      (page) => page.CustomerBillFlowScreen,
    ),
  // The customer category screens live in the shared `entryScreens` module, next to the brand,
  // unit and package status ones, and `CustomerCateEdit` takes the same `EntryEditParams` as those
  // edit routes.
  CustomerCate: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.CustomerCateScreen),
  CustomerCateEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.CustomerCateEditScreen),
  CustomerCateSelect: () =>
    import('@/pages/pickers/pickerScreens').then((page) => page.CustomerCateSelectScreen),
  CustomerDetail: () =>
    import('@/pages/information/customer-detail/CustomerDetailScreen').then(
      (page) => page.CustomerDetailScreen,
    ),
  CustomerExportSetting: () =>
    import('@/pages/information/statements/CustomerExportSettingScreen').then(
      (page) => page.CustomerExportSettingScreen,
    ),
  CustomerInfoClassic: () =>
    import('@/pages/information/customer-info-classic/CustomerInfoClassicScreen').then(
      (page) => page.CustomerInfoClassicScreen,
    ),
  // The route name ends in `New2` but the component is plain `CustomerInfoScreen`. It is separate
  // from `CustomerInfoClassic`, which has its own module and takes an inline `{ id, fromBill }`
  // shape.
  CustomerInfoNew2: () =>
    import('@/pages/information/customer-info/CustomerInfoScreen').then((page) => page.CustomerInfoScreen),
  CustomerList: () =>
    import('@/pages/information/customer-list/CustomerListScreen').then((page) => page.CustomerListScreen),
  // Comes from the same module as `ProviderPropsCustom` in the base data routes, so the two
  // layouts load together.
  CustomerPropsCustom: () =>
    import('@/pages/mine/properties/layouts/partnerLayoutScreens').then(
      (page) => page.CustomerPropsCustomScreen,
    ),
  CustomerSaleFlow: () =>
    import('@/pages/information/customer-account/CustomerSaleFlowView').then(
      (page) => page.CustomerSaleFlowView,
    ),
  CustomerSaleHistory: () =>
    import('@/pages/information/customer-history/CustomerSaleHistoryScreen').then(
      (page) => page.CustomerSaleHistoryScreen,
    ),
  CustomerScoreAdjustEdit: () =>
    import('@/pages/information/customer-score/CustomerScoreAdjustEditScreen').then(
      (page) => page.CustomerScoreAdjustEditScreen,
    ),
  CustomerScoreDetails: () =>
    import('@/pages/information/customer-score/CustomerScoreDetailsScreen').then(
      (page) => page.CustomerScoreDetailsScreen,
    ),
  // The export is `CustomerSelectListScreen`, while the neighbouring pickers repeat their route
  // name with `Screen` added.
  CustomerSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.CustomerSelectListScreen),
  CustomerSetting: () =>
    import('@/pages/information/customer-info/CustomerSettingScreen').then(
      (page) => page.CustomerSettingScreen,
    ),
  CustomerStatistics: () =>
    import('@/pages/information/customer-detail/CustomerStatisticsScreen').then(
      (page) => page.CustomerStatisticsScreen,
    ),
  CustomerTakeGoodsFlow: () =>
    import('@/pages/information/customer-history/CustomerTakeGoodsFlowScreen').then(
      (page) => page.CustomerTakeGoodsFlowScreen,
    ),
  GoodsPurchaseDetail: () =>
    import('@/pages/information/provider-info/GoodsPurchaseDetailScreen').then(
      (page) => page.GoodsPurchaseDetailScreen,
    ),
  ProviderAdd: () =>
    import('@/pages/information/provider-edit/ProviderAddScreen').then((page) => page.ProviderAddScreen),
  ProviderDetail: () =>
    import('@/pages/information/provider-detail/ProviderDetailScreen').then(
      (page) => page.ProviderDetailScreen,
    ),
  ProviderInfo: () =>
    import('@/pages/information/provider-info/ProviderInfoScreen').then((page) => page.ProviderInfoScreen),
  // Resolves to `ProviderView`, so neither the file nor the component carries the route's name.
  ProviderList: () =>
    import('@/pages/information/provider-list/ProviderView').then((page) => page.ProviderView),
  ProviderSelect: () => import('@/pages/pickers/pickerScreens').then((page) => page.ProviderSelectScreen),
  Statement: () =>
    import('@/pages/information/statements/StatementScreen').then((page) => page.StatementScreen),
});
