import { CameraClosedError } from '../image-picker/types';
import type { PickedVideo, ShortVideo } from './types';

class ShortVideoSimulator implements ShortVideo {
  /** The results of the next recordings or picks. Empty means that the user cancelled. */
  next: PickedVideo[] = [];
  isCameraOpen = true;

  async record() {
    if (!this.isCameraOpen) throw new CameraClosedError();
    return this.next.shift();
  }

  async select() {
    return this.next.shift();
  }
}

export const shortVideo = new ShortVideoSimulator();
