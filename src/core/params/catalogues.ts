import type { OfferedParamCode } from '@client/contract/offeredParams';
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
  /** The permission that the function needs. Any one of several is enough. */
  permissionKey?: string | readonly string[];
  sensitiveField?: string;
  /** The system parameter that must be "1" for the function to be offered. */
  systemParamsField?: string;
  supportModes?: AppMode[];
  screen: RouteName;
  payLoad?: RouteParams<RouteName>;
}

/** A system parameter that users can change and search by name. */
export interface OfferedParam {
  /** Opens the route "ParamValue". */
  code: OfferedParamCode;
  name: string;
}

/**
 * Lists that pages register for the parameter store. The home and settings pages own them and depend on the
 * store, so they register them at start-up instead of being imported.
 */
export const catalogues = observable(
  {
    getFunctionList: (): HomeFunction[] => [],
    getOfferedParams: (): OfferedParam[] => [],
  },
  {},
  { deep: false },
);
