/** Why there is no position: the user refused the permission, there is no signal, or it took too long. */
export type LocationFailure = 'denied' | 'unavailable' | 'timeout';

export class LocationError extends Error {
  override readonly name = 'LocationError';

  constructor(
    readonly reason: LocationFailure,
    message: string,
  ) {
    super(message);
  }
}
