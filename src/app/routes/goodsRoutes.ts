import type { Id } from '@client/contract/session';
import type { GoodsFormParams } from '@/billing/goods/pickingParams';
import type { DictionarySelectParams } from '@/components/entity-picker/PickerParams';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import type { UnicodeDetailParams } from '@/pages/scan/unicode-detail/UnicodeDetailStore';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    GoodsDesignerList: DictionarySelectParams | undefined;
    GoodsDetails: { id: Id; showTab?: string[] };
    GoodsExecStandardList: DictionarySelectParams | undefined;
    GoodsExecStandEdit: EntryEditParams | undefined;
    GoodsForm: ({ id?: Id } & GoodsFormParams) | undefined;
    GoodsSafeClassEdit: EntryEditParams | undefined;
    GoodsSafeClassList: DictionarySelectParams | undefined;
    MultiImgsEditScreen: { fileIds?: string; onConfirm(ids: string): void };
    UnicodeDetail: UnicodeDetailParams;
  }
}

export const goodsRoutes = defineRoutes({
  GoodsBatchAdjustHistory: notBuilt,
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
