export interface PickedVideo {
  /** A file URI that stays valid at least while the client runs. */
  uri: string;
  /** 0 if unknown. */
  seconds: number;
  /** The first frame as a JPEG file. Absent if the device can't decode the video. */
  coverUri?: string;
}

/** Both functions resolve with undefined if the user cancels. */
export interface ShortVideo {
  /**
   * Opens the system camera, which records the sound under its own permission. Rejects with a
   * `CameraClosedError` if the user denies the camera. Not every system enforces `maxSeconds`.
   */
  record(maxSeconds: number): Promise<PickedVideo | undefined>;
  /** Opens the system picker, which needs no permission. */
  select(): Promise<PickedVideo | undefined>;
}
