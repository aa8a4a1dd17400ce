import UIManager from 'react-native-web/dist/exports/UIManager';

/*
 * Replaces the hook that gives each element the measuring methods of a native view. The original creates them for every
 * view and text.
 */
Object.defineProperties(HTMLElement.prototype, {
  measure: {
    value(callback) {
      UIManager.measure(this, callback);
    },
  },
  measureInWindow: {
    value(callback) {
      UIManager.measureInWindow(this, callback);
    },
  },
  measureLayout: {
    value(relativeTo, onSuccess, onFailure) {
      UIManager.measureLayout(this, relativeTo, onFailure, onSuccess);
    },
  },
});

export default function usePlatformMethods() {}
