import type { DeviceLanguage } from './types';

let languages: DeviceLanguage[] = [{ languageCode: 'en', languageScriptCode: null, regionCode: 'US' }];

export const deviceLanguages = (): DeviceLanguage[] => languages;

export function setDeviceLanguages(...chosen: DeviceLanguage[]) {
  languages = chosen;
}
