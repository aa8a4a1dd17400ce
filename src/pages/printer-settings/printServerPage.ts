import { getNetworkConfigParams } from '@client/base/config/networkConfig';

/** The URL of a page of the print server's web application, whose configured address ends in "#/?". */
export function printServerPage(page: string, query: Record<string, string | number | undefined>): string {
  const pairs = Object.entries(query).map(([key, value = '']) => `${key}=${encodeURIComponent(value)}`);
  return getNetworkConfigParams().printerServerUrl.replace(/\?$/, `${page}?`) + pairs.join('&');
}
