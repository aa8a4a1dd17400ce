import { layers } from '@client/base/dialogs/layers';
import { DOUBLE_TAP_MS } from '@client/base/util/PressGuard';

/** How far apart the two taps of a double tap may be. */
const SLOP = 24;

export interface Tap {
  x: number;
  y: number;
  /** The time of the input event, which stays accurate while the JavaScript thread is busy. */
  time: number;
}

let pageChanges = 0;
let previous: (Tap & { screen: string }) | undefined;

/** Changes whenever a page, a panel or a dialog opens or closes. */
function currentScreen(): string {
  const modal = layers.staying.filter(({ kind }) => kind !== 'notice');
  return [pageChanges, ...modal.map(({ id }) => id)].join();
}

export function notePageChange(): void {
  pageChanges += 1;
}

/**
 * Records a tap. Returns true for the further taps of a double or triple tap whose first tap has changed the screen:
 * they would open the page again, or press a button that the user has not seen yet. Others, as on a stepper, all count.
 */
export function isStrayTap(tap: Tap): boolean {
  const first = previous;
  const screen = currentScreen();
  const isStray =
    first !== undefined &&
    first.screen !== screen &&
    Math.abs(tap.time - first.time) <= DOUBLE_TAP_MS &&
    Math.hypot(tap.x - first.x, tap.y - first.y) <= SLOP;
  previous = { ...tap, screen: isStray ? first.screen : screen };
  return isStray;
}
