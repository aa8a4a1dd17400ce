/** A no-op: a browser page cannot exit. */
export function useBackToLeave(): void {}
