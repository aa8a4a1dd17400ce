import { i18n } from '@client/base/i18n/i18n';
import { QR_SLOTS, type QRSlots, type Shop } from '@client/contract/shops';
import type { FormQRCode } from '@/components/form-edit/formItem';

const LINE_SEPARATOR = ']]';

export const shopTypeName = ({ isWarehouse }: Partial<Shop>) =>
  i18n.t(Number(isWarehouse) === 1 ? 'warehouse' : 'shop');

export const furtherAddressLines = ({ addr2 }: Partial<Shop>) => (addr2 ? addr2.split(LINE_SEPARATOR) : []);

/** If the first line is empty, the second takes its place. */
export function addressFields(first: string, further: readonly string[] = []): Pick<Shop, 'addr' | 'addr2'> {
  const [addr = '', ...others] = !first && further[0] ? further : [first, ...further];
  return { addr, addr2: others.join(LINE_SEPARATOR) };
}

/** The codes of the filled slots. */
export const codesOfSlots = (shop: QRSlots): FormQRCode[] =>
  QR_SLOTS.map((slot) => ({
    qrContent: shop[`ticketQrQrContent${slot}`] ?? '',
    rem: shop[`ticketQrTopic${slot}`],
    qrImg: shop[`ticketQrIconFileid${slot}`],
    qrFullImg: shop[`ticketQrQrcodeFileid${slot}`],
  })).filter(({ qrContent }) => qrContent);

/** All slots. Those without a code are empty, which clears the codes that were removed. */
export function slotsOfCodes(codes: readonly FormQRCode[] = []): QRSlots {
  const slots: QRSlots = {};
  for (const slot of QR_SLOTS) {
    const code = codes[slot - 1];
    slots[`ticketQrTopic${slot}`] = code?.rem ?? '';
    slots[`ticketQrQrContent${slot}`] = code?.qrContent ?? '';
    slots[`ticketQrIconFileid${slot}`] = code?.qrImg ?? '';
    slots[`ticketQrQrcodeFileid${slot}`] = code?.qrFullImg ?? '';
  }
  return slots;
}
