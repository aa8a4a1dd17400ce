/*
 * Checks how device languages become a client language and a service code, how texts are found and
 * filled in, and how a language is stored, restored and shown on screen. The tests of language
 * changes act on the shared `i18n`, while the label and plural tests build a `Translator` with a
 * single text. Packs load asynchronously, so a change has to be awaited before a text is read.
 */
import { setDeviceLanguages } from '@client/platform/languages/simulator';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { clearGlobalData, container, inject, injectable } from '../container/storeContainer';
import { DeviceEventEmitter } from '../events/deviceEvents';
import { numberUtil } from '../math/numberUtil';
import { localStorage } from '../storage/localStorage';
import { getUserLanguage, i18n, loadLocalLaunage, preloadTexts, setLanguage } from './i18n';
import { joinTexts } from './joinTexts';
import { bestLocale } from './locales';
import {
  type LocalizationContextGetter,
  LocalizationProvider,
  LocalizationToken,
  useTranslation,
} from './localization';
import type { TextKey } from './packs/TextKey';
import { punctuate, punctuatePairs } from './punctuate';
import { Translator } from './Translator';

const device = (
  languageCode: string,
  languageScriptCode: string | null = null,
  regionCode: string | null = null,
) => ({
  languageCode,
  languageScriptCode,
  regionCode,
});

// An unsupported language is skipped, and "zh-Hans" is the last resort. For Chinese, the script
// Hans decides before the region; otherwise the region comes first, and the script counts only
// where no tag has that region, as with MO.
test.each([
  [[device('fr', null, 'FR')], 'zh-Hans'],
  [[device('fr'), device('ko', null, 'KR')], 'ko'],
  [[device('ja', null, 'JP')], 'jp'],
  [[device('pt', null, 'PT')], 'pt-br'],
  [[device('zh', 'Hant', 'HK')], 'zh-HK'],
  [[device('zh', 'Hant', 'MO')], 'zh-Hant'],
  [[device('zh', 'Hans', 'HK')], 'zh-Hans'],
  [[device('zh', null, 'TW')], 'zh-TW'],
])('%j starts in %s', (languages, tag) => expect(bestLocale(languages)).toBe(tag));

// "zh-CN" matches none of the codes and comes back in lower case, whereas an empty tag gives "cn".
test("maps languages to the service's language codes", () => {
  const tags = ['en', 'jp', 'pt-br', 'my', 'zh-Hans', 'zh-Hant', 'zh-TW', 'zh-HK', 'zh-CN', ''];
  expect(tags.map(getUserLanguage)).toEqual([
    'en',
    'jp',
    'pt-br',
    'my',
    'cn',
    'tw',
    'tw',
    'tw',
    'zh-cn',
    'cn',
  ]);
});

test('translates by key with parameters, and falls back to the key', () => {
  expect(i18n.t('_billing.backHome')).toBe('Back to home');
  expect(i18n.t('selectOne', { name: 'a shop' })).toBe('Select a shop');
  // Even empty parameters cause substitution, so the placeholder disappears. "_billing" leads to a
  // group and not to a text, so its key is returned.
  expect([i18n.t('selectOne', {}), i18n.t('_billing' as TextKey), i18n.t('_no.where' as TextKey)]).toEqual([
    'Select ',
    '_billing',
    '_no.where',
  ]);
});

test('the chosen language is emitted, stored and restored on the next start', async () => {
  const heard = jest.fn();
  DeviceEventEmitter.addListener('ChangeTypeLanguage', heard);
  await setLanguage('ru');
  expect(heard).toHaveBeenCalledWith({ locale: 'ru' });
  expect(i18n.t('_billing.backHome')).toBe('На главную');
  expect(numberUtil.toThousands(1000)).toBe('1\u202f000');

  // Makes Korean the active language first, so that the Chinese text below has to come from the
  // stored tag.
  setDeviceLanguages(device('ko'));
  await setLanguage();
  await localStorage.save({ key: 'kLocalLaunageTag', data: 'zh-TW' });
  await loadLocalLaunage();
  expect(i18n.t('cancel')).toBe('取消');

  // An unknown stored tag is ignored, and the active language stays.
  await localStorage.save({ key: 'kLocalLaunageTag', data: 'xx' });
  await loadLocalLaunage();
  expect(i18n.locale).toBe('zh-TW');
});

test('texts whose early request fails are requested again', async () => {
  await localStorage.save({ key: 'kLocalLaunageTag', data: 'jp' });
  jest.doMock('./packs/jp.json', () => {
    throw new Error('no network');
  });
  preloadTexts();
  // Lets the early attempt fail while the mock is still in place; `loadLocalLaunage` then finds
  // the rejected promise and restores once more.
  await new Promise(setImmediate);
  jest.dontMock('./packs/jp.json');
  await loadLocalLaunage();
  expect(i18n.t('cancel')).toBe('キャンセル');
});

test('the later of two language changes wins', async () => {
  // The restore is still reading the storage when both calls raise the change counter, so it gives
  // up. "my" gives up too once its pack has loaded, since its number is no longer the latest.
  const stored = loadLocalLaunage();
  await Promise.all([stored, setLanguage('my'), setLanguage('en')]);
  expect(i18n.locale).toBe('en');
});

@injectable()
class Store {
  constructor(@inject(LocalizationToken) readonly localization: LocalizationContextGetter) {}
}

test('stores and screens can translate before and after the session ends', async () => {
  const Title = () => <Text>{useTranslation().t('cancel')}</Text>;
  render(
    <LocalizationProvider>
      <Title />
    </LocalizationProvider>,
  );
  const before = container.resolve(Store);
  // Clearing updates the state of the mounted provider, hence `act`. The getter in the older store
  // resolves the texts on each call, so it finds the instance registered after the clear.
  await act(async () => clearGlobalData());
  for (const store of [before, container.resolve(Store)])
    expect(store.localization().t('cancel')).toBe('Cancel');
  expect(screen.getByText('Cancel')).toBeTruthy();

  // The event sent by `setLanguage` gives the provider a new context value, which renders the
  // title again.
  await act(async () => setLanguage('zh-Hans'));
  expect(screen.getByText('取消')).toBeTruthy();
});

// Only the first word is examined: "QR" has a second capital and is kept. "Alipay" looks like an
// ordinary word and keeps its capital only through the list of names.
test.each([
  ['Payment method', 'Select payment method'],
  ['SKU', 'Select SKU'],
  ['QR code', 'Select QR code'],
  ['Alipay', 'Select Alipay'],
])('the label "%s" in mid-sentence', (name, text) => {
  const translator = new Translator('en');
  translator.translations.en = { selectOne: 'Select %{name:lower}' };
  expect(translator.t('selectOne', { name })).toBe(text);
});

// Separators are removed before counting. In Russian, 112 leaves 12 of a hundred and takes the
// third form, 1021 ends in 21 and takes the first, and a fraction takes the second. A text without
// a placeholder stays as it is.
test.each([
  ['en', '%{count:bill|bills}', { '0': 'bills', '1': 'bill', '1.5': 'bills', '1,001': 'bills' }],
  ['pt-br', '%{count:dia|dias}', { '0': 'dia', '1': 'dia', '2': 'dias' }],
  [
    'ru',
    '%{count:день|дня|дней}',
    { '1': 'день', '3': 'дня', '5': 'дней', '11': 'дней', '112': 'дней', '1\u202f021': 'день', '1.5': 'дня' },
  ],
  ['zh-Hans', '天', { '1': '天', '2': '天' }],
])('selects the plural form by the rules of %s', (locale, text, forms) => {
  const translator = new Translator(locale);
  translator.translations[locale] = { days: text };
  const found = Object.keys(forms).map((count) => [count, translator.t('days' as TextKey, { count })]);
  expect(Object.fromEntries(found)).toEqual(forms);
});

// A comma counts as a separator only before a letter, and a colon only after one, so 1,424 and
// 08:30 stay whole.
test.each([
  ['en', '(Delivered:0,Difference:25)', '(Delivered: 0, Difference: 25)'],
  ['en', 'Paid: 1,424 at 08:30', 'Paid: 1,424 at 08:30'],
  ['ru', 'Взято:35 Возврат:2', 'Взято: 35 Возврат: 2'],
  ['zh-Hans', '(已发货:0,未发:1,025)', '(已发货：0，未发：1,025)'],
  ['zh-Hans', '总数量: 5', '总数量：5'],
] as const)('in %s, the pairs in "%s" are punctuated', async (language, text, punctuated) => {
  await setLanguage(language);
  expect(punctuatePairs(text)).toBe(punctuated);
});

test('texts that a response lacks leave no trace in a joined text', async () => {
  await setLanguage('en');
  // Both are undefined at run time, like fields that a response lacks.
  const [name, shop]: (string | undefined)[] = [];
  expect([
    joinTexts(['#XS1', name], '  '),
    joinTexts([shop, 'Li'], ' | '),
    joinTexts([0, '', null, 'pc']),
    punctuate`Remark：${name}`,
  ]).toEqual(['#XS1', 'Li', '0 pc', 'Remark: ']);
});
