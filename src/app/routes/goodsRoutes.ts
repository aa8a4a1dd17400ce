/*
 * Ties the goods screens (list, form, details, labelling dictionaries, statistics and barcode
 * entry) to their params and to the modules that hold them. Many param types are imported from the
 * store or params module beside the screen, and since those imports are types they add no runtime
 * dependency. At runtime what remains is `goodsRoutes`, a map from route name to a function
 * returning a promise of the component. Labelling lists accept optional selection params, while
 * most of the form's sub-screens demand theirs.
 */
import type { Id } from '@client/contract/session';
import type { DictionarySelectParams } from '@/components/entity-picker/PickerParams';
import type { GoodsDetailsParams } from '@/pages/goods-flow/detail/GoodsDetailsParams';
import type { GoodsBarCodeInputParams } from '@/pages/goods-flow/form/barcodes/GoodsBarCodeInputStore';
import type { GoodsFormParams } from '@/pages/goods-flow/form/GoodsFormParams';
import type { SkuPriceEditParams } from '@/pages/goods-flow/form/sku-prices/SkuPriceEditStore';
import type { GoodsSKUInvRemindParams } from '@/pages/goods-flow/form/stock-limits/GoodsSKUInvRemindStore';
import type { SetGoodsColorParams } from '@/pages/goods-flow/media/color-page/SetGoodsColorStore';
import type { BuyerFlowParams, BuyerParams } from '@/pages/goods-flow/statistics/buyers/buyerParams';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import type { UnicodeDetailParams } from '@/pages/scan/unicode-detail/UnicodeDetailStore';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    GoodsAnalysis: undefined;
    GoodsBarCodeInput: GoodsBarCodeInputParams;
    GoodsBatchAdjustHistory: undefined;
    GoodsCustomerBuyDetails: BuyerParams;
    GoodsCustomerBuyFlow: BuyerFlowParams;
    /**
     * The same optional `DictionarySelectParams` is used by the standard, safety class and washing
     * lists, so these four routes can be opened with or without a selection request.
     */
    GoodsDesignerList: DictionarySelectParams | undefined;
    GoodsDetails: GoodsDetailsParams;
    GoodsExecStandardList: DictionarySelectParams | undefined;
    GoodsExecStandEdit: EntryEditParams | undefined;
    GoodsForm: GoodsFormParams | undefined;
    /** `styleIds`, joined by ",", restricts the list until a filter is confirmed. */
    GoodsList: { styleIds?: string } | undefined;
    GoodsPropertyEditHistory: undefined;
    GoodsSafeClassEdit: EntryEditParams | undefined;
    GoodsSafeClassList: DictionarySelectParams | undefined;
    GoodsSKUInvRemind: GoodsSKUInvRemindParams;
    GoodsWashingList: DictionarySelectParams | undefined;
    /**
     * The id is nested one level down: callers pass `{ param: { id } }`, not `{ id }` as most
     * other routes expect.
     */
    GoodsStatisticsScreen: { param: { id: Id } };
    /**
     * File ids travel as one string in both directions, not as an array. `onConfirm` is required
     * because it is the channel in these params for handing the edited ids back, while `fileIds`
     * may be left out when there are no images yet.
     */
    MultiImgsEditScreen: { fileIds?: string; onConfirm(ids: string): void };
    SkuPriceEdit: SkuPriceEditParams;
    SetGoodsColor: SetGoodsColorParams;
    /**
     * Uses `pk` for the key, so the nested `param` object of `GoodsStatisticsScreen` cannot be
     * reused here.
     */
    TotalGoodsInv: { pk: Id };
    UnicodeDetail: UnicodeDetailParams;
  }
}

/**
 * The key order has no effect on lookup, which goes by name. A duplicate key in this literal would
 * be a compile error.
 */
export const goodsRoutes = defineRoutes({
  GoodsAnalysis: () =>
    import('@/pages/goods-flow/analysis/GoodsAnalysisScreen').then((page) => page.GoodsAnalysisScreen),
  GoodsBarCodeInput: () =>
    import('@/pages/goods-flow/form/barcodes/GoodsBarCodeInputScreen').then(
      (page) => page.GoodsBarCodeInputScreen,
    ),
  GoodsBatchAdjustHistory: () =>
    import('@/pages/goods-flow/batch-adjust/GoodsBatchAdjustHistoryScreen').then(
      (page) => page.GoodsBatchAdjustHistoryScreen,
    ),
  GoodsCustomerBuyDetails: () =>
    import('@/pages/goods-flow/statistics/buyers/GoodsCustomerBuyDetailsScreen').then(
      (page) => page.GoodsCustomerBuyDetailsScreen,
    ),
  GoodsCustomerBuyFlow: () =>
    import('@/pages/goods-flow/statistics/buyers/GoodsCustomerBuyFlowScreen').then(
      (page) => page.GoodsCustomerBuyFlowScreen,
    ),
  // Loaded from the shared `pickerScreens` module, as is `GoodsWashingList`, whereas the standard
  // and safety class lists come from `labellingScreens`, although all four take the same params.
  GoodsDesignerList: () =>
    import('@/pages/pickers/pickerScreens').then((page) => page.GoodsDesignerListScreen),
  GoodsDetails: () =>
    import('@/pages/goods-flow/detail/GoodsDetailsScreen').then((page) => page.GoodsDetailsScreen),
  // Four routes draw on `labellingScreens`: the list and the edit form for execution standards and
  // for safety classes. The first one opened loads the code for the rest.
  GoodsExecStandardList: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsExecStandardListScreen,
    ),
  GoodsExecStandEdit: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsExecStandEditScreen,
    ),
  // The export is named `GoodsFormIndex`, although the module is `GoodsFormScreen`.
  GoodsForm: () => import('@/pages/goods-flow/form/GoodsFormScreen').then((page) => page.GoodsFormIndex),
  GoodsList: () => import('@/pages/goods-flow/list/GoodsListScreen').then((page) => page.GoodsListScreen),
  GoodsPropertyEditHistory: () =>
    import('@/pages/goods-flow/form/edit-history/GoodsPropertyEditHistoryScreen').then(
      (page) => page.GoodsPropertyEditHistoryScreen,
    ),
  GoodsSafeClassEdit: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsSafeClassEditScreen,
    ),
  GoodsSafeClassList: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsSafeClassListScreen,
    ),
  GoodsSKUInvRemind: () =>
    import('@/pages/goods-flow/form/stock-limits/GoodsSKUInvRemindScreen').then(
      (page) => page.GoodsSKUInvRemindScreen,
    ),
  // Here the route, the module and the export share one name, including the `Screen` suffix, so
  // navigation calls must include that suffix.
  GoodsStatisticsScreen: () =>
    import('@/pages/goods-flow/statistics/GoodsStatisticsScreen').then((page) => page.GoodsStatisticsScreen),
  GoodsWashingList: () => import('@/pages/pickers/pickerScreens').then((page) => page.GoodsWashingListScreen),
  MultiImgsEditScreen: () =>
    import('@/pages/goods-flow/form/multi-images/MultiImgsEditScreen').then(
      (page) => page.MultiImgsEditScreen,
    ),
  SetGoodsColor: () =>
    import('@/pages/goods-flow/media/color-page/SetGoodsColorScreen').then(
      (page) => page.SetGoodsColorScreen,
    ),
  SkuPriceEdit: () =>
    import('@/pages/goods-flow/form/sku-prices/SkuPriceEditScreen').then((page) => page.SkuPriceEditScreen),
  TotalGoodsInv: () =>
    import('@/pages/goods-flow/statistics/TotalGoodsInvScreen').then((page) => page.TotalGoodsInvScreen),
  // Lives under the scan pages, not the goods pages, so changes made there for scanning also
  // affect this route.
  UnicodeDetail: () =>
    import('@/pages/scan/unicode-detail/UnicodeDetailScreen').then((page) => page.UnicodeDetailScreen),
});
