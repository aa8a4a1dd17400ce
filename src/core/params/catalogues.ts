import type { AppMode } from '@client/contract/values';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { observable } from 'mobx';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';

/** A function of the home catalogue. */
export interface HomeFunction {
  key: string;
  name: string;
  /** Its icon. */
  source?: GlyphName;
  permissionKey?: string;
  sensitiveField?: string;
  /** System parameter that must be "1" for the function to be offered. */
  systemParamsField?: string;
  supportModes?: AppMode[];
  screen: RouteName;
  payLoad?: RouteParams<RouteName>;
}

/** A system parameter that users change and find by its name. */
export interface OfferedParam {
  code: string;
  name: string;
}

/**
 * What pages tell the parameter store of. The home page and the settings pages own these lists, and both read the
 * store, so they hand the lists in at start instead of being imported.
 */
export const catalogues = observable(
  {
    getFunctionList: (): HomeFunction[] => [],
    getOfferedParams: (): OfferedParam[] => [],
  },
  {},
  { deep: false },
);
