/** An installed app comes from nowhere: its build names the servers. */
export const pageOrigin = (): string | undefined => undefined;
