import { getLocales } from 'expo-localization';
import type { DeviceLanguage, LastLanguage } from './types';

/** The user's languages, the preferred one first. */
export const deviceLanguages = (): DeviceLanguage[] => getLocales();

/** Not kept, since the app holds the texts of every language. */
export const lastLanguage: LastLanguage = { get: () => undefined, set() {} };
