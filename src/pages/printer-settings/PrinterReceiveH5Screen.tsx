import { getNetworkConfig } from '@client/base/config/networkConfig';
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { UserStore } from '@/core/session/UserStore';
import { BridgedWebPage } from '@/pages/web-view/BridgedWebPage';
import { printServerPage } from './printServerPage';

/** The print server's page for receiving a printer. It scans the printer's label through the page bridge. */
export function PrinterReceiveH5Screen() {
  const { t } = useTranslation();
  const { user } = useGlobalData(UserStore);
  const query = {
    sessionId: user?.sessionid,
    sn: user?.sn,
    zrCode: user?.mac,
    appName: getNetworkConfig().productCode,
  };
  return <BridgedWebPage url={printServerPage('receive', query)} title={t('_printing.receive')} />;
}
