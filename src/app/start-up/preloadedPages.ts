// The Android bundle already holds every page.
export {};
