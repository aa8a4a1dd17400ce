/*
 * Describes the browser as a device, using Chromium's user-agent hints where they exist and
 * general fallbacks elsewhere. The values are computed at load, except for the id, which is made
 * or read at its first use, and the heap usage.
 */
import Constants from 'expo-constants';
import { developerOption } from '../browser/developerOption';
import { sharedStorage } from '../browser/siteStorage';
import type { DeviceInfo } from './types';

interface ChromiumHints {
  userAgentData?: { platform: string; brands: { brand: string; version: string }[] };
  deviceMemory?: number;
}

/**
 * In CSS pixels, compared with the shorter side of the window: 1280 by 720 counts as a tablet, 844
 * by 390 does not.
 */
const TABLET_SHORT_SIDE = 600;
const ID_KEY = 'device-id';

const hints = navigator as Navigator & ChromiumHints;
/**
 * Chromium adds an invented brand such as "Not A;Brand" to the list, which must not be taken for
 * the browser's name.
 */
const browser = hints.userAgentData?.brands.find(({ brand }) => !/not.*brand/i.test(brand));

let uniqueId: string | undefined;

function makeUniqueId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  // The padding keeps the id at 32 digits: the byte 5 becomes "05".
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Without a storage the id lasts until the page is reloaded. */
function readUniqueId(): string {
  uniqueId ??= sharedStorage.get(ID_KEY) || makeUniqueId();
  // Also restores the id if the storage was emptied while the page was open.
  if (!sharedStorage.get(ID_KEY)) sharedStorage.set(ID_KEY, uniqueId);
  return uniqueId;
}

/** `/?foldable=TOP,RIGHT,BOTTOM,LEFT` gives the insets; `/?foldable=` turns it off. */
function readFoldable(): DeviceInfo['simulatedFoldable'] {
  const option = developerOption('foldable');
  if (!option) return undefined;
  // `24,x` gives a top inset of 24 and 0 for the rest: text that is no number becomes 0, and so do
  // missing parts.
  const [top = 0, right = 0, bottom = 0, left = 0] = option.split(',').map((inset) => Number(inset) || 0);
  return { insets: { top, right, bottom, left } };
}

const simulatedFoldable = readFoldable();

const brand = browser?.brand ?? 'Browser';
const model = hints.userAgentData?.platform ?? navigator.platform;

export const deviceInfo: DeviceInfo = {
  brand,
  model,
  name: `${brand} ${model}`.trim(),
  get uniqueId() {
    return readUniqueId();
  },
  systemName: 'Web',
  systemVersion: browser?.version ?? '',
  apiLevel: 0,
  appVersion: Constants.expoConfig?.version ?? '',
  buildNumber: '',
  // Fixed at start-up: resizing the window must not switch between pad and phone.
  isTablet: !simulatedFoldable && Math.min(window.innerWidth, window.innerHeight) >= TABLET_SHORT_SIDE,
  simulatedFoldable,
  totalMemory: (hints.deviceMemory ?? 0) * 2 ** 30,
  usedMemory: () =>
    (performance as Performance & { memory?: { usedJSHeapSize: number } }).memory?.usedJSHeapSize ?? 0,
};
