import { i18n } from '@client/base/i18n/i18n';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { showConfigModal } from './showConfigModal';

/** Opens the settings for printing after a delivery. */
export const SendGoodsSetting = () => (
  <HeaderIcon name="settings" label={i18n.t('_sendGoods.printAfter')} onPress={showConfigModal} />
);
