import { isServingMachine } from '../browser/servingMachine';

const KEY = 'devices';

function readSwitch(): boolean {
  if (!isServingMachine()) return false;
  const named = new URLSearchParams(globalThis.location.search).get(KEY);
  // The client removes the query from its address, so the tab remembers the choice across reloads.
  if (named !== null) sessionStorage.setItem(KEY, named);
  return sessionStorage.getItem(KEY) === 'sample';
}

/** Turned on by `/?devices=sample` and off by `/?devices=none`. The module must load at start-up. */
export const usesSampleDevices: boolean = readSwitch();
