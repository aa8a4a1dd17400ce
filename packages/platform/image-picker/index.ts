import { requestCameraPermissionsAsync } from 'expo-image-picker';
import { Linking } from 'react-native';
import { openAlbum, openCamera } from './systemPicker';
import { CameraClosedError, type ImagePicker } from './types';

export const imagePicker: ImagePicker = {
  async takePhoto() {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new CameraClosedError();
    return openCamera();
  },
  pickPhotos: openAlbum,
  openSettings: () => Linking.openSettings(),
};
