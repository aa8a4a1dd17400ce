import { joinUrl } from '@client/base/request/lines';
import { netRequest } from '@client/base/request/netRequest';
import { areaControlOps, type StyleSelection } from '@client/contract/areaControl';
import type { Operation } from '@client/contract/operation';

const isSecure = (url: string) => url.startsWith('https://');

/** The current server line, or the first HTTPS line when the current one is plain HTTP. */
function baseUrl(): string {
  const current = netRequest.getBaseUrl();
  return [current, ...(netRequest.getRequestConfig().serverList ?? [])].find(isSecure) ?? current;
}

function call<Params extends object, Answer>(
  { path, id, method }: Operation<Params, Answer>,
  body?: Params,
): Promise<Answer> {
  const url = joinUrl(baseUrl(), path + id);
  // The request layer adds no session to a GET of a full URL.
  if (method === 'GET') return netRequest.get(url, netRequest.getRequestConfig().commonParams);
  return netRequest.postFullUrl(url, body, { httpHeader: { 'Content-Type': 'application/json' } });
}

/** The REST interface of area control. */
export const SubApi = {
  getRegionControlAccess: () => call(areaControlOps.access),
  validateStyleSelection: (body: StyleSelection) => call(areaControlOps.validate, body),
  getValidators: () => call(areaControlOps.validators),
};
