import { slideModal } from '@client/base/dialogs/slideModal';
import { SelvoColorSizeModal, type SelvoColorSizeModalProps } from './SelvoColorSizeModal';

/** Lets the user choose a colour and a size of one own style. */
export function showColorSizeModal(props: Omit<SelvoColorSizeModalProps, 'onClose'>): void {
  const sheet = slideModal.show(<SelvoColorSizeModal {...props} onClose={() => sheet.hide()} />);
}
