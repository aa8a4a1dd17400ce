/** The user denied camera permission. */
export class CameraClosedError extends Error {
  override readonly name = 'CameraClosedError';
}

export interface PickedPhoto {
  /** A file URI that stays valid at least while the client runs. */
  uri: string;
  width: number;
  height: number;
}

/** Asks for a square JPEG. The user places the square on Android; a browser takes the middle of the photo. */
export interface SquareCrop {
  /** The maximum side length. */
  side: number;
  /** From 0 to 1. */
  quality: number;
}

export interface ImagePicker {
  /** Opens the system camera, requesting permission if needed. Returns an empty array if the user cancels. */
  takePhoto(crop?: SquareCrop): Promise<PickedPhoto[]>;
  /** Opens the system picker, which needs no permission. Returns at most `limit` photos, in selection order. */
  pickPhotos(limit: number): Promise<PickedPhoto[]>;
  /** Like `pickPhotos`, for one cropped photo. */
  pickCropped(crop: SquareCrop): Promise<PickedPhoto[]>;
  /** The photos of the last capture or pick, if the system had ended the app before. Returns them once. Only on Android. */
  takeLostPhotos?(): Promise<PickedPhoto[]>;
  /** Opens the app's system settings. Undefined on platforms without them. */
  openSettings?(): Promise<void>;
}
