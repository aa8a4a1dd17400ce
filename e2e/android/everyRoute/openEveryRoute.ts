import type { RouteName } from '@/core/navigation/RouteParamList';
import { TestService } from '../../../local-server/testing';
import { opens, type User, users } from '../../everyRoute/users';
import type { RouteSample, Surroundings } from '../../routeSamples/RouteSample';
import { routeSamples } from '../../routeSamples/routeSamples';
import { AndroidPhone } from '../AndroidPhone';

const TIMEOUT = 20 * 60_000;

/** Pages that have icons only. */
const pagesWithoutText: readonly string[] = ['TakePhoto'] satisfies RouteName[];

/** `ROUTES=CustomerList,SaleBillList` limits the run to these routes. */
const only = process.env.ROUTES?.split(',');
const samples = Object.entries<RouteSample>(routeSamples).filter(([route]) => !only || only.includes(route));

const devices = {
  phone: { pad: false, language: 'zh-Hans' },
  pad: { pad: true, language: 'en' },
};

/** `ANSWERS=mixed:7` tries another form of responses on the pad. */
const PAD_ANSWERS = process.env.ANSWERS ?? 'mixed:1';

/** What a page shows for a value that is missing. */
const MISSING_VALUE = /\b(undefined|null|NaN)\b/;

type Device = keyof typeof devices;

/** The phone gets the usual form of responses, so that both are tested. */
async function startFor(device: Device): Promise<TestService> {
  const service = await TestService.start();
  if (device === 'pad') service.answerIn(PAD_ANSWERS);
  return service;
}

/** What the samples need of a client. */
const clientOf = (phone: AndroidPhone): Surroundings['client'] => ({
  // The imitated system grants all permissions.
  allowCameraAndLocation: async () => {},
  async goTo(destination) {
    // Without a destination it is the page that the client starts with, which is open.
    if (!destination) return;
    await phone.goHome();
    await phone.navigate(destination);
  },
  navigate: (destination) => phone.navigate(destination),
  // A switch has a label of the same name before it, which does nothing.
  async press(name) {
    const named = phone.seen().filter(({ text }) => name.test(text));
    await phone.tap(
      name,
      Math.max(
        0,
        named.findIndex(({ kind }) => kind === 'icon'),
      ),
    );
  },
  tap: (text) => phone.tap(text),
  waitForLocalData: () => phone.waitForLocalData(),
});

async function open(route: string, sample: RouteSample, surroundings: Surroundings): Promise<string[]> {
  try {
    if (sample.open) await sample.open(surroundings);
    else await surroundings.client.navigate({ route, params: sample.params });
    return [];
  } catch (error) {
    return [`does not open: ${error}`];
  }
}

/** The faults since the client started or the last page was examined. */
async function faultsOf(
  phone: AndroidPhone,
  service: TestService,
  [route, sample]: (typeof samples)[number],
): Promise<string[]> {
  const openingFaults = await open(route, sample, { client: clientOf(phone), service });
  const hasContent =
    pagesWithoutText.includes(route) ||
    phone.seen().some(({ kind }) => kind === 'text' || kind === 'webPage');
  await phone.scrollToEnds();
  const missing = phone.seen().filter(({ text }) => MISSING_VALUE.test(text));
  const covered = phone.coveredByNavigationBar().map(({ text }) => text);
  const faults = [
    ...openingFaults,
    ...phone.errors.splice(0),
    ...phone.takeMissing(),
    ...(hasContent ? [] : ['shows no text']),
    ...missing.map(({ text }) => `shows "${text}"`),
    ...(covered.length ? [`lies below the navigation bar: ${covered.join(', ')}`] : []),
  ];
  return faults.map((fault) => `${route}: ${fault}`);
}

/**
 * Defines the test of one share of a user's routes. Each share has its own file, so that Jest runs them in
 * parallel.
 */
export function openSessionRoutes(device: Device, user: User, share = 1, shares = 1): void {
  const routes = samples
    .filter(([route, { loggedOut }]) => !loggedOut && opens(user, device, route))
    .filter((_, index) => index % shares === share - 1);
  (routes.length ? test : test.skip)(
    `every route of the ${user} opens on an Android ${device} without a fault (${share} of ${shares})`,
    async () => {
      const service = await startFor(device);
      const phone = await AndroidPhone.start(service, { ...devices[device], ...users[user] });
      try {
        const faults: string[] = [];
        for (const sample of routes) {
          faults.push(...(await faultsOf(phone, service, sample)));
          try {
            await phone.goHome();
          } catch (error) {
            // The error page has replaced the client.
            faults.push(`${sample[0]}: ${error}`);
            break;
          }
        }
        expect(faults).toEqual([]);
      } finally {
        phone.stop();
        await service.stop();
      }
    },
    TIMEOUT,
  );
}

export function openLoggedOutRoutes(device: Device): void {
  const routes = samples.filter(([, { loggedOut }]) => loggedOut);
  (routes.length ? test : test.skip)(
    `every route before the login opens on an Android ${device} without a fault`,
    async () => {
      const service = await startFor(device);
      const faults: string[] = [];
      for (const sample of routes) {
        const phone = await AndroidPhone.start(service, { ...devices[device], login: sample[1].login });
        faults.push(...(await faultsOf(phone, service, sample).finally(() => phone.stop())));
      }
      await service.stop();
      expect(faults).toEqual([]);
    },
    TIMEOUT,
  );
}
