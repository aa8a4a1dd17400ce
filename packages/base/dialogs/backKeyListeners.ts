const listeners: (() => boolean)[] = [];

/** Back key listeners for browsers. As on a device, the most recent one is called first. */
export const backKeyListeners = {
  add(listener: () => boolean): () => void {
    // Wrapped, so that the same listener can be added twice.
    const own = () => listener();
    listeners.push(own);
    return () => {
      const place = listeners.indexOf(own);
      if (place >= 0) listeners.splice(place, 1);
    };
  },

  /** Returns true if a listener handled the press. */
  press: (): boolean => [...listeners].reverse().some((listener) => listener()),
};
