import { type ModalOptions, modalPortal } from '@client/base/dialogs/modalPortal';
import type { ReactElement } from 'react';

const PLACEMENTS: Record<'bottom' | 'right', ModalOptions> = {
  bottom: {
    containerStyle: { justifyContent: 'flex-end', alignItems: 'stretch' },
    animationIn: 'slideInUp',
    animationOut: 'slideOutDown',
  },
  right: {
    containerStyle: { justifyContent: 'center', alignItems: 'flex-end' },
    animationIn: 'slideInRight',
    animationOut: 'slideOutRight',
  },
};

/** A second opening of an RFID sheet within this time is ignored. */
export const REOPEN_MS = 1000;

/** A sheet at an edge of the window, one of its kind at a time. By default a tap on the mask does not close it. */
export const showSheet = (element: ReactElement, edge: keyof typeof PLACEMENTS, options?: ModalOptions) =>
  modalPortal.show(element, { ...PLACEMENTS[edge], unique: true, maskClosable: false, ...options });

/** Drops the calls that follow an accepted one within `REOPEN_MS`. */
export function openOnce<Props>(open: (props: Props) => unknown): (props: Props) => void {
  let openedAt = 0;
  return (props) => {
    if (Date.now() - openedAt < REOPEN_MS) return;
    openedAt = Date.now();
    open(props);
  };
}
