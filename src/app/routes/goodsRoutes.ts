import type { Id } from '@client/contract/session';
import type { GoodsFormParams } from '@/billing/goods/pickingParams';
import type { DictionarySelectParams } from '@/components/entity-picker/PickerParams';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import type { UnicodeDetailParams } from '@/pages/scan/unicode-detail/UnicodeDetailStore';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    GoodsAnalysis: undefined;
    GoodsBatchAdjustHistory: undefined;
    GoodsDesignerList: DictionarySelectParams | undefined;
    GoodsDetails: { id: Id; showTab?: string[]; enableStateChangeHandler?(id: Id): void };
    GoodsExecStandardList: DictionarySelectParams | undefined;
    GoodsExecStandEdit: EntryEditParams | undefined;
    GoodsForm: ({ id?: Id; ids?: string } & GoodsFormParams) | undefined;
    /** `styleIds`, joined by ",", restricts the list until a filter is confirmed. */
    GoodsList: { styleIds?: string } | undefined;
    GoodsSafeClassEdit: EntryEditParams | undefined;
    GoodsSafeClassList: DictionarySelectParams | undefined;
    MultiImgsEditScreen: { fileIds?: string; onConfirm(ids: string): void };
    UnicodeDetail: UnicodeDetailParams;
  }
}

export const goodsRoutes = defineRoutes({
  GoodsAnalysis: () =>
    import('@/pages/goods-flow/analysis/GoodsAnalysisScreen').then((page) => page.GoodsAnalysisScreen),
  GoodsBatchAdjustHistory: () =>
    import('@/pages/goods-flow/batch-adjust/GoodsBatchAdjustHistoryScreen').then(
      (page) => page.GoodsBatchAdjustHistoryScreen,
    ),
  GoodsCustomerBuyDetails: notBuilt,
  GoodsCustomerBuyFlow: notBuilt,
  GoodsDesignerList: notBuilt,
  GoodsDetails: notBuilt,
  GoodsExecStandardList: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsExecStandardListScreen,
    ),
  GoodsExecStandEdit: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsExecStandEditScreen,
    ),
  GoodsForm: notBuilt,
  GoodsList: () => import('@/pages/goods-flow/list/GoodsListScreen').then((page) => page.GoodsListScreen),
  GoodsSafeClassEdit: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsSafeClassEditScreen,
    ),
  GoodsSafeClassList: () =>
    import('@/pages/mine/dictionaries/standards/labellingScreens').then(
      (page) => page.GoodsSafeClassListScreen,
    ),
  GoodsSKUInvRemind: notBuilt,
  GoodsStatisticsScreen: notBuilt,
  GoodsWashingList: notBuilt,
  MultiImgsEditScreen: notBuilt,
  SetGoodsColor: notBuilt,
  TotalGoodsInv: notBuilt,
  UnicodeDetail: () =>
    import('@/pages/scan/unicode-detail/UnicodeDetailScreen').then((page) => page.UnicodeDetailScreen),
});
