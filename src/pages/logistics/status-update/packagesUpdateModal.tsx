import { slideModal } from '@client/base/dialogs/slideModal';
import { type PackagesUpdateProps, PackagesUpdateView } from './PackagesUpdateView';

export const packagesUpdateModal = {
  /** Opens the sheet that sets the status of a parcel. */
  show(props: PackagesUpdateProps): void {
    const sheet = slideModal.show(
      <PackagesUpdateView
        {...props}
        onClose={() => sheet.hide()}
        onReopen={(value) => packagesUpdateModal.show({ ...props, value })}
      />,
      { maskClosable: false },
    );
  },
};
