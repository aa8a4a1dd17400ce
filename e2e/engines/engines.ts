import { findProgram } from '../findProgram';

/** A page in a browser other than Chromium, with the few commands that all of them have. */
export interface EnginePage {
  goTo(url: string): Promise<void>;
  /** Resolves with the value of an expression, or with what its promise resolves with. */
  evaluate<Value>(expression: string): Promise<Value>;
  /** Presses and releases the pointer. */
  click(x: number, y: number): Promise<void>;
  /** Sends keys to the focused field. */
  type(text: string): Promise<void>;
  /** A PNG picture. */
  shoot(): Promise<Buffer>;
  close(): Promise<void>;
}

/** The size of the browser's window. Firefox makes no narrower one. */
export const WINDOW = { width: 500, height: 900 };

/** The engines that are tested besides Chromium, with the programs that each needs. */
const PROGRAMS = {
  Firefox: [['firefox-esr', 'firefox']],
  WebKit: [['WebKitWebDriver'], ['Xvfb']],
};

export type EngineName = keyof typeof PROGRAMS;

/** The paths of an engine's programs, or nothing if one is not installed. */
export function programsOf(engine: EngineName): string[] | undefined {
  const files = PROGRAMS[engine].map((names) => findProgram(...names)).filter((file) => file !== undefined);
  return files.length === PROGRAMS[engine].length ? files : undefined;
}

export const missingEngines = (): string[] =>
  (Object.keys(PROGRAMS) as EngineName[]).filter((engine) => !programsOf(engine));
