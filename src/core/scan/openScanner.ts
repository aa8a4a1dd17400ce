import { detail_navigate } from '@/core/navigation/masterDetailNav';

/** Opens the camera for one code. */
export const openScanner = (onCode: (code: string) => unknown): void =>
  detail_navigate('Scan', {
    type: 'qrcode',
    shouldGoBackWhenRecieve: true,
    completeHanlder: onCode,
  });
