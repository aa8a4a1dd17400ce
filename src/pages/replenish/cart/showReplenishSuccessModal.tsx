/*
 * Opens the success card in a modal that a press on the mask doesn't close.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { ReplenishSuccess, type ReplenishSuccessProps } from './ReplenishSuccess';

/** Each action closes the modal first. */
export function showReplenishSuccessModal(options: ReplenishSuccessProps): void {
  // `modal` is assigned only further down. That works because the inner function reads it at the
  // press, when `show` has long returned.
  const closing = (run: () => void) => () => {
    void modal.hide();
    run();
  };
  const modal = modalPortal.show(
    <ReplenishSuccess
      info={options.info}
      viewReturnFactoryNoti={closing(options.viewReturnFactoryNoti)}
      viewPurchaseOrder={closing(options.viewPurchaseOrder)}
      goback={closing(options.goback)}
      continueReplenish={closing(options.continueReplenish)}
    />,
    { maskClosable: false },
  );
}
