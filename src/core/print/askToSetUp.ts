import { alertHelper } from '@client/base/dialogs/alertHelper';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { PrintNavigation } from './printRequest';
import { printSettingsRoute } from './printSettingsRoute';

/** Asks the question and, on yes, runs `beforeOpening` and opens the printer settings, by default on the main stack. */
export function askToSetUp(
  question: string,
  beforeOpening?: () => unknown,
  navigation?: PrintNavigation,
): void {
  alertHelper.alertConfirm(question, () => {
    beforeOpening?.();
    const route = printSettingsRoute();
    if (navigation) navigation.navigate(route);
    else master_navigate(route);
  });
}
