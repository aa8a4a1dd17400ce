import { useTranslation } from '@client/base/i18n/localization';
import { biometrics } from '@client/platform/biometrics';
import { BiometryTypes, UnavailableType } from '@client/platform/biometrics/types';
import { useEffect, useRef } from 'react';
import type { BiometryInfo } from '@/core/session/biometry';
import { WayIn } from '../login/WayIn';
import { notConfigBiometry } from './biometryDialogs';

interface BiometricsProps {
  /** The account that is typed on the login page. */
  account: string;
  biometryInfo: BiometryInfo;
  onRecognizeResult(isRecognized: boolean): void;
}

const FINGER: string[] = [BiometryTypes.TouchID, BiometryTypes.Biometrics];

/** Logs in by fingerprint or face. Shown only for an account that has enabled it. */
export function Biometrics({ account, biometryInfo, onRecognizeResult }: BiometricsProps) {
  const { t } = useTranslation();
  const { biometryType = '', configByUser } = biometryInfo;
  const { isOpenBiometry, password } = configByUser[account] ?? {};
  const isOffered = Boolean(isOpenBiometry && password) && biometryType !== UnavailableType.HW_UNAVAILABLE;

  const recognize = () => {
    biometrics.authWithBiometric({ title: account, cancelTitle: t('cancel') }).then(
      () => onRecognizeResult(true),
      () => onRecognizeResult(false),
    );
  };

  // Prompt once per account: each check refreshes the device's capabilities, which must not start another check.
  const offeredTo = isOffered ? account : '';
  const start = useRef(recognize);
  start.current = recognize;
  useEffect(() => {
    if (offeredTo) start.current();
  }, [offeredTo]);

  if (!isOffered) return null;
  const isFinger = FINGER.includes(biometryType);
  return (
    <WayIn
      icon={isFinger ? 'fingerRecognizeSmall' : 'faceRecognizeSmall'}
      title={isFinger ? t('_login.byFinger') : t('_login.byFace')}
      onPress={biometryType === UnavailableType.NONE_ENROLLED ? notConfigBiometry : recognize}
    />
  );
}
