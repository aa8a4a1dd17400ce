/** An installed app has no page origin; its build configures the servers. */
export const pageOrigin = (): string | undefined => undefined;
