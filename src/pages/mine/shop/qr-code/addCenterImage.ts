/*
 * Asks for the source of the centre picture, has it cropped to a square and gives it to the store
 * for upload. The camera permission is checked before the sheet opens.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { camera } from '@client/platform/camera';
import { imagePicker } from '@client/platform/image-picker';
import type { SquareCrop } from '@client/platform/image-picker/types';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import type { EditShopQRCodeStore } from './EditShopQRCodeStore';

const { t } = i18n;

const CROP: SquareCrop = { side: 300, quality: 0.8 };

function selectImage(store: EditShopQRCodeStore) {
  // In the order of the sheet's options, because the chosen index picks the function.
  const sources = [() => imagePicker.takePhoto(CROP), () => imagePicker.pickCropped(CROP)];
  actionSheet.showActionSheetWithOptions(
    {
      title: t('selectedHintPrefix'),
      options: [t('takePhotoOption'), t('selectFromLibrary')],
      cancelText: t('cancel'),
    },
    async (index) => {
      // An index without a source and a failed pick both leave `photos` undefined, so the present
      // picture stays.
      const photos = await sources[index]?.().catch((error) => void kwlog(`selectImage: ${error.message}`));
      const uri = photos?.[0]?.uri;
      if (uri) runWithLoading(() => store.uploadCenterImage(uri));
    },
  );
}

/** Lets the user choose the picture in the code's centre. The album also needs the camera permission. */
export async function addCenterImage(store: EditShopQRCodeStore): Promise<void> {
  try {
    if (await camera.hasPermission()) selectImage(store);
    else alertHelper.alert(t('allowCameraForQrCode'));
  } catch (error) {
    // Covers the permission check and the opening of the sheet. Picking runs later, in the sheet's
    // callback, and logs its own failures.
    alertHelper.alert(error as Error);
  }
}
