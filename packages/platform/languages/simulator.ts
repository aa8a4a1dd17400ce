/*
 * Serves device languages from a replaceable list in memory, which keeps its last value until it
 * is set again.
 */
import type { DeviceLanguage, LastLanguage } from './types';

let languages: DeviceLanguage[] = [{ languageCode: 'en', languageScriptCode: null, regionCode: 'US' }];

export const deviceLanguages = (): DeviceLanguage[] => languages;

export function setDeviceLanguages(...chosen: DeviceLanguage[]) {
  languages = chosen;
}

export const lastLanguage: LastLanguage = { get: () => undefined, set() {} };
