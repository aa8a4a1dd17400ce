// The Android bundle already holds all texts.
export {};
