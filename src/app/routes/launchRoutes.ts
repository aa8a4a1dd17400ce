import { accountRoutes } from './accountRoutes';
import { notBuilt, type RouteTable } from './route';

/** The launch stack: restores the last session. */
export const launchRoutes = {
  Launch: () => import('@/pages/login-flow/launch/LaunchScreen').then((page) => page.LaunchScreen),
} satisfies RouteTable;

/** The industry stack: an account set that has no industry yet chooses one. */
export const industryRoutes = {
  industry: () => import('@/pages/login-flow/industry/IndustryScreen').then((page) => page.IndustryScreen),
} satisfies RouteTable;

const { AuthcodeManager, AuthcodeManagerPro, AuthcodeDetailsPro, AccountAuthList } = accountRoutes;
const { BindStaff, BindStaffPro, SellerAuthList, SellerAuthAdd, LogUpload } = accountRoutes;

/** The login stack. A first login may have to authorise its mobile before there is a session. */
export const loginRoutes = {
  Login: () => import('@/pages/login-flow/login/LoginScreen').then((page) => page.LoginScreen),
  LogUpload,
  PrivacyPolicy: () =>
    import('@/pages/login-flow/legal/PrivacyPolicyScreen').then((page) => page.PrivacyPolicyScreen),
  PhoneLogin: () =>
    import('@/pages/login-flow/phone-login/PhoneLoginScreen').then((page) => page.PhoneLoginScreen),
  ServiceContract: () =>
    import('@/pages/login-flow/legal/ServiceContractScreen').then((page) => page.ServiceContractScreen),
  AuthcodeManager,
  AuthcodeManagerPro,
  AuthcodeDetailsPro,
  BindStaffPro,
  SellerAuthList,
  SellerAuthAdd,
  AccountAuthList,
  BindStaff,
} satisfies RouteTable;

/** Full-screen pages above the whole main push stack. */
export const coverRoutes = {
  Scan: notBuilt,
  ScanBilling: notBuilt,
  MixScan: notBuilt,
  ImageBrowser: () =>
    import('@/components/image-view/ImageBrowserScreen').then((page) => page.ImageBrowserScreen),
} satisfies RouteTable;
