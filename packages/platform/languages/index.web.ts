import { sharedStorage } from '../browser/siteStorage';
import type { DeviceLanguage, LastLanguage } from './types';

const LAST_KEY = 'language';
const LANGUAGE_TAG = /^([a-z]{2,3})(?:-([a-z]{4}))?(?:-([a-z]{2}|\d{3}))?\b/i;

/** The user's languages, the preferred one first. `expo-localization` also builds number formats, which delays the start. */
export const deviceLanguages = (): DeviceLanguage[] =>
  navigator.languages.map((tag) => {
    const [, languageCode = null, languageScriptCode = null, regionCode = null] =
      LANGUAGE_TAG.exec(tag) ?? [];
    return { languageCode, languageScriptCode, regionCode };
  });

export const lastLanguage: LastLanguage = {
  get: () => sharedStorage.get(LAST_KEY),
  set: (tag) => sharedStorage.set(LAST_KEY, tag),
};
