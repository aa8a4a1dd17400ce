export interface DevicePosition {
  coords: {
    latitude: number;
    longitude: number;
    /** In metres, like the altitude. */
    accuracy: number | null;
    altitude: number | null;
    heading: number | null;
    speed: number | null;
  };
  /** In milliseconds. */
  timestamp: number;
}

export interface PositionRequest {
  highAccuracy?: boolean;
  /** Milliseconds to wait. */
  timeout?: number;
  /** Maximum age of a cached position, in milliseconds. */
  maximumAge?: number;
}

export interface DeviceLocation {
  /** Whether location permission has been granted. Does not prompt. */
  isAllowed(): Promise<boolean>;
  /** Requests permission if needed. Rejects with a `LocationError`. */
  current(request?: PositionRequest): Promise<DevicePosition>;
}
