import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { Alert } from '../alert/Alert';

export const tell = (message: string, onOk?: () => void): void =>
  alertHelper.alertWithTitle(i18n.t('_print.notice'), message, onOk);

/** For failures that recur: the notice replaces the one before. */
export const tellOnce = (message: string): void => Alert.alert({ message, unique: true });
