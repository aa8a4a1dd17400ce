import { getLocales } from 'expo-localization';
import type { DeviceLanguage } from './types';

/** The user's languages, the preferred one first. */
export const deviceLanguages = (): DeviceLanguage[] => getLocales();
