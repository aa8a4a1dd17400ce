/*
 * Opens the system camera or album for videos and returns the first asset, or undefined if the
 * user cancels.
 */
import { launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';

export const openCamera = async (maxSeconds: number) =>
  (await launchCameraAsync({ mediaTypes: ['videos'], videoMaxDuration: maxSeconds })).assets?.[0];

export const openAlbum = async () => (await launchImageLibraryAsync({ mediaTypes: ['videos'] })).assets?.[0];

/**
 * `side` limits both width and height, in pixels.
 */
export const COVER = { side: 720, quality: 0.8 };
