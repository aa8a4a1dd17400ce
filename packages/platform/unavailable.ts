/** Thrown by a facility that this device lacks. The caller should tell the user. */
export class UnavailableError extends Error {
  override readonly name = 'UnavailableError';

  constructor(readonly facility: string) {
    super(`${facility} is not available on this device`);
  }
}
