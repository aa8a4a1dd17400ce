/** What a handler throws to refuse a call: the client shows the message to its user. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = -1,
    readonly fields: Record<string, unknown> = {},
  ) {
    super(message);
  }
}
