/*
 * Lists the home pages for the route tests; nearly all open without input, and the few others take
 * a fixed title or an address.
 */
import { type RouteSamples } from './RouteSample';

export const homeSamples: RouteSamples = {
  AggregateSearch: {},
  AIPage: { mayDropInput: true },
  AllFunction: {},
  CloudBill: {},
  EWebView: { params: { route: '/help' } },
  FastSearch: {},
  Finance: {},
  FunctionCustomer: {},
  GatherFunction: {},
  HomeBillGroup: {},
  HomeCustom: {},
  HomeFuncSort: {},
  HomeInvGroup: {},
  HomeMessageList: {},
  HomeSumGroup: {},
  HomeTab: {},
  HotGoodsSetting: {},
  IMWebView: {},
  IssueWebView: {},
  RegionControl: { params: { title: 'Area control' } },
  SearchGoodsByPic: {},
  TakePhoto: {},
  TaskView: {},
  WebView: {
    // The address depends on `service.origin`, which is known only once the service runs, so it is
    // built on opening and not kept in the table.
    open: ({ client, service }) =>
      client.navigate({ route: 'WebView', params: { url: `${service.origin}/web/help` } }),
  },
};
