import { fromBase64, toHex } from '@client/platform/bytes';

const MAC_BYTES = 6;

/** The MAC address at the end of a printer's manufacturer data (base64), or "" if the data holds none. */
export function advertisedMac(manufacturerData = ''): string {
  const bytes = fromBase64(manufacturerData);
  return bytes.length > MAC_BYTES ? toHex(bytes.subarray(-MAC_BYTES)).replace(/(..)(?!$)/g, '$1:') : '';
}
