import { i18n } from '@client/base/i18n/i18n';
import { BiometryTypes } from '@client/platform/biometrics/types';

const { t } = i18n;

/** `text` names the biometric feature, `method` the act of using it. */
export function getBioMetryInfo(biometryType: string | undefined): { text: string; method: string } {
  if (biometryType === BiometryTypes.FaceID) return { text: t('faceId'), method: t('faceRecognition') };
  if (biometryType === BiometryTypes.TouchID) return { text: t('touchId'), method: t('fingerprint') };
  return { text: t('biometrics'), method: t('biometrics') };
}
