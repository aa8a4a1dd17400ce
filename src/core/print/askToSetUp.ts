import { alertHelper } from '@client/base/dialogs/alertHelper';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { PrintNavigation } from './printRequest';

/** Asks the question and, on yes, runs `beforeOpening` and opens the printer settings, by default on the main stack. */
export function askToSetUp(
  question: string,
  beforeOpening?: () => unknown,
  navigation?: PrintNavigation,
): void {
  alertHelper.alertConfirm(question, () => {
    beforeOpening?.();
    if (navigation) navigation.navigate('PrintTemplateScreen');
    else master_navigate('PrintTemplateScreen');
  });
}
