/*
 * Declares the settings pages, covering the account, parameters, personal choices and services,
 * and maps each to a loader that imports its screen when called. Most of them take nothing; the
 * parameter pages pass their data down through the route, from groups to a single code.
 * `defineRoutes` checks each screen against its declaration.
 */
import type { OfferedParamCode } from '@client/contract/offeredParams';
import type { ParamGroup } from '@/core/params/ParamSettingStore';
import type { PasswordSellerParams } from '@/pages/mine/settings/account/passwordStores';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    AggregatePay: undefined;
    CurrentAccount: undefined;
    CustomerScoreSetting: undefined;
    DataClean: undefined;
    /**
     * `Record<string, never>` allows an empty object but no property with a value, so callers may
     * pass `{}` or nothing.
     */
    ESignature: Record<string, never> | undefined;
    KnowledgeWebView: undefined;
    MyCustomerService: undefined;
    NetworkLine: undefined;
    /**
     * The key and the imported type share a name without clashing, since property names and types
     * are looked up separately. The groups may be left out here, whereas `ParamSetting` requires
     * them; its array may still be empty.
     */
    ParamGroup: { param: ParamGroup[] } | undefined;
    ParamSetting: { param: ParamGroup[] };
    /**
     * Only codes in `OfferedParamCode` are accepted; a plain `string` has to be narrowed before it
     * can be passed.
     */
    ParamValue: { code: OfferedParamCode };
    PasswordModify: undefined;
    PasswordModifySeller: PasswordSellerParams;
    PayItemsSetting: undefined;
    PersonalFontSetting: undefined;
    PersonalSettingScreen: undefined;
    Setting: undefined;
    SMSmarketing: undefined;
  }
}

export const settingRoutes = defineRoutes({
  // `AggregatePay`, `ESignature` and `SMSmarketing` are three exports of `marketScreens`, so
  // opening one loads the code of all three.
  AggregatePay: () =>
    import('@/pages/mine/settings/service/marketScreens').then((page) => page.AggregatePayScreen),
  CurrentAccount: () =>
    import('@/pages/mine/settings/account/CurrentAccountScreen').then((page) => page.CurrentAccountScreen),
  CustomerScoreSetting: () =>
    import('@/pages/mine/settings/params/CustomerScoreSettingScreen').then(
      (page) => page.CustomerScoreSettingScreen,
    ),
  DataClean: () =>
    import('@/pages/mine/settings/data-clean/DataCleanScreen').then((page) => page.DataCleanScreen),
  ESignature: () =>
    import('@/pages/mine/settings/service/marketScreens').then((page) => page.ESignatureScreen),
  KnowledgeWebView: () =>
    import('@/pages/mine/settings/service/KnowledgeWebViewScreen').then(
      (page) => page.KnowledgeWebViewScreen,
    ),
  MyCustomerService: () =>
    import('@/pages/mine/settings/service/MyCustomerServiceScreen').then(
      (page) => page.MyCustomerServiceScreen,
    ),
  // `NetworkLine` is exported without the `Screen` ending that most of its neighbours have; the
  // name after `page.` has to match the export exactly.
  NetworkLine: () => import('@/pages/mine/settings/lines/NetworkLine').then((page) => page.NetworkLine),
  ParamGroup: () =>
    import('@/pages/mine/settings/params/ParamGroupScreen').then((page) => page.ParamGroupScreen),
  ParamSetting: () =>
    import('@/pages/mine/settings/params/ParamSettingScreen').then((page) => page.ParamSettingScreen),
  ParamValue: () =>
    import('@/pages/mine/settings/params/ParamValueScreen').then((page) => page.ParamValueScreen),
  PasswordModify: () =>
    import('@/pages/mine/settings/account/PasswordModifyScreen').then((page) => page.PasswordModifyScreen),
  PasswordModifySeller: () =>
    import('@/pages/mine/settings/account/PasswordModifySellerScreen').then(
      (page) => page.PasswordModifySellerScreen,
    ),
  PayItemsSetting: () =>
    import('@/pages/mine/settings/params/PayItemsSettingView').then((page) => page.PayItemsSettingView),
  PersonalFontSetting: () =>
    import('@/pages/mine/settings/personal/PersonalFontSettingScreen').then(
      (page) => page.PersonalFontSettingScreen,
    ),
  PersonalSettingScreen: () =>
    import('@/pages/mine/settings/personal/PersonalSettingScreen').then((page) => page.PersonalSettingScreen),
  Setting: () => import('@/pages/mine/settings/SettingScreen').then((page) => page.SettingScreen),
  SMSmarketing: () =>
    import('@/pages/mine/settings/service/marketScreens').then((page) => page.SMSmarketingScreen),
});
