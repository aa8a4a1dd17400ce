/** The user does not let the client use the camera. */
export class CameraClosedError extends Error {
  override readonly name = 'CameraClosedError';
}

export interface PickedPhoto {
  /** Address of a file that lives at least as long as the client runs. */
  uri: string;
  width: number;
  height: number;
}

export interface ImagePicker {
  /** The system's camera; asks for the permission when needed. Gives nothing when the user cancels. */
  takePhoto(): Promise<PickedPhoto[]>;
  /** The system's picker, which needs no permission; `limit` photos at most, in the order of choice. */
  pickPhotos(limit: number): Promise<PickedPhoto[]>;
  /** Opens the system's settings of the client; absent where there are none. */
  openSettings?(): Promise<void>;
}
