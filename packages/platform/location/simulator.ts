import { LocationError, type LocationFailure } from './LocationError';
import type { DeviceLocation, DevicePosition } from './types';

class LocationSimulator implements DeviceLocation {
  isOpen = true;
  /** If set, there is no position for this reason, although the permission was granted. */
  failure?: LocationFailure;
  requests = 0;
  /** The wholesale market of Hangzhou. */
  position: DevicePosition = {
    coords: { latitude: 30.31, longitude: 120.19, accuracy: 10, altitude: null, heading: null, speed: null },
    timestamp: 1_700_000_000_000,
  };

  async isAllowed() {
    return this.isOpen;
  }

  async current() {
    this.requests += 1;
    if (!this.isOpen) throw new LocationError('denied', 'Location permission was not granted');
    if (this.failure) throw new LocationError(this.failure, 'No position');
    return this.position;
  }
}

export const deviceLocation = new LocationSimulator();
