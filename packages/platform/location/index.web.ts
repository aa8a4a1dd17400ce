/*
 * Wraps the browser's geolocation callbacks in a promise, copies each position into a plain object
 * and turns error codes into a `LocationError`. Prompting, the time limit and the cache are left
 * to the browser.
 */
import { LocationError, type LocationFailure } from './LocationError';
import type { DeviceLocation, DevicePosition } from './types';

/** The failures by the code of the browser's error. */
const FAILURES: Record<number, LocationFailure> = { 1: 'denied', 2: 'unavailable', 3: 'timeout' };

// The browser's object exposes its values through prototype getters, which JSON ignores.
const plain = ({ coords, timestamp }: GeolocationPosition): DevicePosition => {
  const { latitude, longitude, accuracy, altitude, heading, speed } = coords;
  return { coords: { latitude, longitude, accuracy, altitude, heading, speed }, timestamp };
};

export const deviceLocation: DeviceLocation = {
  async isAllowed() {
    // Without the Permissions API, or if it rejects the query, the state is undefined and counts
    // as not allowed. So does "prompt", where the user has not decided yet.
    const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined);
    return permission?.state === 'granted';
  },

  current: ({ highAccuracy, timeout = 20_000, maximumAge = 0 } = {}) =>
    new Promise((resolve, reject) => {
      navigator.geolocation.getCurrentPosition(
        (position) => resolve(plain(position)),
        ({ code, message }) => reject(new LocationError(FAILURES[code] ?? 'unavailable', message)),
        { enableHighAccuracy: highAccuracy, timeout, maximumAge },
      );
    }),
};
