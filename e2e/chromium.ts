import { accessSync, constants } from 'node:fs';
import path from 'node:path';
import { type Browser, chromium } from 'playwright-core';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** The setting CHROMIUM names a browser that is not on the PATH. */
function findChromium(): string {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders: string[] = (process.env.PATH ?? '').split(path.delimiter);
  for (const file of NAMES.flatMap((name) => folders.map((folder) => path.join(folder, name)))) {
    try {
      accessSync(file, constants.X_OK);
      return file;
    } catch {
      // Not here: look on.
    }
  }
  throw new Error(
    'No Chromium found: install it (on Debian "apt-get install chromium"), or set CHROMIUM to its path.',
  );
}

/** A name of this machine that a browser treats like any other machine's. */
export const OUTSIDE_NAME = 'another-device.test';

export function launchChromium(): Promise<Browser> {
  return chromium.launch({
    executablePath: findChromium(),
    // Chromium refuses to start as root inside its sandbox.
    chromiumSandbox: process.getuid?.() !== 0,
    args: ['--disable-quic', `--host-resolver-rules=MAP ${OUTSIDE_NAME} 127.0.0.1`],
  });
}
