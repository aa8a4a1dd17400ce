import { backKeyListeners } from '@client/base/dialogs/backKeyListeners';
import { layers } from '@client/base/dialogs/layers';
import { type BackTarget, stepsBack } from './backTarget';

/** Pages and dialogs often change together. */
const SETTLE_MS = 150;

let navigation: BackTarget | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
/** The index of the last seen history entry, and of the entry being navigated to. */
let seen = 0;
let sentTo: number | undefined;

/** History entries hold only their index. */
const entry = (): number => history.state?.steps ?? 0;

function openSteps(): number {
  const dialogs = layers.staying.filter(({ kind }) => kind !== 'notice');
  return stepsBack(navigation?.getRootState()) + dialogs.length;
}

/** History navigation is asynchronous; the browser reports when it has happened. */
function send(steps: number): void {
  if (!steps) return;
  sentTo = entry() + steps;
  history.go(steps);
}

/** Keeps one history entry per back step inside the client. */
function balance(): void {
  const wanted = openSteps();
  for (let steps = entry() + 1; steps <= wanted; steps += 1) history.pushState({ steps }, '');
  seen = entry();
  send(wanted - seen);
}

function follow(): void {
  clearTimeout(timer);
  timer = setTimeout(balance, SETTLE_MS);
}

function onPopState(): void {
  const isPressed = entry() < seen && entry() !== sentTo;
  seen = entry();
  sentTo = undefined;
  if (isPressed) {
    if (!backKeyListeners.press() && navigation?.canGoBack()) navigation.goBack();
    // The back step was refused or opened a dialog. Go forward, because browsers skip entries pushed without a user
    // gesture.
    if (openSteps() > seen) send(1);
  }
  follow();
}

/**
 * Makes the browser's back button behave like a device's back key: it closes a dialog or returns to the
 * previous page, and leaves the client only from the first page.
 */
export const browserBack = {
  start(target: BackTarget): void {
    navigation = target;
    layers.subscribe(follow);
    addEventListener('popstate', onPopState);
    follow();
  },
  follow,
};
