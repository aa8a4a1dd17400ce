import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { i18n } from '@client/base/i18n/i18n';
import type { KWError } from '@client/base/request/KWError';
import type { PassedWarning } from '@client/contract/operation';
import { MORE_THAN_OWED } from '@client/contract/saleDeliveries';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import type { Navigation } from '@/core/navigation/Navigation';

/**
 * Delivers, and opens the success page. The user may pass over a warning once. `deliver` resolves with nothing if
 * nothing was delivered now, and the user has been told why.
 */
export async function deliverAndShow(
  deliver: (passed: PassedWarning) => Promise<BillSuccessConfig | undefined>,
  navigation: Navigation,
  passed: PassedWarning = {},
): Promise<void> {
  const { value: config } = await runWithLoading(() => deliver(passed), {
    failure(error) {
      const isWarning = !passed.skipMsgIds && Number((error as KWError).enableSkip) === 1;
      if (!isWarning) return alertHelper.alert(error);
      alertHelper.alertConfirm(
        error,
        () => void deliverAndShow(deliver, navigation, { skipMsgIds: MORE_THAN_OWED }),
        // The page may show more than is still owed.
        () => EventBus.emit('ChangeRefused'),
        { confirmTitle: i18n.t('continueDelivery') },
      );
    },
  });
  if (!config) return;
  toast.success(i18n.t('goodsDelivered'));
  navigation.navigate('BillSuccess', { config });
}
