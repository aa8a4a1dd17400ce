/*
 * Slides the settings sheet in and lets it close itself through the handle that `show` returns.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { ReplenishSettingModal, type ReplenishSettingModalProps } from './ReplenishSettingModal';

export function showReplenishSettingModal(props: Omit<ReplenishSettingModalProps, 'onClose'>): void {
  const sheet = slideModal.show(<ReplenishSettingModal {...props} onClose={() => sheet.hide()} />);
}
