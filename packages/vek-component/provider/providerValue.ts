import type { RequestConfig } from '@client/base/request/requestConfig';
import { FontScaleLevel } from '@client/base/theme/fontScale';
import type { ComponentType } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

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
  /** For the account menu: the user's name and phone number, the current shop's name and an image URL. */
  name?: string;
  mobile?: string;
  invName?: string;
  avatar?: string;
}

export interface HostImageProps {
  /** File ids joined by ",". */
  docIDs?: string;
  urls?: readonly string[];
  /** The large images for the image browser. */
  urlsBig?: readonly string[];
  imageInfoArr?: readonly { url?: string }[];
  /** The image to show. */
  index?: number;
  /** Fetches a signed URL for the file id. */
  isFetch?: boolean;
  /** A press does nothing. */
  disabled?: boolean;
  /** "modal" opens the image browser as a modal, which also works outside a screen. */
  mode?: 'modal';
  /** A bundled image to show if there is none. */
  placeholder?: number;
  style?: StyleProp<ImageStyle>;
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
  /** Called for a scan that no page waits for. */
  onUnawaitedScan?: () => void;
  sessionid?: string;
  callNative?: (call: NativeCall) => void;
  /** Renders the kit's `ImageView`. It may be a lazy component. */
  ImageView?: ComponentType<HostImageProps>;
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
