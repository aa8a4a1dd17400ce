import { pageCapturer } from './pageCapturer';
import {
  type HiddenPage,
  type PageCaptureRequest,
  PageLoadError,
  type PageReading,
  type Size,
} from './types';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Captures a page that is 900 wide unless it is laid out narrower. Returns the size and time of the capture. */
async function capture(
  request: Partial<PageCaptureRequest>,
  height: number,
  element?: PageReading['element'],
  own: Partial<HiddenPage> = {},
) {
  const start = Date.now();
  const close = jest.fn();
  let shot: (Size & { after: number }) | undefined;
  const capturePage = pageCapturer((_, first) => {
    let size = first;
    return {
      loaded: Promise.resolve(),
      read: async () => ({ page: { width: size.width, height }, element }),
      resize: async (next) => {
        size = next;
      },
      capture: async () => {
        shot = { ...size, after: Date.now() - start };
        return 'file:///shot';
      },
      close,
      ...own,
    };
  });
  const outcome = capturePage({ source: { html: '' }, width: 900, ...request }).catch((error) => error);
  await jest.runAllTimersAsync();
  expect(close).toHaveBeenCalledTimes(1);
  return shot ?? (await outcome);
}

test.each([
  [1999, 100],
  [2000, 300],
  [4999, 300],
  [5000, 600],
])('a page %i high is captured whole after %i ms', async (height, after) => {
  expect(await capture({}, height)).toEqual({ width: 900, height, after });
});

test.each([
  ['720px', 500, 720],
  ['400px', 500, 500],
  ['none', 500, 500],
  ['1000%', 500, 500],
])(
  'an element with max-width %s and scroll width %i gives the width %i',
  async (maxWidth, width, expected) => {
    expect(await capture({ widthOf: '.outer' }, 10, { maxWidth, width, height: 10 })).toMatchObject({
      width: expected,
    });
  },
);

test('a page without the element keeps its scroll width', async () => {
  expect(await capture({ widthOf: '.outer' }, 10)).toMatchObject({ width: 900 });
});

test('a given height cuts the page', async () => {
  expect(await capture({ height: 336, wait: 200 }, 9000)).toEqual({ width: 900, height: 336, after: 200 });
});

test('fails for a page that lacks its content or never loads', async () => {
  expect(await capture({ content: '#bill' }, 10)).toBeInstanceOf(PageLoadError);
  expect(await capture({}, 10, undefined, { loaded: new Promise(() => {}) })).toBeInstanceOf(PageLoadError);
});
