import { notBuilt, type RouteTable } from './route';

export const homeRoutes = {
  HomeTab: () => import('@/app/navigators/MainTabs').then((page) => page.MainTabs),
  AllFunction: notBuilt,
  GatherFunction: notBuilt,
  CloudBill: notBuilt,
  IMWebView: notBuilt,
  WebView: notBuilt,
  KnowledgeWebView: notBuilt,
  RegionControl: notBuilt,
  ESignature: notBuilt,
  SearchGoodsByPic: notBuilt,
  ReplenishList: notBuilt,
} satisfies RouteTable;
