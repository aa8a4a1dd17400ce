/** A no-op: native touch handling already distinguishes a drag from a press. */
export function ignoreClickOfDrag(): void {}
