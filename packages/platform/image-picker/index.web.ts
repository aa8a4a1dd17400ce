import { openAlbum, openCamera } from './systemPicker';
import type { ImagePicker } from './types';

/** Phones open their camera or album for a browser; a computer offers its files. */
export const imagePicker: ImagePicker = { takePhoto: openCamera, pickPhotos: openAlbum };
