/** Converts any thrown value to an `Error`. Some failures are plain objects with a message. */
export function toError(thrown: unknown): Error {
  if (thrown instanceof Error) return thrown;
  const { message } = Object(thrown) as { message?: unknown };
  return new Error(String(message ?? thrown));
}
