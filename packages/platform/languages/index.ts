import { getLocales } from 'expo-localization';
import type { DeviceLanguage, LastLanguage } from './types';

/** The user's languages, the preferred one first. */
export const deviceLanguages = (): DeviceLanguage[] => getLocales();

/** Not stored, because the app bundle contains the texts of all languages. */
export const lastLanguage: LastLanguage = { get: () => undefined, set() {} };
