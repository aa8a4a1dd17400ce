import type { DeviceLocation, DevicePosition } from './types';

class LocationSimulator implements DeviceLocation {
  isOpen = true;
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
    if (!this.isOpen) throw new Error('Location permission was not granted');
    return this.position;
  }
}

export const deviceLocation = new LocationSimulator();
