import { openAlbum, openCamera, pickCropped } from './systemPicker';
import type { ImagePicker } from './types';

/** Mobile browsers open the camera or album; desktop browsers open a file dialog. */
export const imagePicker: ImagePicker = { takePhoto: openCamera, pickPhotos: openAlbum, pickCropped };
