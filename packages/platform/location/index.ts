import * as Location from 'expo-location';
import type { DeviceLocation } from './types';

const TIMEOUT = 20_000;

function within<Result>(milliseconds: number, work: Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout>;
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('Location request timed out')), milliseconds);
  });
  return Promise.race([work, tooLate]).finally(() => clearTimeout(timer));
}

export const deviceLocation: DeviceLocation = {
  isAllowed: async () => (await Location.getForegroundPermissionsAsync()).granted,

  async current({ highAccuracy, timeout = TIMEOUT, maximumAge = 0 } = {}) {
    const { granted } = await Location.requestForegroundPermissionsAsync();
    if (!granted) throw new Error('Location permission was not granted');
    const known = maximumAge ? await Location.getLastKnownPositionAsync({ maxAge: maximumAge }) : null;
    const accuracy = highAccuracy ? Location.Accuracy.High : Location.Accuracy.Balanced;
    return known ?? within(timeout, Location.getCurrentPositionAsync({ accuracy }));
  },
};
