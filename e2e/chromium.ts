import path from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { findProgram } from './findProgram';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** Set CHROMIUM to use a browser that is not on the PATH. */
function findChromium(): string {
  const file = process.env.CHROMIUM || findProgram(...NAMES);
  if (file) return file;
  throw new Error(
    'No Chromium found: install it (on Debian "apt-get install chromium"), or set CHROMIUM to its path.',
  );
}

/** A host name for this machine that the browser does not treat as localhost. */
export const OUTSIDE_NAME = 'another-device.test';

/** The video that Chromium's fake camera plays. It is read whenever a page opens the camera. */
export const CAMERA_FILE = path.resolve(__dirname, '..', '.cache', `camera-${process.pid}.mjpeg`);

export function launchChromium(): Promise<Browser> {
  return chromium.launch({
    executablePath: findChromium(),
    // Chromium refuses to start as root inside its sandbox.
    chromiumSandbox: process.getuid?.() !== 0,
    args: [
      '--disable-quic',
      `--host-resolver-rules=MAP ${OUTSIDE_NAME} 127.0.0.1`,
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${CAMERA_FILE}`,
    ],
  });
}
