/*
 * Declares the parameters of the account and authorisation pages and maps each route name to a
 * function that imports its screen. The declaration merges into the shared `RouteParamList`, whose
 * names `allRoutes` must cover, so a name added to the interface needs a loader too. A screen's
 * module is requested only when its loader runs, and the loader then picks one named export from
 * it.
 */
import type { SellerAuthParams } from '@/pages/login-flow/auth-mobiles/SellerAuthEditStore';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    AccountAuthList: undefined;
    AuthcodeDetailsPro: undefined;
    /** `isFirstBind`: opened by a login whose number is not authorised yet. */
    AuthcodeManager: { isFirstBind?: boolean } | undefined;
    AuthcodeManagerPro: { isFirstBind?: boolean } | undefined;
    BindStaff: undefined;
    BindStaffPro: undefined;
    LogUpload: undefined;
    PersonalCenter: undefined;
    /**
     * No `undefined` in the type, so this page can't be opened without parameters, unlike the two
     * manager pages.
     */
    SellerAuthAdd: SellerAuthParams;
    SellerAuthList: undefined;
  }
}

export const accountRoutes = defineRoutes({
  PersonalCenter: () =>
    import('@/pages/mine/personal-center/PersonalCenterScreen').then((page) => page.PersonalCenterScreen),
  AccountAuthList: () =>
    import('@/pages/login-flow/auth-mobiles/MobileAccountsScreen').then((page) => page.AccountAuthListScreen),
  AuthcodeManager: () =>
    import('@/pages/login-flow/auth-mobiles/AuthcodeManagerScreen').then(
      (page) => page.AuthcodeManagerScreen,
    ),
  // The same module as for `AuthcodeManager`; only the export picked from it differs.
  AuthcodeManagerPro: () =>
    import('@/pages/login-flow/auth-mobiles/AuthcodeManagerScreen').then(
      (page) => page.AuthcodeManagerProScreen,
    ),
  // Comes from the module of `AccountAuthList`, not from that of the manager pages.
  AuthcodeDetailsPro: () =>
    import('@/pages/login-flow/auth-mobiles/MobileAccountsScreen').then(
      (page) => page.AuthcodeDetailsProScreen,
    ),
  BindStaff: () =>
    import('@/pages/login-flow/auth-mobiles/BindStaffScreen').then((page) => page.BindStaffScreen),
  BindStaffPro: () =>
    import('@/pages/login-flow/auth-mobiles/BindStaffScreen').then((page) => page.BindStaffProScreen),
  SellerAuthAdd: () =>
    import('@/pages/login-flow/auth-mobiles/SellerAuthAddScreen').then((page) => page.SellerAuthAddScreen),
  SellerAuthList: () =>
    import('@/pages/login-flow/auth-mobiles/SellerAuthListScreen').then((page) => page.SellerAuthListScreen),
  LogUpload: () => import('@/pages/mine/log-upload/LogUploadScreen').then((page) => page.LogUploadScreen),
});
