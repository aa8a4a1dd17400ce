/*
 * Joins the server address, the session fields and the app version into one web address, with the
 * query placed behind the `#` route and the locale before it.
 */
import { getRegionControlUrl } from '@client/base/config/networkConfig';
import { deviceInfo } from '@client/platform/device';
import type { User } from '@/core/session/User';

/** The URL of the custom-report page. The page expects exactly this form, including the slash after the time. */
export function buildCustomReportUrl(
  user: Pick<User, 'vekUrls' | 'sessionid' | 'epid' | 'cluster'> | undefined,
  secureHost: string | undefined,
  time: number,
  locale?: string,
): string {
  const { vekUrls, sessionid, epid, cluster } = user ?? {};
  const line = vekUrls?.find((url) => url.includes('https')) ?? (secureHost ? `https://${secureHost}` : '');
  const localePart = locale ? `&locale=${encodeURIComponent(locale)}` : '';
  const query = [
    'clientType=mobile',
    `sessionId=${sessionid ?? ''}`,
    `baseURL=${encodeURIComponent(line)}`,
    'appName=vek',
    `appVersion=${deviceInfo.appVersion}`,
    'showNav=0',
    `epid=${epid ?? ''}`,
    `_cid=${cluster ?? ''}`,
  ].join('&');
  return `${getRegionControlUrl()}/?_v=${time}/${localePart}#/feature-home?${query}`;
}
