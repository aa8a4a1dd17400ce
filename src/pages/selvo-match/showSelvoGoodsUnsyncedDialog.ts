import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';

/** Offers to clear the cache when goods are missing on the device. */
export async function showSelvoGoodsUnsyncedDialog(count: number): Promise<'clear' | 'cancel'> {
  const isConfirmed = await askToConfirm(i18n.t('selvoGoodsUnsynced', { count }), {
    confirmTitle: i18n.t('_setting.cacheClear'),
    cancleTitle: i18n.t('cancel'),
  });
  return isConfirmed ? 'clear' : 'cancel';
}
