import { spawn } from 'node:child_process';
import path from 'node:path';

export const root = path.resolve(__dirname, '..');

/** Runs a command's main function. On failure, prints only the message and exits. */
export function command(main: () => Promise<void>): void {
  main().catch((error: Error) => {
    console.error(process.env.DEBUG ? error : error.message);
    process.exit(1);
  });
}

export interface Finished {
  ok: boolean;
  output: string;
}

/** An environment with the tools of `node_modules` on the PATH. */
export const toolSettings = {
  ...process.env,
  PATH: [path.join(root, 'node_modules', '.bin'), process.env.PATH].join(path.delimiter),
};

/** Runs a program to completion and captures its output. */
export function run(program: string, args: string[], env: Record<string, string> = {}): Promise<Finished> {
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, { cwd: root, env: { ...toolSettings, ...env } });
    let output = '';
    const keep = (chunk: string) => {
      output += chunk;
    };
    child.stdout.setEncoding('utf8').on('data', keep);
    child.stderr.setEncoding('utf8').on('data', keep);
    child.on('error', reject);
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}

/** Runs a program attached to the terminal, and exits when it does. */
export function handOver(program: string, args: string[], env: Record<string, string>): void {
  const child = spawn(program, args, { cwd: root, env: { ...toolSettings, ...env }, stdio: 'inherit' });
  process.on('SIGTERM', () => child.kill());
  child.on('exit', (code) => process.exit(code ?? 0));
}

/** Runs the bundler offline and without coloured output. */
export const bundlerSettings = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1' };

export function portFromSettings(): number {
  const port = Number(process.env.PORT ?? 8080);
  if (!Number.isInteger(port) || port < 0 || port > 65535) {
    throw new Error(`PORT is "${process.env.PORT}": give a number from 0 to 65535.`);
  }
  return port;
}
