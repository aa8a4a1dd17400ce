/** A browser has no back key that would leave the client. */
export function useBackToLeave(): void {}
