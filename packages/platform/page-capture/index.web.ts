import { UnavailableError } from '../unavailable';
import { captureElement } from '../view-capture/captureElement';
import { frameRights } from '../web-view/frameRights';
import { originOf } from '../web-view/originOf';
import { pageCapturer } from './pageCapturer';
import type { OpenHiddenPage, Size } from './types';

const scrollSize = (element: Element): Size => ({ width: element.scrollWidth, height: element.scrollHeight });

const openFrame: OpenHiddenPage = (source, firstSize) => {
  if ('url' in source && originOf(source.url) !== location.origin) throw new UnavailableError('page-capture');
  const frame = document.createElement('iframe');
  let size = firstSize;

  function root(): HTMLElement {
    // The page may have moved on to another origin.
    if (!frame.contentDocument) throw new UnavailableError('page-capture');
    return frame.contentDocument.documentElement;
  }
  function resize(next: Size) {
    size = next;
    Object.assign(frame.style, { width: `${size.width}px`, height: `${size.height}px` });
  }

  const loaded = new Promise<void>((resolve) => frame.addEventListener('load', () => resolve()));
  frame.setAttribute('sandbox', frameRights(source));
  // A scroll bar would take some of the width.
  frame.setAttribute('scrolling', 'no');
  frame.inert = true;
  frame.style.cssText = 'position: fixed; top: 0; left: -10000px; border: none';
  resize(firstSize);
  if ('html' in source) frame.srcdoc = source.html;
  else frame.src = source.url;
  document.body.append(frame);

  return {
    loaded,
    async read(selector) {
      const page = root();
      if (!page || frame.contentDocument?.readyState !== 'complete') return undefined;
      const element = selector ? page.querySelector(selector) : null;
      if (!element) return { page: scrollSize(page) };
      element.scrollTo(0, 0);
      const { maxWidth } = getComputedStyle(element);
      return { page: scrollSize(page), element: { ...scrollSize(element), maxWidth } };
    },
    resize: async (next) => resize(next),
    capture: async (options) => captureElement(root(), size, options),
    close: () => frame.remove(),
  };
};

export const capturePage = pageCapturer(openFrame);

/** A browser needs no host: the frames are added to the document. */
export const PageCaptureHost = () => null;
