import { CameraClosedError, type ImagePicker, type PickedPhoto } from './types';

class ImagePickerSimulator implements ImagePicker {
  /** What the user takes or picks next; nothing is a cancelled choice. */
  next: PickedPhoto[] = [];
  isCameraOpen = true;
  settingsOpened = 0;

  async takePhoto() {
    if (!this.isCameraOpen) throw new CameraClosedError();
    return this.next.splice(0, 1);
  }

  async pickPhotos(limit: number) {
    return this.next.splice(0).slice(0, limit);
  }

  async openSettings() {
    this.settingsOpened += 1;
  }
}

export const imagePicker = new ImagePickerSimulator();
