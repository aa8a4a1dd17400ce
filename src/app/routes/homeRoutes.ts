/*
 * Gives the pages of the home area their route names, parameter types and loaders. The interface
 * merged into `RouteParamList` says what a caller passes, and `homeRoutes` pairs the same names
 * with functions that import a page on demand. Reading the table therefore loads no page; a page's
 * module is asked for when its loader runs. A new page needs an entry in both places under one
 * name. `mainRoutes` joins this table with those of the other areas.
 */
import type { WebPageMessage } from '@client/platform/web-view/types';
import type { PickedImage } from '@client/vek-component/camera/pickedImages';
import type { SearchGoodsByPicProps } from '@client/vek-component/picture-search/SearchGoodsByPic';
import type { PageMessage } from '@client/vek-component/web-view/pageMessages';
import type { GatherFunctionParams } from '@/pages/aggregate-search/GatherFunctionParams';
import type { RegionControlParams } from '@/pages/bill-detail-view/region-control/billSource';
import type { HotGoodsOptions } from '@/pages/home/hot-goods-setting/hotGoodsOptions';
import { defineRoutes } from './route';
import type { TabName } from './tabRoutes';

/**
 * The file has imports and so counts as a module, which makes this block extend the interface that
 * the other route files extend too. A route typed `undefined` takes no parameters, one with `|
 * undefined` can be opened with or without them, and a plain object type makes them required.
 */
declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    AggregateSearch: undefined;
    AIPage: undefined;
    AllFunction: undefined;
    CloudBill: undefined;
    /** `route`: the path of the page in the web application. */
    EWebView: {
      route: string;
      bizParams?: Record<string, unknown>;
      /**
       * Typed to return nothing, unlike `onMessage` of `WebView`, where a truthy result closes the
       * screen. A handler moved from one route to the other may not keep its effect.
       */
      onMessage?: (message: PageMessage) => void;
    };
    FastSearch: undefined;
    Finance: undefined;
    FunctionCustomer: undefined;
    GatherFunction: GatherFunctionParams | undefined;
    HomeBillGroup: undefined;
    HomeCustom: undefined;
    HomeFuncSort: undefined;
    HomeInvGroup: undefined;
    HomeMessageList: undefined;
    HomeSumGroup: undefined;
    /**
     * `screen` accepts the names in `TabName` alone, so the name of a pushed page doesn't compile
     * here.
     */
    HomeTab: { screen: TabName } | undefined;
    HotGoodsSetting: { completeHandler?(options: HotGoodsOptions): void } | undefined;
    IMWebView: { targetUserId?: string } | undefined;
    IssueWebView: undefined;
    RegionControl: RegionControlParams;
    /**
     * The three props are picked from the component's own props type, so renaming one there breaks
     * the build here instead of leaving callers with a stale name.
     */
    SearchGoodsByPic:
      | Pick<SearchGoodsByPicProps, 'scenario' | 'allowMultiSelect' | 'onGoodsSelect'>
      | undefined;
    /**
     * The images arrive as an array, so a caller that wants a single picture has to take it out
     * itself.
     */
    TakePhoto: { onGetPic?: (images: PickedImage[]) => void } | undefined;
    TaskView: undefined;
    WebView: {
      url: string;
      title?: string;
      hideNav?: boolean;
      /** Receives every message first; a truthy result closes the screen. */
      onMessage?: (message: WebPageMessage) => unknown;
    };
  }
}

/**
 * `import()` resolves to a module's exports, and `then` picks the component, so each loader yields
 * the page itself.
 */
export const homeRoutes = defineRoutes({
  AIPage: () => import('@/pages/assistant/AIPage').then((page) => page.AIPage),
  // This route, the three `Home…Group` routes and `BusinessDistrictScreen` of the partner table
  // share one module. It is evaluated once, and each loader takes its own export from it.
  Finance: () => import('@/pages/home/function-groups/groupScreens').then((page) => page.FinanceScreen),
  HomeBillGroup: () =>
    import('@/pages/home/function-groups/groupScreens').then((page) => page.HomeBillGroupScreen),
  HomeInvGroup: () =>
    import('@/pages/home/function-groups/groupScreens').then((page) => page.HomeInvGroupScreen),
  HomeMessageList: () =>
    import('@/pages/home/messages/HomeMessageListScreen').then((page) => page.HomeMessageListScreen),
  HomeSumGroup: () =>
    import('@/pages/home/function-groups/groupScreens').then((page) => page.HomeSumGroupScreen),
  HomeTab: () => import('@/app/navigators/MainTabs').then((page) => page.MainTabs),
  AllFunction: () =>
    import('@/pages/home/functions/AllFunctionScreen').then((page) => page.AllFunctionScreen),
  FunctionCustomer: () =>
    import('@/pages/home/home-custom/FunctionCustomerScreen').then((page) => page.FunctionCustomerScreen),
  HomeCustom: () => import('@/pages/home/home-custom/HomeCustomScreen').then((page) => page.HomeCustomScreen),
  HomeFuncSort: () =>
    import('@/pages/home/home-custom/HomeFuncSortScreen').then((page) => page.HomeFuncSortScreen),
  HotGoodsSetting: () =>
    import('@/pages/home/hot-goods-setting/HotGoodsSettingScreen').then((page) => page.HotGoodsSettingScreen),
  AggregateSearch: () =>
    import('@/pages/aggregate-search/AggregateSearchScreen').then((page) => page.AggregateSearchScreen),
  FastSearch: () => import('@/pages/aggregate-search/FastSearchScreen').then((page) => page.FastSearchScreen),
  GatherFunction: () =>
    import('@/pages/aggregate-search/GatherFunctionScreen').then((page) => page.GatherFunctionScreen),
  CloudBill: () => import('@/pages/home/cloud-bill/CloudBillScreen').then((page) => page.CloudBillScreen),
  IMWebView: () => import('@/pages/web-view/IMWebViewScreen').then((page) => page.IMWebViewScreen),
  IssueWebView: () => import('@/pages/web-view/IssueWebViewScreen').then((page) => page.IssueWebViewScreen),
  EWebView: () => import('@/pages/web-view/EWebView').then((page) => page.EWebView),
  // The module is named after a screen but the export read here is `TaskView`; the property has to
  // match the export, not the file name.
  TaskView: () => import('@/pages/home/tasks/TaskScreen').then((page) => page.TaskView),
  WebView: () => import('@/pages/web-view/WebViewScreen').then((page) => page.WebViewScreen),
  RegionControl: () =>
    import('@/pages/bill-detail-view/region-control/RegionControlScreen').then(
      (page) => page.RegionControlScreen,
    ),
  SearchGoodsByPic: () =>
    import('@/pages/picture-search/SearchGoodsByPicScreen').then((page) => page.SearchGoodsByPicScreen),
  TakePhoto: () => import('@/pages/picture-search/TakePhotoScreen').then((page) => page.TakePhotoScreen),
});
