/*
 * Opens the photo view in a sheet as high as the window and turns its callbacks into one promise.
 * A finished picture, the close button and the hiding of the sheet all lead to the same `resolve`,
 * of which only the first call counts.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { StyleSheet } from 'react-native';
import { ModalWrap } from '../dialogs/ModalWrap';
import { cameraColors } from './cameraColors';
import type { PickedImage } from './pickedImages';
import { TakePhotoView, type TakePhotoViewProps } from './TakePhotoView';

/** A full-screen camera that uploads what it gets. Resolves with no images when the user closes it. */
export function openCamera({ isMultiple }: { isMultiple?: boolean } = {}): Promise<PickedImage[]> {
  return new Promise((resolve) => {
    // Resolves before hiding: `onModalDidHidden` resolves with an empty list, and that must come
    // second or the images would be lost.
    const finish = (images: PickedImage[]) => {
      resolve(images);
      sheet.hide();
    };
    const sheet = slideModal.show(
      <CameraSheet isMultiple={isMultiple} onGetPic={finish} onClose={() => finish([])} />,
      { maskClosable: false, onModalDidHidden: () => resolve([]) },
    );
  });
}

function CameraSheet({ onClose, ...props }: TakePhotoViewProps & { onClose(): void }) {
  const { height } = useWindowDimensions();
  // Only the top inset is handled here; `TakePhotoView` adds the bottom one to its button bar.
  const { top } = useInsets();
  return (
    <ModalWrap
      style={[styles.sheet, { height, paddingTop: top }]}
      tintColor={cameraColors.text}
      showMenuSeparate={false}
      onClose={onClose}
    >
      <TakePhotoView {...props} showLoadingAfterTakePhoto submitDoc />
    </ModalWrap>
  );
}

const styles = StyleSheet.create({
  sheet: {
    borderTopLeftRadius: 0,
    borderTopRightRadius: 0,
    backgroundColor: cameraColors.background,
  },
});
