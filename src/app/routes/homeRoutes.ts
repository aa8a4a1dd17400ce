import { notBuilt, type RouteTable } from './route';

export const homeRoutes = {
  HomeTab: () => import('@/app/navigators/MainTabs').then((page) => page.MainTabs),
  AllFunction: notBuilt,
  GatherFunction: notBuilt,
  CloudBill: notBuilt,
  IMWebView: () => import('@/pages/web-view/IMWebViewScreen').then((page) => page.IMWebViewScreen),
  IssueWebView: () => import('@/pages/web-view/IssueWebViewScreen').then((page) => page.IssueWebViewScreen),
  EWebView: () => import('@/pages/web-view/EWebView').then((page) => page.EWebView),
  WebView: () => import('@/pages/web-view/WebViewScreen').then((page) => page.WebViewScreen),
  KnowledgeWebView: notBuilt,
  RegionControl: notBuilt,
  ESignature: notBuilt,
  SearchGoodsByPic: notBuilt,
  ReplenishList: notBuilt,
} satisfies RouteTable;
