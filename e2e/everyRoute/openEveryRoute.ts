import english from '@client/base/i18n/packs/en.json';
import russian from '@client/base/i18n/packs/ru.json';
import chinese from '@client/base/i18n/packs/zh-Hans.json';
import type { TextPack } from '@client/base/i18n/Translator';
import type { FontScaleLevel } from '@client/base/theme/fontScale';
import { browserTest, type Surroundings } from '../browserTest';
import type { ClientPage } from '../ClientPage';
import type { RouteSample } from '../routeSamples/RouteSample';
import { routeSamples } from '../routeSamples/routeSamples';
import { leavingFaults } from './leavingFaults';
import { opens, type User, users } from './users';

const QUIET_MS = 300;
const TIMEOUT = 15 * 60_000;

const BAD_RESPONSE = [english.requestBadResponse, chinese.requestBadResponse];

/**
 * `ROUTES=CustomerList,SaleBillList` limits the run to these routes, and `SHOTS=1` saves a screenshot of each.
 * `LANGUAGE` (en, ru or zh-Hans) and `FONT` (0, 1 or 2) change the language and the font size.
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

/**
 * Words that mean a fault when they are on the screen: text keys, unless a real text contains them too. A key of one
 * plain word can't be told from a text.
 */
function forbiddenWords(pack: TextPack): Set<string> {
  const rows = rowsOf(pack);
  const realWords = new Set(rows.flatMap(([, text]) => wordsOf(text)));
  const keys = rows.map(([key]) => key).filter((key) => !realWords.has(key) && /[a-z][A-Z]|[._]/.test(key));
  return new Set([...keys, 'undefined', 'NaN']);
}

/** The texts of the elements that nothing covers. */
const visibleTexts = (elements: Element[]) =>
  elements
    .filter((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    })
    .map(({ textContent }) => textContent ?? '');

/** What a pad shows beside a list until the user chooses a row or goods. */
const hintsOf = ({ splitView, bill }: TextPack) => [
  (splitView as TextPack).emptyTip,
  (bill as TextPack).pickFromList,
];

/** Where a page says that it has no rows, or that they failed to load. */
async function missingRows({ page }: ClientPage, pack: TextPack, { startsEmpty }: RouteSample) {
  if (startsEmpty) return [];
  const texts = await page.getByTestId('empty-view').evaluateAll(visibleTexts);
  return texts.filter((text) => !hintsOf(pack).includes(text));
}

async function open(route: string, sample: RouteSample, surroundings: Surroundings): Promise<string[]> {
  try {
    const { client } = surroundings;
    if (sample.open) await sample.open(surroundings);
    else if (sample.login) {
      await client.logIn(sample.login);
      await client.goTo({ route });
    } else await client.navigate({ route, params: sample.params });
    return [];
  } catch (error) {
    return [`does not open: ${error}`];
  }
}

const devices = {
  phone: { pad: false, language: 'zh-Hans', fontScale },
  pad: { pad: true, language: 'en', fontScale },
};

type Device = keyof typeof devices;

interface Tour {
  device: Device;
  user: User;
  isLoggedIn: boolean;
  routes: typeof samples;
}

/** Defines the test that opens routes one after the other and lists the faults of all. */
function openRoutes(title: string, { device, user, isLoggedIn, routes }: Tour): void {
  const options = {
    ...devices[device],
    ...(isLoggedIn && users[user]),
    ...(LANGUAGE && { language: LANGUAGE }),
  };
  const pack = packs[options.language]!;

  async function faultsOf(route: string, sample: RouteSample, surroundings: Surroundings) {
    const { client, service } = surroundings;
    const openingFaults = await open(route, sample, surroundings);
    await client.settle(QUIET_MS);
    const text = await client.page.locator('body').innerText();
    const faults = [
      ...openingFaults,
      ...client.errors.splice(0),
      ...service.unknownOperations.splice(0).map((id) => `the local service does not know "${id}"`),
      ...[...new Set(wordsOf(text))].filter((word) => forbidden.has(word)).map((word) => `shows "${word}"`),
      ...BAD_RESPONSE.filter((message) => text.includes(message)),
      ...(await missingRows(client, pack, sample)).map((message) => `has no rows: "${message}"`),
      ...(await client.accessibilityFaults()),
    ];
    const place = [route, device, user !== 'owner' && user, LANGUAGE, FONT];
    const picture = place.filter(Boolean).join(' ');
    if (SHOTS) await client.shoot(picture);
    else if (faults.length) await client.shoot(`failed route ${picture}`);
    if (device === 'phone' && isLoggedIn && !sample.mayDropInput)
      faults.push(...(await leavingFaults(client, sample, () => open(route, sample, surroundings))));
    return faults.map((fault) => `${route}: ${fault}`);
  }

  const forbidden = forbiddenWords(pack);
  (routes.length ? describe : describe.skip)(`${user} on a ${device}`, () => {
    browserTest(
      title,
      async (surroundings) => {
        const faults: string[] = [];
        for (const [route, sample] of routes) {
          faults.push(...(await faultsOf(route, sample, surroundings)));
          if (isLoggedIn) await surroundings.client.goHome();
        }
        expect(faults).toEqual([]);
      },
      { ...options, timeout: TIMEOUT },
    );
  });
}

/**
 * Defines the test of one share of a user's routes. Each share has its own file, so that Jest runs them in
 * parallel.
 */
export function openSessionRoutes(device: Device, user: User, share = 1, shares = 1): void {
  const routes = samples
    .filter(([route, { loggedOut }]) => !loggedOut && opens(user, device, route))
    .filter((_, index) => index % shares === share - 1);
  const title = `every route opens without a fault (${share} of ${shares})`;
  openRoutes(title, { device, user, isLoggedIn: true, routes });
}

export function openLoggedOutRoutes(device: Device): void {
  // The choice of industry logs in, so it comes last.
  const routes = samples
    .filter(([, { loggedOut }]) => loggedOut)
    .sort(([a], [b]) => Number(a === 'industry') - Number(b === 'industry'));
  const title = 'every route before the login opens without a fault';
  openRoutes(title, { device, user: 'owner', isLoggedIn: false, routes });
}
