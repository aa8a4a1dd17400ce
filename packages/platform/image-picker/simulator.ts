import { CameraClosedError, type ImagePicker, type PickedPhoto, type SquareCrop } from './types';

class ImagePickerSimulator implements ImagePicker {
  /** The result of the next capture or pick. Empty means that the user cancelled. */
  next: PickedPhoto[] = [];
  /** What was taken while the app was closed. */
  lost: PickedPhoto[] = [];
  isCameraOpen = true;
  settingsOpened = 0;
  /** The crop that the last photo was asked for with. */
  lastCrop?: SquareCrop;

  async takePhoto(crop?: SquareCrop) {
    this.lastCrop = crop;
    if (!this.isCameraOpen) throw new CameraClosedError();
    return this.next.splice(0, 1);
  }

  async pickPhotos(limit: number) {
    return this.next.splice(0).slice(0, limit);
  }

  async pickCropped(crop: SquareCrop) {
    this.lastCrop = crop;
    return this.pickPhotos(1);
  }

  async takeLostPhotos() {
    return this.lost.splice(0);
  }

  async openSettings() {
    this.settingsOpened += 1;
  }
}

export const imagePicker = new ImagePickerSimulator();
