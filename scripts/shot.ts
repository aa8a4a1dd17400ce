/*
 * Takes screenshots of the client's pages from the command line. The arguments choose between two
 * ways to open the client, in the browser or as the Android client, and both return the same small
 * interface. The main function then visits the routes one after another in that single client, so
 * they share its login and state, and prints each file with the errors of its page.
 */
import path from 'node:path';
import { parseArgs } from 'node:util';
import type { Browser } from 'playwright-core';
import { AndroidPhone } from '../e2e/android/AndroidPhone';
import { ClientPage, type Destination } from '../e2e/ClientPage';
import { launchChromium } from '../e2e/chromium';
import { startService } from '../local-server/startService';
import { TestService } from '../local-server/testing';
import { buildClient } from './buildClient';
import { command } from './command';

const USAGE = `npm run shot -- [ROUTE...] [--params JSON] [--android] [--pad] [--foldable SIZE] [--lang TAG] [--login MOBILE]

Saves a screenshot of each page to shots/ and prints the page's errors. Without a route it shows the start page.
--params applies to every route; --lang is one of en, zh-Hans, zh-Hant, ru, ko, jp, pt-br, my.
The owner of the sample business is logged in; --login takes another sample login, --login none shows the pages
before the login. --android draws the Android client with its system bars instead of the one in the browser, on a phone of
360 x 640. --foldable simulates a foldable phone in the browser: its window, then its insets (top, right, bottom, left),
as in 800x1000 or 850x400,0,47,20,0.`;

function readArguments() {
  try {
    const { values, positionals } = parseArgs({
      allowPositionals: true,
      options: {
        android: { type: 'boolean', default: false },
        foldable: { type: 'string' },
        help: { type: 'boolean', default: false },
        lang: { type: 'string', default: 'zh-Hans' },
        login: { type: 'string', default: '13800000001' },
        pad: { type: 'boolean', default: false },
        params: { type: 'string', default: 'null' },
      },
    });
    // Thrown inside the try, like the errors of parseArgs and JSON.parse, so that the usage
    // follows each message.
    if (values.android && values.foldable) throw new Error('--foldable works in the browser only.');
    const login = values.login === 'none' ? undefined : values.login;
    return { ...values, login, params: JSON.parse(values.params), routes: positionals };
  } catch (error) {
    throw new Error(`${(error as Error).message}\n\n${USAGE}`);
  }
}

/**
 * "850x400,0,47,20,0" gives width 850, height 400 and insets [0, 47, 20, 0]; "800x1000" leaves the
 * insets undefined. A missing, zero or non-numeric width or height is refused.
 */
function parseFoldable(size: string) {
  const [width, height, ...insets] = size.split(/[x,]/).map(Number);
  if (!width || !height) throw new Error(`"${size}" is no window size.\n\n${USAGE}`);
  return { width, height, insets: insets.length ? insets : undefined };
}

type Arguments = ReturnType<typeof readArguments>;

interface OpenClient {
  /**
   * Emptied in place after each screenshot, so this must be the array that the client adds to, not
   * a copy.
   */
  errors: string[];
  goTo(destination: Destination): Promise<void>;
  shoot(name: string): Promise<string>;
  stop(): Promise<void>;
}

async function openInBrowser(
  browser: Browser,
  { foldable, lang, login, pad }: Arguments,
): Promise<OpenClient> {
  // The client is built before the service starts, because the service needs the folder of the
  // build.
  const service = await startService({ port: 0, webRoot: await buildClient() });
  const client = await ClientPage.open(browser, service.url, {
    pad,
    foldable: foldable ? parseFoldable(foldable) : undefined,
    language: lang,
    login,
  });
  return {
    errors: client.errors,
    // The arrow functions keep the client as `this` when the methods are called on the returned
    // object.
    goTo: (destination) => client.goTo(destination),
    shoot: (name) => client.shoot(name),
    stop: () => service.stop(),
  };
}

async function openOnAndroid(browser: Browser, { lang, login, pad }: Arguments): Promise<OpenClient> {
  const service = await TestService.start();
  const phone = await AndroidPhone.start(service, { pad, language: lang, login });
  return {
    errors: phone.errors,
    goTo: (destination) => phone.navigate(destination),
    shoot: (name) => phone.shoot(browser, name),
    async stop() {
      phone.stop();
      await service.stop();
    },
  };
}

command(async () => {
  const options = readArguments();
  const { android, foldable, help, lang, pad, params, routes } = options;
  // Comes before the browser is launched, so asking for help starts nothing.
  if (help) {
    console.log(USAGE);
    return;
  }
  // Part of the file name: "android pad", "phone" or, for a foldable, its size, which takes
  // precedence over --pad.
  const device = `${android ? 'android ' : ''}${foldable ?? (pad ? 'pad' : 'phone')}`;
  const browser = await launchChromium();
  let client: OpenClient | undefined;
  try {
    client = await (android ? openOnAndroid : openInBrowser)(browser, options);
    // Without routes, the single empty name skips the navigation and shoots the page that the
    // client opened with, as "first phone zh-Hans".
    for (const route of routes.length ? routes : ['']) {
      if (route) await client.goTo({ route, params });
      const file = await client.shoot(`${route || 'first'} ${device} ${lang}`);
      console.log(path.relative(process.cwd(), file));
      // Taking the errors out of the array keeps them from being printed again under the next
      // route.
      for (const error of client.errors.splice(0)) console.log(`  ${error}`);
    }
  } finally {
    await browser.close();
    // Still undefined if opening the client was what failed.
    await client?.stop();
  }
});
