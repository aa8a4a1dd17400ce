import { slideModal } from '@client/base/dialogs/slideModal';
import { SelvoRelSelectModal, type SelvoRelSelectModalProps } from './SelvoRelSelectModal';

/** Lets the user choose the own colour and size that stands for a partner's. */
export function showSelvoRelSelectModal(props: Omit<SelvoRelSelectModalProps, 'onClose'>): void {
  const sheet = slideModal.show(<SelvoRelSelectModal {...props} onClose={() => sheet.hide()} />);
}
