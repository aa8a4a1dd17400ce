import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';

/** Shows a missing value as a toast, which leaves the form in reach, and any other error in a dialog. */
export function reportSaveError(error: Error): void {
  if (error.message?.includes(i18n.t('goodsFieldEmptySuffix'))) toast.show(error.message);
  else alertHelper.alert(error);
}
