import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';

/** Says what is missing to pick the checked lines: the lines, or a quantity. */
export const alertNothingToPick = (checked: readonly unknown[]) =>
  alertHelper.alert(i18n.t(checked.length ? 'enterQuantityAboveZero' : 'auditNoSelection'));
