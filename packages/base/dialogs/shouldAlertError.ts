/** Whether a failure has a message for the user and has not been marked as silent. */
export const shouldAlertError = (error?: { message?: string; silent?: unknown } | null): boolean =>
  Boolean(error?.message && !error.silent);
