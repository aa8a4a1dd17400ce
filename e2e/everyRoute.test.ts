/*
 * Opens the sampled routes one after another in a browser and collects what goes wrong on each. A
 * route's faults come from the client's errors, operations unknown to the local service,
 * suspicious words on the screen and accessibility checks. The routes of a session share one
 * logged-in client, which returns home after each; those before the login run in a test of their
 * own. Both tests run on a phone in Chinese and on a pad in English.
 */
import english from '@client/base/i18n/packs/en.json';
import chinese from '@client/base/i18n/packs/zh-Hans.json';
import type { TextPack } from '@client/base/i18n/Translator';
import { browserTest, type Surroundings } from './browserTest';
import { builtRoutesWithoutSample, type RouteSample, routeSamples } from './routeSamples';

const QUIET_MS = 300;
const TIMEOUT = 15 * 60_000;

/** `ROUTES=CustomerList,SaleBillList` limits the run to these routes. */
const only = process.env.ROUTES?.split(',');
const samples = Object.entries<RouteSample>(routeSamples).filter(([route]) => !only || only.includes(route));

/**
 * Flattens nested packs into dotted keys: { bill: { title: 'Bill' } } gives ['bill.title',
 * 'Bill'].
 */
const rowsOf = (pack: TextPack, prefix = ''): [key: string, text: string][] =>
  Object.entries(pack).flatMap(([key, text]) =>
    typeof text === 'string' ? [[prefix + key, text]] : rowsOf(text, `${prefix}${key}.`),
  );

/**
 * A word has at least two characters and cannot end in a dot, so "bill.title." at the end of a
 * sentence still yields "bill.title". Chinese characters never match.
 */
const wordsOf = (text: string): string[] => text.match(/[\w+/][\w+/.]*[\w+/]/g) ?? [];

/** Words that mean a fault when they are on the screen: text keys, unless a real text contains them too. */
function forbiddenWords(pack: TextPack): Set<string> {
  const rows = rowsOf(pack);
  const realWords = new Set(rows.flatMap(([, text]) => wordsOf(text)));
  // If some text contains the word "kg", a key "kg" is allowed on the screen. Keys without a
  // lower-case letter are left out too.
  const keys = rows.map(([key]) => key).filter((key) => !realWords.has(key) && /[a-z]/.test(key));
  return new Set([...keys, 'undefined', 'NaN']);
}

async function faultsOf(
  route: string,
  sample: RouteSample,
  surroundings: Surroundings,
  forbidden: Set<string>,
) {
  const { client, service } = surroundings;
  if (sample.open) await sample.open(surroundings);
  else await client.navigate({ route, params: sample.params });
  // The text and the errors are read only after the page has settled, so that late ones are
  // included.
  await client.settle(QUIET_MS);

  const text = await client.page.locator('body').innerText();
  // Both lists are shared by all routes of a test. Emptying them with splice keeps one route's
  // faults from being reported again for the next.
  const faults = [
    ...client.errors.splice(0),
    ...service.unknownOperations.splice(0).map((id) => `the local service does not know "${id}"`),
    ...[...new Set(wordsOf(text))].filter((word) => forbidden.has(word)).map((word) => `shows "${word}"`),
    ...(await client.accessibilityFaults()),
  ];
  if (faults.length) await client.shoot(`failed route ${route}`);
  return faults.map((fault) => `${route}: ${fault}`);
}

test('every built route has an entry in routeSamples.ts', () => {
  expect(builtRoutesWithoutSample).toEqual([]);
});

for (const { pad, language, pack } of [
  { pad: false, language: 'zh-Hans', pack: chinese },
  { pad: true, language: 'en', pack: english },
]) {
  const device = pad ? 'pad' : 'phone';
  const forbidden = forbiddenWords(pack);

  browserTest(
    `every route of a session opens without a fault on a ${device}`,
    async (surroundings) => {
      const faults: string[] = [];
      for (const [route, sample] of samples.filter(([, { loggedOut }]) => !loggedOut)) {
        faults.push(...(await faultsOf(route, sample, surroundings, forbidden)));
        await surroundings.client.goHome();
      }
      // Checked after the loop, so one run lists the faults of all routes instead of stopping at
      // the first.
      expect(faults).toEqual([]);
    },
    { pad, language, login: '13800000001', timeout: TIMEOUT },
  );

  browserTest(
    `every route before the login opens without a fault on a ${device}`,
    async (surroundings) => {
      // The choice of industry logs in, so it comes last.
      const routes = samples.filter(([, { loggedOut }]) => loggedOut);
      // The comparison gives 1 for the industry route and 0 for others, and the stable sort keeps
      // the rest in order.
      routes.sort(([a], [b]) => Number(a === 'industry') - Number(b === 'industry'));
      const faults: string[] = [];
      for (const [route, sample] of routes)
        faults.push(...(await faultsOf(route, sample, surroundings, forbidden)));
      expect(faults).toEqual([]);
    },
    { pad, language, timeout: TIMEOUT },
  );
}
