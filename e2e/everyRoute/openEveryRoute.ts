import english from '@client/base/i18n/packs/en.json';
import russian from '@client/base/i18n/packs/ru.json';
import chinese from '@client/base/i18n/packs/zh-Hans.json';
import type { TextPack } from '@client/base/i18n/Translator';
import type { FontScaleLevel } from '@client/base/theme/fontScale';
import { browserTest, type Surroundings } from '../browserTest';
import type { RouteSample } from '../routeSamples/RouteSample';
import { routeSamples } from '../routeSamples/routeSamples';

const QUIET_MS = 300;
const TIMEOUT = 15 * 60_000;

const BAD_RESPONSE = [english.requestBadResponse, chinese.requestBadResponse];

/**
 * `ROUTES=CustomerList,SaleBillList` limits the run to these routes, and `SHOTS=1` saves a screenshot of each.
 * `LANGUAGE=ru` and `FONT=2` change the language and the font size.
 */
const { ROUTES, SHOTS, LANGUAGE, FONT } = process.env;
const only = ROUTES?.split(',');
const fontScale: FontScaleLevel = Number(FONT ?? 0);
const packs: Record<string, TextPack> = { en: english, ru: russian, 'zh-Hans': chinese };
const samples = Object.entries<RouteSample>(routeSamples).filter(([route]) => !only || only.includes(route));

const rowsOf = (pack: TextPack, prefix = ''): [key: string, text: string][] =>
  Object.entries(pack).flatMap(([key, text]) =>
    typeof text === 'string' ? [[prefix + key, text]] : rowsOf(text, `${prefix}${key}.`),
  );

const wordsOf = (text: string): string[] => text.match(/[\w+/][\w+/.]*[\w+/]/g) ?? [];

/** Words that mean a fault when they are on the screen: text keys, unless a real text contains them too. */
function forbiddenWords(pack: TextPack): Set<string> {
  const rows = rowsOf(pack);
  const realWords = new Set(rows.flatMap(([, text]) => wordsOf(text)));
  const keys = rows.map(([key]) => key).filter((key) => !realWords.has(key) && /[a-z]/.test(key));
  return new Set([...keys, 'undefined', 'NaN']);
}

async function faultsOf(
  route: string,
  sample: RouteSample,
  surroundings: Surroundings,
  forbidden: Set<string>,
  device: string,
) {
  const { client, service } = surroundings;
  if (sample.open) await sample.open(surroundings);
  else await client.navigate({ route, params: sample.params });
  await client.settle(QUIET_MS);

  const text = await client.page.locator('body').innerText();
  const faults = [
    ...client.errors.splice(0),
    ...service.unknownOperations.splice(0).map((id) => `the local service does not know "${id}"`),
    ...[...new Set(wordsOf(text))].filter((word) => forbidden.has(word)).map((word) => `shows "${word}"`),
    ...BAD_RESPONSE.filter((message) => text.includes(message)),
    ...(await client.accessibilityFaults()),
  ];
  if (SHOTS) await client.shoot([route, device, LANGUAGE, FONT].filter(Boolean).join(' '));
  else if (faults.length) await client.shoot(`failed route ${route}`);
  return faults.map((fault) => `${route}: ${fault}`);
}

const devices = {
  phone: { pad: false, language: LANGUAGE ?? 'zh-Hans', fontScale },
  pad: { pad: true, language: LANGUAGE ?? 'en', fontScale },
};

const SHARDS = 2;

/** Defines the test of one share of a session's routes. Each share has its own file, so that Jest runs them in parallel. */
export function openSessionRoutes(device: keyof typeof devices, shard: 1 | 2): void {
  const options = devices[device];
  const routes = samples
    .filter(([, { loggedOut }]) => !loggedOut)
    .filter((_, index) => index % SHARDS === shard - 1);
  (routes.length ? describe : describe.skip)(`share ${shard} of ${SHARDS}`, () => {
    browserTest(
      `every route of a session opens without a fault on a ${device}`,
      async (surroundings) => {
        const forbidden = forbiddenWords(packs[options.language]!);
        const faults: string[] = [];
        for (const [route, sample] of routes) {
          faults.push(...(await faultsOf(route, sample, surroundings, forbidden, device)));
          await surroundings.client.goHome();
        }
        expect(faults).toEqual([]);
      },
      { ...options, login: '13800000001', timeout: TIMEOUT },
    );
  });
}

export function openLoggedOutRoutes(device: keyof typeof devices): void {
  const options = devices[device];
  // The choice of industry logs in, so it comes last.
  const routes = samples
    .filter(([, { loggedOut }]) => loggedOut)
    .sort(([a], [b]) => Number(a === 'industry') - Number(b === 'industry'));
  (routes.length ? describe : describe.skip)(`on a ${device}`, () => {
    browserTest(
      'every route before the login opens without a fault',
      async (surroundings) => {
        const forbidden = forbiddenWords(packs[options.language]!);
        const faults: string[] = [];
        for (const [route, sample] of routes)
          faults.push(...(await faultsOf(route, sample, surroundings, forbidden, device)));
        expect(faults).toEqual([]);
      },
      { ...options, timeout: TIMEOUT },
    );
  });
}
