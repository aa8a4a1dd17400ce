import { setTimeout } from 'node:timers/promises';
import type { Browser } from 'playwright-core';
import { TestService } from '../local-server/testing';
import { type ClientOptions, ClientPage } from './ClientPage';
import { launchChromium, OUTSIDE_NAME } from './chromium';

/** Generous, since each step has a timeout of its own and a busy machine is several times slower. */
const TIMEOUT = 240_000;

/** Time left for the screenshot of a test that hangs, before Jest ends it. */
const SHOT_MS = 20_000;

export interface Surroundings {
  client: ClientPage;
  service: TestService;
}

interface TestOptions extends ClientOptions {
  /** Page errors that the test causes on purpose. */
  expectedErrors?: RegExp;
  /** Opens the client like a phone on the same network: over plain HTTP, where browsers disable some APIs. */
  fromOutside?: boolean;
  /** In milliseconds. */
  timeout?: number;
}

let browser: Browser | undefined;

/** Rejects if the steps take longer. */
async function within(limit: number, steps: Promise<void>): Promise<void> {
  const done = new AbortController();
  const late = setTimeout(limit, undefined, { signal: done.signal }).then(() => {
    throw new Error(`The test has not ended after ${limit / 1000} s.`);
  });
  late.catch(() => {});
  await Promise.race([steps, late]).finally(() => done.abort());
}

afterAll(() => browser?.close());

/**
 * A test on the built client, with a fresh service and browser profile. It also fails if the page reports an
 * error. A failure leaves a screenshot in `shots`.
 */
export function browserTest(
  title: string,
  work: (surroundings: Surroundings) => Promise<void>,
  { expectedErrors, fromOutside, timeout = TIMEOUT, ...options }: TestOptions = {},
): void {
  const inBrowser = async (service: TestService) => {
    browser ??= await launchChromium();
    const origin = fromOutside ? service.origin.replace('127.0.0.1', OUTSIDE_NAME) : service.origin;
    const client = await ClientPage.open(browser, `${origin}/`, options);
    try {
      await within(timeout - SHOT_MS, work({ client, service }));
      expect(client.errors.filter((error) => !expectedErrors?.test(error))).toEqual([]);
    } catch (error) {
      await client.newestTab.shoot(`failed ${title}`);
      throw error;
    } finally {
      await client.close();
    }
  };

  test(
    title,
    async () => {
      const service = await TestService.start(process.env.CLIENT_BUILD);
      await inBrowser(service).finally(() => service.stop());
    },
    timeout,
  );
}
