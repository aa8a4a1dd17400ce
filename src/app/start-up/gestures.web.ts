// Loaded with the first page that has gestures.
export {};
