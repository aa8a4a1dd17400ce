// Android's controls handle the keyboard themselves.
export {};
