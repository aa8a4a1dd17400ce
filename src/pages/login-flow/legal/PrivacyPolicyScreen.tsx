/*
 * Shows the privacy policy in the shared legal page, with the address read from the network
 * configuration on each render and the title in the user's language.
 */
import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { useTranslation } from '@client/base/i18n/localization';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { LegalPage } from './LegalPage';

export function PrivacyPolicyScreen({ route }: ScreenProps<'PrivacyPolicy'>) {
  const { t } = useTranslation();
  const { privacyPolicyUrl } = getNetworkConfigParams();
  return <LegalPage title={t('_setting.PrivacyPolicy')} url={privacyPolicyUrl} route={route} />;
}
