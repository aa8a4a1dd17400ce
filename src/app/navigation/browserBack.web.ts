import { backKeyListeners } from '@client/base/dialogs/backKeyListeners';
import { layers } from '@client/base/dialogs/layers';
import { type BackTarget, stepsBack } from './backTarget';

/** Pages and dialogs often change together. */
const SETTLE_MS = 150;

let navigation: BackTarget | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
/** Number of the browser's entry that was seen last, and of the one that it was sent to. */
let seen = 0;
let sentTo: number | undefined;

/** The browser's entries are numbered, and hold nothing else. */
const entry = (): number => history.state?.steps ?? 0;

function openSteps(): number {
  const dialogs = layers.staying.filter(({ kind }) => kind !== 'notice');
  return stepsBack(navigation?.getRootState()) + dialogs.length;
}

/** The browser moves when it likes, and reports it. */
function send(steps: number): void {
  if (!steps) return;
  sentTo = entry() + steps;
  history.go(steps);
}

/** Gives the browser one entry for each step that leads back inside the client. */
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
    // Refused, or a question was asked: a browser passes over entries that are made without a touch of the page.
    if (openSteps() > seen) send(1);
  }
  follow();
}

/**
 * The browser's way back does what the back key does on a device: it closes a dialog or goes to the page before,
 * and leaves the client only from the first page.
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
