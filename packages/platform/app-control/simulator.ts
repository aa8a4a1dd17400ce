/*
 * Records calls in fields instead of acting on them; the one exported instance keeps its state
 * between uses.
 */
import type { AppControl } from './types';

class AppControlSimulator implements AppControl {
  restarts = 0;
  hasExited = false;

  async restart() {
    this.restarts += 1;
  }

  updatedFrom?: string;

  async update(storeUrl: string) {
    this.updatedFrom = storeUrl;
  }

  exit() {
    this.hasExited = true;
  }
}

export const appControl = new AppControlSimulator();
