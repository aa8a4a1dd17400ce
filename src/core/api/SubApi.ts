import { netRequest } from '@client/base/request/netRequest';
import { areaControlOps, type StyleSelection } from '@client/contract/areaControl';
import { callSub } from './callSub';

const isSecure = (url: string) => url.startsWith('https://');

/** The current server line, or the first HTTPS line when the current one is plain HTTP. */
function secureLine(): string {
  const current = netRequest.getBaseUrl();
  return [current, ...(netRequest.getRequestConfig().serverList ?? [])].find(isSecure) ?? current;
}

/** The REST interface of area control. */
export const SubApi = {
  getRegionControlAccess: () => callSub(areaControlOps.access, undefined, secureLine()),
  validateStyleSelection: (body: StyleSelection) => callSub(areaControlOps.validate, body, secureLine()),
  getValidators: () => callSub(areaControlOps.validators, undefined, secureLine()),
};
