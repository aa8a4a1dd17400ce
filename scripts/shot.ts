import path from 'node:path';
import { parseArgs } from 'node:util';
import { ClientPage } from '../e2e/ClientPage';
import { launchChromium } from '../e2e/chromium';
import { startService } from '../local-server/startService';
import { buildClient } from './buildClient';
import { command } from './command';

const USAGE = `npm run shot -- [ROUTE...] [--params JSON] [--pad] [--foldable SIZE] [--lang TAG] [--login MOBILE]

Saves a screenshot of each page to shots/ and prints the page's errors. Without a route it shows the start page.
--params applies to every route; --lang is one of en, zh-Hans, zh-Hant, ru, ko, jp, pt-br, my.
The owner of the sample business is logged in; --login takes another sample login, --login none shows the pages
before the login. --foldable simulates a foldable phone: its window, then its insets (top, right, bottom, left), as in
800x1000 or 850x400,0,47,20,0.`;

function readArguments() {
  try {
    const { values, positionals } = parseArgs({
      allowPositionals: true,
      options: {
        foldable: { type: 'string' },
        help: { type: 'boolean', default: false },
        lang: { type: 'string', default: 'zh-Hans' },
        login: { type: 'string', default: '13800000001' },
        pad: { type: 'boolean', default: false },
        params: { type: 'string', default: 'null' },
      },
    });
    return { ...values, params: JSON.parse(values.params), routes: positionals };
  } catch (error) {
    throw new Error(`${(error as Error).message}\n\n${USAGE}`);
  }
}

function parseFoldable(size: string) {
  const [width, height, ...insets] = size.split(/[x,]/).map(Number);
  if (!width || !height) throw new Error(`"${size}" is no window size.\n\n${USAGE}`);
  return { width, height, insets: insets.length ? insets : undefined };
}

command(async () => {
  const { foldable, help, lang, login, pad, params, routes } = readArguments();
  if (help) {
    console.log(USAGE);
    return;
  }
  const browser = await launchChromium();
  const service = await startService({ port: 0, webRoot: await buildClient() });
  try {
    const client = await ClientPage.open(browser, service.url, {
      pad,
      foldable: foldable ? parseFoldable(foldable) : undefined,
      language: lang,
      login: login === 'none' ? undefined : login,
    });
    for (const route of routes.length ? routes : ['']) {
      if (route) await client.goTo({ route, params });
      const name = [route || 'first', foldable ?? (pad ? 'pad' : 'phone'), lang].join(' ');
      console.log(path.relative(process.cwd(), await client.shoot(name)));
      for (const error of client.errors.splice(0)) console.log(`  ${error}`);
    }
  } finally {
    await browser.close();
    await service.stop();
  }
});
