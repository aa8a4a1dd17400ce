/** Whatever was thrown as an error: some failures are plain records with a message. */
export function toError(thrown: unknown): Error {
  if (thrown instanceof Error) return thrown;
  const { message } = Object(thrown) as { message?: unknown };
  return new Error(String(message ?? thrown));
}
