import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { useTranslation } from '@client/base/i18n/localization';
import { LegalPage, type LegalRoute } from './LegalPage';

export function PrivacyPolicyScreen({ route }: LegalRoute) {
  const { t } = useTranslation();
  const { privacyPolicyUrl } = getNetworkConfigParams();
  return <LegalPage title={t('_setting.PrivacyPolicy')} url={privacyPolicyUrl} route={route} />;
}
