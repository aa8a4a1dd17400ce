import { slideModal } from '@client/base/dialogs/slideModal';
import { type PackagesUpdateProps, PackagesUpdateView, type StatusChoices } from './PackagesUpdateView';

/** What was chosen when the user went to take photos, by the page of the sheet. It returns without the sheet. */
const keptChoices = new WeakMap<PackagesUpdateProps['navigation'], StatusChoices>();

export const packagesUpdateModal = {
  /** Opens the sheet that sets the status of a parcel. */
  show(props: PackagesUpdateProps): void {
    const { navigation, value = keptChoices.get(navigation) } = props;
    keptChoices.delete(navigation);
    const sheet = slideModal.show(
      <PackagesUpdateView
        {...props}
        value={value}
        onClose={() => sheet.hide()}
        onOpenPhotos={(choices) => {
          keptChoices.set(navigation, choices);
          sheet.hide();
        }}
        onReopen={(changed) => packagesUpdateModal.show({ ...props, value: changed })}
      />,
      { maskClosable: false },
    );
  },
};
