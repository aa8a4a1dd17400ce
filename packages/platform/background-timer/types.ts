/** Runs `callback` once after `milliseconds`, on Android also while the app is in the background. Returns a cancel function. */
export type StartBackgroundTimer = (callback: () => void, milliseconds: number) => () => void;
