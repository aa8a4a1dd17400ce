import { accountRoutes } from './accountRoutes';
import { notBuilt, type RouteTable } from './route';

/** The launch stack: restores the last session. */
export const launchRoutes = {
  Launch: () => import('@/pages/login-flow/launch/LaunchScreen').then((page) => page.LaunchScreen),
} satisfies RouteTable;

/** The industry stack: an account set that has no industry yet chooses one. */
export const industryRoutes = {
  industry: notBuilt,
} satisfies RouteTable;

const { AuthcodeManager, AuthcodeManagerPro, AuthcodeDetailsPro, AccountAuthList } = accountRoutes;
const { BindStaff, BindStaffPro, SellerAuthList, SellerAuthAdd } = accountRoutes;

/** The login stack. A first login may have to authorise its mobile before there is a session. */
export const loginRoutes = {
  Login: () => import('@/pages/login-flow/login/LoginScreen').then((page) => page.LoginScreen),
  LogUpload: () => import('@/pages/mine/log-upload/LogUploadScreen').then((page) => page.LogUploadScreen),
  PrivacyPolicy: notBuilt,
  PhoneLogin: notBuilt,
  ServiceContract: notBuilt,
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
