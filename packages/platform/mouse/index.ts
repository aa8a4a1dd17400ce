/** Whether a mouse may be in use. Buttons then replace gestures, and a focused field opens no on-screen keyboard. */
export const hasMouse = false;
