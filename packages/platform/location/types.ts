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
  /** A position known already will do when it is no older than so many milliseconds. */
  maximumAge?: number;
}

export interface DeviceLocation {
  /** Whether the user has let the client know where he is. Doesn't ask him. */
  isAllowed(): Promise<boolean>;
  /** Asks for the permission when needed. Fails with a message that tells why there is no position. */
  current(request?: PositionRequest): Promise<DevicePosition>;
}
