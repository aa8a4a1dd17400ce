/*
 * Gets the position through `expo-location` and reports a refusal, a failed request or a long wait
 * as a `LocationError`. Permission comes first, then a cached position if the caller accepts one,
 * then a new request with a time limit.
 */
import * as Location from 'expo-location';
import { LocationError } from './LocationError';
import type { DeviceLocation } from './types';

const TIMEOUT = 20_000;

function within<Result>(milliseconds: number, work: Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout>;
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(
      () => reject(new LocationError('timeout', 'Location request timed out')),
      milliseconds,
    );
  });
  // Losing the race does not cancel `work`. Clearing the timer keeps it from running on after an
  // early result.
  return Promise.race([work, tooLate]).finally(() => clearTimeout(timer));
}

export const deviceLocation: DeviceLocation = {
  isAllowed: async () => (await Location.getForegroundPermissionsAsync()).granted,

  async current({ highAccuracy, timeout = TIMEOUT, maximumAge = 0 } = {}) {
    const { granted } = await Location.requestForegroundPermissionsAsync();
    if (!granted) throw new LocationError('denied', 'Location permission was not granted');
    const known = maximumAge ? await Location.getLastKnownPositionAsync({ maxAge: maximumAge }) : null;
    const accuracy = highAccuracy ? Location.Accuracy.High : Location.Accuracy.Balanced;
    if (known) return known;
    const position = Location.getCurrentPositionAsync({ accuracy }).catch((error: Error) => {
      throw new LocationError('unavailable', error.message);
    });
    // Only the new request is timed, not the time the user takes to answer the permission prompt.
    return within(timeout, position);
  },
};
