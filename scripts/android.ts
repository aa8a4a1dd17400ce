import { existsSync } from 'node:fs';
import path from 'node:path';
import { bundlerSettings, command, handOver, run } from './command';
import { announce, serve } from './serve';

/** The default service port of an installed client. */
const DEVICE_PORT = 8080;

/** Starts the local service and makes it reachable from the plugged-in device. */
async function serveDevice(adb: string): Promise<void> {
  const service = await serve();
  const { ok, output } = await run(adb, ['reverse', `tcp:${DEVICE_PORT}`, `tcp:${service.port}`]);
  if (!ok) throw new Error(`Plug in a phone with USB debugging, or start an emulator: ${output.trim()}`);
  announce(service.url);
}

/** The client uses the service that EXPO_PUBLIC_SERVICE_URL names, or the local one. */
command(async () => {
  const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT;
  const adb = path.join(sdk ?? '', 'platform-tools', 'adb');
  if (!sdk || !existsSync(adb)) {
    throw new Error(
      'No Android SDK found: install it and set ANDROID_HOME to its folder. Without one, use "npm start".',
    );
  }
  if (!process.env.EXPO_PUBLIC_SERVICE_URL) await serveDevice(adb);
  handOver('expo', ['run:android', ...process.argv.slice(2)], bundlerSettings);
});
