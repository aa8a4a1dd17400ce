/*
 * Restarts, exits and updates the native app through Expo and React Native; an update only opens
 * the store link.
 */
import { reloadAppAsync } from 'expo';
import { BackHandler, Linking } from 'react-native';
import type { AppControl } from './types';

export const appControl: AppControl = {
  restart: () => reloadAppAsync(),
  exit: () => BackHandler.exitApp(),
  update: async (storeUrl) => {
    await Linking.openURL(storeUrl);
  },
};
