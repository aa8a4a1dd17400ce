import type { DeviceLanguage } from '@client/platform/languages/types';

export const localeTags = [
  'en',
  'zh-Hans',
  'zh-Hant',
  'zh-TW',
  'zh-HK',
  'ru',
  'ko',
  'jp',
  'pt-br',
  'my',
] as const;

export type LocaleTag = (typeof localeTags)[number];

/** For some languages the service's code differs from the device's. */
const byLanguage: Record<string, LocaleTag> = { ja: 'jp', pt: 'pt-br' };

const find = (tag: string): LocaleTag | undefined =>
  localeTags.find((known) => known.toLowerCase() === tag.toLowerCase());

function tagOf({ languageCode, languageScriptCode, regionCode }: DeviceLanguage): LocaleTag | undefined {
  if (!languageCode) return undefined;
  if (languageCode !== 'zh') return byLanguage[languageCode] ?? find(languageCode);
  if (languageScriptCode === 'Hans') return 'zh-Hans';
  return find(`zh-${regionCode}`) ?? find(`zh-${languageScriptCode}`) ?? 'zh-Hans';
}

/** The first of the user's languages that the client supports. */
export function bestLocale(languages: DeviceLanguage[]): LocaleTag {
  for (const language of languages) {
    const tag = tagOf(language);
    if (tag) return tag;
  }
  return 'zh-Hans';
}

/** The standard tag of a language, for browsers and speech. */
export const languageTagOf = (tag: LocaleTag): string => (tag === 'jp' ? 'ja' : tag);

export const isLocaleTag = (tag: unknown): tag is LocaleTag => localeTags.some((known) => known === tag);

const serverCodes: [code: string, test: (tag: string) => boolean][] = [
  ...['en', 'jp', 'ko', 'ru', 'pt-br', 'my'].map((code): (typeof serverCodes)[number] => [
    code,
    (tag) => tag.includes(code),
  ]),
  ['cn', (tag) => tag.includes('zh-hans')],
  ['tw', (tag) => ['zh-hant', 'zh-tw', 'zh-hk'].some((chinese) => tag.includes(chinese))],
];

/** The service's code for a language. An unknown tag is returned unchanged. */
export function serverLanguageOf(tag: string): string {
  const lower = tag.toLowerCase();
  return serverCodes.find(([, test]) => test(lower))?.[0] ?? (lower || 'cn');
}
