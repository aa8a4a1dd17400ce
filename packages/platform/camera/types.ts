import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { PickedPhoto } from '../image-picker/types';

export const CODE_TYPES = [
  'code-128',
  'code-39',
  'code-93',
  'ean-13',
  'ean-8',
  'itf',
  'upc-e',
  'upc-a',
  'qr',
  'pdf-417',
  'aztec',
  'data-matrix',
  'codabar',
] as const;

export type CodeType = (typeof CODE_TYPES)[number];

export interface ScannedCode {
  type: CodeType;
  value: string;
}

/**
 * "denied": the user refused the permission. "insecure": the page was loaded over plain HTTP, where browsers allow no
 * camera. "unavailable": there is no camera, or it cannot be started.
 */
export type CameraFailure = 'denied' | 'insecure' | 'unavailable';

export interface CameraDevice {
  hasTorch: boolean;
}

export interface CameraHandle {
  /** A JPEG file. Rejects while the camera is not ready. */
  takePhoto(): Promise<PickedPhoto>;
  /** Refocuses, at the point of the preview where the device supports that. */
  focus(point: { x: number; y: number }): Promise<void>;
}

/** The back camera's preview. It asks for the permission when it is mounted and runs until it is unmounted. */
export interface CameraProps {
  ref?: Ref<CameraHandle>;
  style?: StyleProp<ViewStyle>;
  torch?: boolean;
  /** The symbologies to read; without them no frame is decoded. */
  codeTypes?: readonly CodeType[];
  /** Called repeatedly with the codes in view. Single calls may lack one that is still there. */
  onCodes?(codes: ScannedCode[]): void;
  onReady?(device: CameraDevice): void;
  onFailure(failure: CameraFailure): void;
}

export interface CameraAccess {
  /** Never asks the user. A browser asks on each use, so there it is false only after a refusal. */
  hasPermission(): Promise<boolean>;
  /** Asks the user if necessary. */
  requestPermission(): Promise<boolean>;
  /** The texts of the codes in an image file. Rejects when the file is no image. */
  readCodes(uri: string): Promise<string[]>;
}
