/*
 * Opens WebKit in a virtual display and turns page commands into WebDriver requests over HTTP. The
 * order matters: the display must be ready before the driver gets its name, and the driver must
 * listen before a session is requested. Each later command is sent to the address of that session.
 * Closing the page ends the session and then both processes.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import { createInterface } from 'node:readline';
import type { Readable } from 'node:stream';
import { setTimeout } from 'node:timers/promises';
import { type EnginePage, WINDOW } from './engines';

/**
 * With 100 ms between tries, the driver gets about ten seconds to start.
 */
const START_TRIES = 100;

/** Starts a display without a screen, and returns its name once it is ready. */
async function startDisplay(program: string): Promise<{ display: string; server: ChildProcess }> {
  // With -displayfd the server picks a free display itself and writes its number to descriptor 3,
  // the fourth entry of stdio below. The screen is larger than the 500 by 900 window.
  const args = ['-displayfd', '3', '-screen', '0', '800x1000x24', '-nolisten', 'tcp'];
  const server = spawn(program, args, { stdio: ['ignore', 'ignore', 'ignore', 'pipe'] });
  // The number arrives once the server accepts connections. A line "99" becomes the display ":99".
  const [number] = await once(createInterface(server.stdio[3] as Readable), 'line');
  return { display: `:${number}`, server };
}

async function findFreePort(): Promise<number> {
  // Port 0 lets the system choose a free port.
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  // The port must be released before the driver can bind it.
  await once(server, 'close');
  return port;
}

/** Sends a WebDriver command. */
async function send<Value>(url: string, body?: object, method = body ? 'POST' : 'GET'): Promise<Value> {
  const response = await fetch(url, { method, body: body && JSON.stringify(body) });
  // WebDriver wraps results and errors alike in "value", so the body is read before the status is
  // checked.
  const { value } = await response.json();
  if (!response.ok) throw new Error(`${value.error}: ${value.message}`);
  return value;
}

async function openSession(driver: string): Promise<string> {
  // Any HTTP answer counts as listening, whatever its status; only a failed request means no.
  const isListening = () =>
    fetch(`${driver}/status`).then(
      () => true,
      () => false,
    );
  // When the tries run out, the loop just ends and the session request below reports the failure.
  for (let tries = 0; tries < START_TRIES && !(await isListening()); tries += 1) await setTimeout(100);
  const options = { args: ['--automation'] };
  const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': options } };
  const { sessionId } = await send<{ sessionId: string }>(`${driver}/session`, { capabilities });
  return `${driver}/session/${sessionId}`;
}

const pause = { type: 'pause', duration: 0 };

/** Drives WebKit, the engine of Safari, over WebDriver. */
export async function openWebKit([driverProgram, displayProgram]: string[]): Promise<EnginePage> {
  const { display, server } = await startDisplay(displayProgram!);
  const port = await findFreePort();
  const driver = spawn(driverProgram!, [`--port=${port}`], {
    env: { ...process.env, DISPLAY: display, LANG: 'en_US.UTF-8' },
    stdio: 'ignore',
  });
  const stop = () => {
    driver.kill();
    server.kill();
  };
  // Until a page is returned, no caller can close it, so a failed session has to stop both
  // processes here.
  const session = await openSession(`http://127.0.0.1:${port}`).catch((error) => {
    stop();
    throw error;
  });
  await send(`${session}/window/rect`, WINDOW);
  await send(`${session}/timeouts`, { script: 60_000, pageLoad: 60_000 });
  return {
    goTo: (url) => send(`${session}/url`, { url }),
    async evaluate<Value>(expression: string) {
      // WebDriver passes its callback as the last argument, which is the first here because args
      // is empty. A result comes back in an array and an error as a bare string, so a value "abc"
      // arrives as ["abc"] and is not taken for a failure.
      const script = `const done = arguments[0];
        Promise.resolve(${expression}).then((value) => done([value]), (error) => done(String(error)));`;
      const result = await send<[Value] | string>(`${session}/execute/async`, { script, args: [] });
      if (typeof result === 'string') throw new Error(result);
      return result[0];
    },
    // The middle of an element may lie on half a pixel: 150.5 is sent as 151.
    click: (x, y) =>
      send(`${session}/actions`, {
        actions: [
          {
            type: 'pointer',
            id: 'mouse',
            actions: [
              { type: 'pointerMove', duration: 0, x: Math.round(x), y: Math.round(y) },
              { type: 'pointerDown', button: 0 },
              { type: 'pointerUp', button: 0 },
            ],
          },
        ],
      }),
    // Spreading splits the text by code points, so a character made of two UTF-16 units stays one
    // key. Each character takes three ticks: down, up and an empty one.
    type: (text) =>
      send(`${session}/actions`, {
        actions: [
          {
            type: 'key',
            id: 'keyboard',
            actions: [...text].flatMap((value) => [
              { type: 'keyDown', value },
              { type: 'keyUp', value },
              pause,
            ]),
          },
        ],
      }),
    shoot: async () => Buffer.from(await send<string>(`${session}/screenshot`), 'base64'),
    async close() {
      // Both processes are stopped even if ending the session fails, and that error still reaches
      // the caller.
      await send(session, undefined, 'DELETE').finally(stop);
    },
  };
}
