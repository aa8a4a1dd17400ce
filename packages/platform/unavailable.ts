/** Thrown by a facility that this device doesn't have; its caller says so to the user. */
export class UnavailableError extends Error {
  override readonly name = 'UnavailableError';

  constructor(readonly facility: string) {
    super(`${facility} is not available on this device`);
  }
}
