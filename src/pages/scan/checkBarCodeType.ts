import { getPackCheckUrl } from '@client/base/config/networkConfig';

/** The kinds of link that a code can hold. */
export const BarCode = { packCheckCode: getPackCheckUrl(), providerCode: 'weapp/factory' };

/** Compare the result with the values of `BarCode`. */
export const checkBarCodeType = (text: string): string =>
  text.includes(BarCode.providerCode) ? BarCode.providerCode : text.replace(/\?.*/s, '');
