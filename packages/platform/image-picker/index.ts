import { requestCameraPermissionsAsync } from 'expo-image-picker';
import { Linking } from 'react-native';
import { openAlbum, openCamera, pickCropped, takeLostPhotos } from './systemPicker';
import { CameraClosedError, type ImagePicker } from './types';

export const imagePicker: ImagePicker = {
  async takePhoto(crop) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new CameraClosedError();
    return openCamera(crop);
  },
  pickPhotos: openAlbum,
  pickCropped,
  takeLostPhotos,
  openSettings: () => Linking.openSettings(),
};
