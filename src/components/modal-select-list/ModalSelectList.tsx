import { modalPortal } from '@client/base/dialogs/modalPortal';
import { ModalSelectListView, type ModalSelectListViewProps } from './ModalSelectListView';

export interface ModalSelectListProps<Data> extends Omit<ModalSelectListViewProps<Data>, 'onClose'> {
  /** Called after the modal has closed, for any reason. */
  onDismiss?(): void;
}

/** A centred card for checking one or several rows. */
export const ModalSelectList = {
  show<Data>({ onDismiss, ...props }: ModalSelectListProps<Data>): void {
    modalPortal.show(<ModalSelectListView {...props} onClose={modalPortal.hide} />, {
      onModalDidHidden: onDismiss,
    });
  },
  hide: modalPortal.hide,
};
