const listeners: (() => boolean)[] = [];

/** Browsers have no back key: what stands for it asks the listeners here, the latest first, as a device does. */
export const backKeyListeners = {
  add(listener: () => boolean): () => void {
    // A listener that was added twice is two.
    const own = () => listener();
    listeners.push(own);
    return () => {
      const place = listeners.indexOf(own);
      if (place >= 0) listeners.splice(place, 1);
    };
  },

  /** True when one of them took the press. */
  press: (): boolean => [...listeners].reverse().some((listener) => listener()),
};
