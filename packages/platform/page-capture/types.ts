import type { CaptureOptions } from '../view-capture/types';

export type PageSource = { html: string } | { url: string };

export interface Size {
  width: number;
  height: number;
}

export interface PageCaptureRequest extends CaptureOptions {
  source: PageSource;
  /** The width that the page is loaded at. */
  width: number;
  /** Captures only the top of the page. Without it, the page is measured and captured whole. */
  height?: number;
  /** The CSS selector of the element that gives the page its width, if it has one. */
  widthOf?: string;
  /** The CSS selector of the element that fills the page. The capture fails if it does not appear. */
  content?: string;
  /** Milliseconds between layout and capture. By default the wait grows with the height. */
  wait?: number;
}

/**
 * Loads a page out of sight, draws it into a temporary file and returns the file's URI. Rejects with a
 * `PageLoadError`, with an `UnavailableError` for a page of another origin in a browser, or with the error of
 * the capture.
 */
export type CapturePage = (request: PageCaptureRequest) => Promise<string>;

/** The page did not load, or lacks its content element. */
export class PageLoadError extends Error {
  override readonly name = 'PageLoadError';

  constructor(
    readonly code: number | string,
    readonly description: string,
  ) {
    super(`code=${code};des=${description}`);
  }
}

export interface PageReading {
  /** The scroll size of the document. */
  page: Size;
  /** The scroll size and the computed "max-width" of the element asked for, if the page has it. */
  element?: Size & { maxWidth: string };
}

/** A page outside the screen, as each platform implements it. */
export interface HiddenPage {
  loaded: Promise<void>;
  /** Also scrolls the element to its top left corner. Undefined while the page is navigating. */
  read(selector: string | undefined): Promise<PageReading | undefined>;
  resize(size: Size): Promise<void>;
  capture(options: CaptureOptions): Promise<string>;
  close(): void;
}

export type OpenHiddenPage = (source: PageSource, size: Size) => HiddenPage;
