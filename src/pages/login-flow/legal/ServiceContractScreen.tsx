import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { useTranslation } from '@client/base/i18n/localization';
import { LegalPage, type LegalRoute } from './LegalPage';

export function ServiceContractScreen({ route }: LegalRoute) {
  const { t } = useTranslation();
  const { serviceContractUrl } = getNetworkConfigParams();
  return <LegalPage title={t('_setting.serviceContract')} url={serviceContractUrl} route={route} />;
}
