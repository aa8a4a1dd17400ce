import type { ScanBillingParams } from '@/billing/scan/ScanBillingParams';
import type { ImageBrowserParams } from '@/components/image-view/media';
import type { LaunchScreen } from '@/pages/login-flow/launch/LaunchScreen';
import type { LoginScreen } from '@/pages/login-flow/login/LoginScreen';
import type { MixScanParams } from '@/pages/scan/mix-scan/MixScanStore';
import type { ScanParams } from '@/pages/scan/ScanParams';
import { accountRoutes } from './accountRoutes';
import { defineRoutes, joinRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ImageBrowser: ImageBrowserParams;
    industry: undefined;
    Launch: undefined;
    Login: undefined;
    MixScan: MixScanParams | undefined;
    PhoneLogin: undefined;
    PrivacyPolicy: { completeHandler?: () => void } | undefined;
    Scan: ScanParams | undefined;
    ScanBilling: ScanBillingParams;
    ServiceContract: { completeHandler?: () => void } | undefined;
  }
}

/** The launch stack: restores the last session. `AppLaunch` renders its page directly. */
export const launchRoutes = defineRoutes({
  // The first screens are part of the entry chunk, so that they don't wait for the common chunk.
  // They are required inside their loaders, because scripts and browser tests read this table under Node.
  Launch: async (): Promise<typeof LaunchScreen> =>
    require('@/pages/login-flow/launch/LaunchScreen').LaunchScreen,
});

/** The industry stack: an account set that has no industry yet chooses one. */
export const industryRoutes = defineRoutes({
  industry: () => import('@/pages/login-flow/industry/IndustryScreen').then((page) => page.IndustryScreen),
});

const { AuthcodeManager, AuthcodeManagerPro, AuthcodeDetailsPro, AccountAuthList } = accountRoutes;
const { BindStaff, BindStaffPro, SellerAuthList, SellerAuthAdd, LogUpload } = accountRoutes;

/** The login stack. A first login may have to authorise its mobile before there is a session. */
export const loginRoutes = joinRoutes([
  defineRoutes({
    Login: async (): Promise<typeof LoginScreen> =>
      require('@/pages/login-flow/login/LoginScreen').LoginScreen,
    PrivacyPolicy: () =>
      import('@/pages/login-flow/legal/PrivacyPolicyScreen').then((page) => page.PrivacyPolicyScreen),
    PhoneLogin: () =>
      import('@/pages/login-flow/phone-login/PhoneLoginScreen').then((page) => page.PhoneLoginScreen),
    ServiceContract: () =>
      import('@/pages/login-flow/legal/ServiceContractScreen').then((page) => page.ServiceContractScreen),
  }),
  {
    LogUpload,
    AuthcodeManager,
    AuthcodeManagerPro,
    AuthcodeDetailsPro,
    BindStaffPro,
    SellerAuthList,
    SellerAuthAdd,
    AccountAuthList,
    BindStaff,
  },
]);

/** Full-screen pages above the whole main push stack. */
export const coverRoutes = defineRoutes({
  Scan: () => import('@/pages/scan/ScanScreen').then((page) => page.ScanScreen),
  ScanBilling: () =>
    import('@/pages/scan/scan-billing/ScanBillingScreen').then((page) => page.ScanBillingScreen),
  MixScan: () => import('@/pages/scan/mix-scan/MixScanScreen').then((page) => page.MixScanScreen),
  ImageBrowser: () =>
    import('@/components/image-view/ImageBrowserScreen').then((page) => page.ImageBrowserScreen),
});
