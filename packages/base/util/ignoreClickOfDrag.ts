/** Touch screens tell a drag from a press by themselves. */
export function ignoreClickOfDrag(): void {}
