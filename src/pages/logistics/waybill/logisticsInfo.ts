import type { LogisticsAddressItem, LogisticsInfo } from '@client/contract/logistics';
import { parseAddr } from '../parseAddr';

export const emptyAddress = (contactId: LogisticsAddressItem['contactId'] = ''): LogisticsAddressItem => ({
  type: 0,
  name: '',
  mobile: '',
  phone: '',
  province: '',
  city: '',
  area: '',
  detail: '',
  contactId,
});

/** Nothing if the information has no sender. */
export function getSendItem(info: LogisticsInfo): LogisticsAddressItem | undefined {
  if (!info.senderName && !info.senderProvince && !info.senderAddress) return undefined;
  return {
    ...emptyAddress(),
    name: info.senderName ?? '',
    mobile: info.senderMobile ?? '',
    phone: info.senderPhone ?? '',
    province: info.senderProvince ?? '',
    city: info.senderCity ?? '',
    area: info.senderArea ?? '',
    detail: info.senderAddress ?? '',
  };
}

/** Whether the receiver's address comes as one text, which must be split here. */
export const needsSplit = (info: LogisticsInfo): boolean =>
  Boolean(info.receiverNeedSplitAddr) && !info.receiverProvince && !info.receiverCity && !info.receiverArea;

/** Whether the receiver has this address. The user may have filled in the region beside the whole text. */
export function isSentTo(info: LogisticsInfo, addr: string): boolean {
  const { receiverProvince = '', receiverCity = '', receiverArea = '', receiverAddress = '' } = info;
  const joined = receiverProvince + receiverCity + receiverArea + receiverAddress;
  return [joined, receiverAddress, info.receiverNeedSplitAddr].includes(addr);
}

/** A text that can't be split becomes the detail, which the user completes. */
export function getReceiveItem(info: LogisticsInfo): LogisticsAddressItem {
  const text = info.receiverAddress || info.receiverNeedSplitAddr || '';
  const split = needsSplit(info) ? (parseAddr(text) ?? { detail: text }) : undefined;
  return {
    ...emptyAddress(),
    province: info.receiverProvince ?? '',
    city: info.receiverCity ?? '',
    area: info.receiverArea ?? '',
    detail: info.receiverAddress ?? '',
    ...split,
    name: info.receiverName ?? '',
    mobile: info.receiverMobile || (split && 'phone' in split ? split.phone : ''),
    phone: info.receiverPhone ?? '',
  };
}
