/*
 * Opens the merge sheet in the modal portal and closes it again. Without pictures it only shows a
 * toast.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { MultiImgsMerge, type MultiImgsMergeProps } from './MultiImgsMerge';

export const dismiss = () => modalPortal.hide();

/** Opens the sheet that joins pictures into one, to be saved or shared. */
export function showMergeImgages({ images, ...props }: Partial<Omit<MultiImgsMergeProps, 'onClose'>>): void {
  if (!images?.length) {
    toast.show(i18n.t('noPicturesToCombine'));
    return;
  }
  // A tap on the mask does not close the sheet; it closes through the onClose passed here.
  modalPortal.show(<MultiImgsMerge {...props} images={images} onClose={dismiss} />, {
    maskClosable: false,
    animation: false,
    containerStyle: { alignItems: 'stretch', backgroundColor: '#ffffff' },
  });
}
