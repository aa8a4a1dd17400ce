import { i18n } from '@client/base/i18n/i18n';
import { AppMode } from '@/core/app/AppStore';

/** The modes that a user can be given. Their names stay in the language that was active when this module loaded. */
export const AppModeList = [
  { title: i18n.t('shopApp'), subTitle: i18n.t('shopModeDescription'), appMode: AppMode.VEK },
  { title: i18n.t('warehouseApp'), subTitle: i18n.t('receivePickAndDeliver'), appMode: AppMode.WMS },
];
