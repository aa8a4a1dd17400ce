/*
 * Shows the service contract in the shared legal page, with the address read from the network
 * configuration on each render and the title in the user's language.
 */
import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { useTranslation } from '@client/base/i18n/localization';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { LegalPage } from './LegalPage';

export function ServiceContractScreen({ route }: ScreenProps<'ServiceContract'>) {
  const { t } = useTranslation();
  const { serviceContractUrl } = getNetworkConfigParams();
  return <LegalPage title={t('_setting.serviceContract')} url={serviceContractUrl} route={route} />;
}
