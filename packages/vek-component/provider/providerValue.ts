import type { RequestConfig } from '@client/base/request/requestConfig';
import { FontScaleLevel } from '@client/base/theme/fontScale';

export interface ProviderTheme {
  primaryThemeColor?: string;
  gradientColorEnd?: string;
}

/** The logged-in user as the kit needs it. */
export interface ProviderUserInfo {
  /** Business unit. */
  epid?: string | number;
  /** Number of the login account. */
  sn?: string | number;
  id?: string | number;
  /** Device code. */
  mac?: string;
  /** Current shop. */
  invId?: string | number;
  productCode?: string;
  /** False for a user who may not see amounts of money. */
  isShowMoney?: boolean;
}

/** An action that only the host can perform, such as sharing a bill's e-ticket or opening its logistics page. */
export interface NativeCall {
  key: string;
  params?: Record<string, unknown>;
}

/** What the host passes to the kit. Pass a new object when a field changes. */
export interface ProviderValue {
  /** Which host runs the kit, such as "vek", "vareda", "dozarad" or "vavuzo". */
  appName?: string;
  locale?: string;
  fontScaleLevel?: FontScaleLevel;
  /** "dev" in a development build. */
  dev?: string;
  kwlog?: (text: string) => void;
  theme?: ProviderTheme;
  userInfo?: ProviderUserInfo;
  showMode?: string;
  /** The device is a handheld terminal with a hardware scanner. */
  isPDA?: boolean;
  sessionid?: string;
  callNative?: (call: NativeCall) => void;
  /** Added by the provider: the request layer's configuration at the time the value was passed. */
  netWorkConfig?: RequestConfig;
}

export const defaultTheme = {
  primaryThemeColor: '#FF5500',
  gradientColorEnd: '#FC8151',
} satisfies ProviderTheme;

export const defaultProviderValue: ProviderValue = {
  appName: 'vek',
  locale: 'zh-Hans',
  fontScaleLevel: FontScaleLevel.Standard,
  dev: 'prod',
  kwlog: () => {},
  theme: defaultTheme,
  userInfo: {},
  showMode: 'mobile',
};
