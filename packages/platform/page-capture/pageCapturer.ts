import { getContentLevelByheight, getTimeoutByContentLevel } from './contentLevel';
import {
  type CapturePage,
  type HiddenPage,
  type OpenHiddenPage,
  type PageCaptureRequest,
  PageLoadError,
  type PageReading,
  type Size,
} from './types';

const LOAD_TIMEOUT = 15_000;
/** A page that draws itself with scripts gets its content after the load event. */
const READ_ATTEMPTS = 50;
const READ_INTERVAL = 100;
/** A document is never lower than its window, so measuring starts in a very low one. */
const MEASURING_HEIGHT = 1;

const sleep = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

async function waitForLoad({ loaded }: HiddenPage): Promise<void> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new PageLoadError('timeout', 'the page did not load')), LOAD_TIMEOUT);
  });
  await Promise.race([loaded, timeout]).finally(() => clearTimeout(timer));
}

async function read(page: HiddenPage, { content, widthOf }: PageCaptureRequest): Promise<PageReading> {
  for (let attempt = 0; attempt < READ_ATTEMPTS; attempt += 1) {
    const reading = await page.read(content ?? widthOf);
    if (reading && (reading.element || !content)) return reading;
    await sleep(READ_INTERVAL);
  }
  throw new PageLoadError('empty', `the page has no ${content ?? 'content'}`);
}

/** "max-width" counts only in pixels; it may also be "none" or a percentage. */
function widthOf({ page, element }: PageReading): number {
  if (!element) return page.width;
  const maxWidth = element.maxWidth.endsWith('px') ? Number.parseInt(element.maxWidth, 10) : 0;
  return Math.max(element.width, maxWidth);
}

/** Lays the page out at its own width before it reads the height, because lines wrap anew. */
async function layOutWhole(page: HiddenPage, request: PageCaptureRequest): Promise<Size> {
  await page.resize({ width: widthOf(await read(page, request)), height: MEASURING_HEIGHT });
  const { page: whole, element } = await read(page, request);
  const size = { width: whole.width, height: Math.max(whole.height, element?.height ?? 0) };
  await page.resize(size);
  return size;
}

/** The steps of a page capture, over a platform's hidden page. */
export const pageCapturer =
  (open: OpenHiddenPage): CapturePage =>
  async (request) => {
    const { source, width, format, quality } = request;
    const page = open(source, { width, height: request.height ?? MEASURING_HEIGHT });
    try {
      await waitForLoad(page);
      const height = request.height ?? (await layOutWhole(page, request)).height;
      await sleep(request.wait ?? getTimeoutByContentLevel(getContentLevelByheight(height)));
      return await page.capture({ format, quality });
    } finally {
      page.close();
    }
  };
