import { openChannel } from '../browser/openChannel';

/** An open tab answers within a few milliseconds, unless it is busy. */
const LONGEST_ANSWER_MS = 500;

/** A question whether a key is in use, or the answer to it that it is. */
interface KeyMessage {
  key: string;
  askedBy: string;
  isInUse?: true;
}

const channel = openChannel<KeyMessage>('client-tab-keys');
const tabId = `${Date.now()}-${Math.random().toString(36).slice(2)}`;
const takenKeys = new Set<string>();
/** Ends the question about each key. */
const questions = new Map<string, (isFree: boolean) => void>();

const isMine = (key: string) => key.endsWith(`@${tabId}`) || takenKeys.has(key);

channel.subscribe((message) => {
  const { key, askedBy, isInUse } = message;
  if (isInUse) {
    if (askedBy === tabId) questions.get(key)?.(false);
    return;
  }
  // Of two tabs that ask at the same time, the older one gets the key.
  if (isMine(key) || (questions.has(key) && tabId < askedBy)) channel.send({ ...message, isInUse: true });
});

export const ownKey = (key: string) => `${key}@${tabId}`;

export async function takeOver(key: string): Promise<boolean> {
  if (isMine(key)) return true;
  const isFree = await new Promise<boolean>((resolve) => {
    questions.set(key, resolve);
    channel.send({ key, askedBy: tabId });
    setTimeout(resolve, LONGEST_ANSWER_MS, true);
  });
  questions.delete(key);
  if (isFree) takenKeys.add(key);
  return isFree;
}
