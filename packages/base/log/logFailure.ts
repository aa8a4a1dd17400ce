/** Handles the failure of a promise that the user need not hear of: writes it to the log, after `name`. */
export const logFailure =
  (name: string) =>
  (error: unknown): void =>
    kwlog(`${name}: ${error}`);
