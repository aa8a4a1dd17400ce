import { deviceLanguages, lastLanguage } from '@client/platform/languages';
import { pageInfo } from '@client/platform/page-info';
import { runInAction } from 'mobx';
import { DeviceEventEmitter } from '../events/deviceEvents';
import { EventTypes } from '../events/EventTypes';
import { setGroupSeparator } from '../math/numberUtil';
import { localStorage } from '../storage/localStorage';
import { bestLocale, isLocaleTag, type LocaleTag, languageTagOf, serverLanguageOf } from './locales';
import { type TextPack, Translator } from './Translator';

const LANGUAGE_KEY = 'kLocalLaunageTag';

const chinese = () => import('./packs/zh-Hant.json');

const packs: Record<LocaleTag, () => Promise<{ default: TextPack }>> = {
  en: () => import('./packs/en.json'),
  'zh-Hans': () => import('./packs/zh-Hans.json'),
  'zh-Hant': chinese,
  'zh-TW': chinese,
  'zh-HK': chinese,
  ru: () => import('./packs/ru.json'),
  ko: () => import('./packs/ko.json'),
  jp: () => import('./packs/jp.json'),
  'pt-br': () => import('./packs/pt-br.json'),
  my: () => import('./packs/my.json'),
};

const startLocale = () => bestLocale(deviceLanguages());

/** The client's texts in the active language. */
export const i18n = new Translator<LocaleTag>(startLocale());

let restoring: Promise<void> | undefined;

/** Starts `loadLocalLaunage` early, and requests the texts that it will most likely need. */
export function preloadTexts(): void {
  const last = lastLanguage.get();
  packs[isLocaleTag(last) ? last : i18n.locale]().catch(() => {});
  restoring = restoreLanguage();
  restoring.catch(() => {});
}

let changes = 0;

/** Activates a language once its pack has loaded, unless another was requested in the meantime. */
async function activate(tag: LocaleTag) {
  changes += 1;
  const change = changes;
  i18n.translations[tag] ??= (await packs[tag]()).default;
  if (change !== changes) return;
  // Russian and Portuguese separate thousands with a narrow space. Computed values read it when the language changes.
  setGroupSeparator(tag === 'ru' || tag === 'pt-br' ? '\u202f' : ',');
  runInAction(() => {
    i18n.locale = tag;
  });
  lastLanguage.set(tag);
  pageInfo.setLanguage(languageTagOf(tag));
}

async function restoreLanguage() {
  const before = changes;
  const stored = await localStorage.load({ key: LANGUAGE_KEY }).catch(() => undefined);
  if (before !== changes) return;
  await activate(isLocaleTag(stored) ? stored : i18n.locale);
}

/** Restores the language that the user last chose. Until then the device's language applies. A failed early start is repeated. */
export function loadLocalLaunage(): Promise<void> {
  const begun = restoring;
  restoring = undefined;
  return begun?.catch(restoreLanguage) ?? restoreLanguage();
}

export async function setLanguage(tag: LocaleTag = startLocale()) {
  kwlog(`设置语言: ${tag}`);
  localStorage.save({ key: LANGUAGE_KEY, data: tag });
  await activate(tag);
  DeviceEventEmitter.emit(EventTypes.ChangeTypeLanguage, { locale: i18n.locale });
}

export const getUserLanguage = (tag: string = startLocale()): string => serverLanguageOf(tag);
