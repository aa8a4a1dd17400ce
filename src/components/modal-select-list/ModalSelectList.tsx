import { modalPortal } from '@client/base/dialogs/modalPortal';
import { ModalSelectListView, type ModalSelectListViewProps } from './ModalSelectListView';

export interface ModalSelectListProps<Data> extends Omit<ModalSelectListViewProps<Data>, 'onClose'> {
  /** Runs after the modal has gone, whatever closed it. */
  onDismiss?(): void;
}

/** A card in the middle of the screen in which one or several rows are checked. */
export const ModalSelectList = {
  show<Data>({ onDismiss, ...props }: ModalSelectListProps<Data>): void {
    modalPortal.show(<ModalSelectListView {...props} onClose={modalPortal.hide} />, {
      onModalDidHidden: onDismiss,
    });
  },
  hide: modalPortal.hide,
};
