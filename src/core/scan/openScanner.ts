import { detail_navigate } from '@/core/navigation/masterDetailNav';

/** Opens the camera for one code. */
export const openScanner = (onCode: (code: string) => unknown, type: 'barcode' | 'qrcode' = 'qrcode'): void =>
  detail_navigate('Scan', {
    type,
    shouldGoBackWhenRecieve: true,
    completeHanlder: onCode,
  });
