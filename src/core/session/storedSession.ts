import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import type { StoredSession } from './User';

const key = 'lastUserMessage';

let last: Promise<unknown> = Promise.resolve();

/** Runs steps one at a time; concurrent ones would overwrite each other's changes. */
function inOrder<Result>(step: () => Promise<Result>): Promise<Result> {
  const result = last.then(step, step);
  last = result.catch(() => {});
  return result;
}

async function read(): Promise<StoredSession> {
  const stored = await loadStored(key, recordOf<StoredSession>());
  if (!stored) throw new Error('No session is stored');
  return stored;
}

async function write(session: StoredSession, sessionid: string | undefined) {
  await localStorage.save({ key, data: { ...session, sessionid, sessionId: sessionid } });
}

/** The session that the next launch restores. */
export const storedSession = {
  /** Rejects if none is stored. */
  load: () => inOrder(read),

  /** A record without a session id keeps the stored one. */
  save: (session: StoredSession) =>
    inOrder(async () => {
      const before = session.sessionid ? undefined : await read().catch(() => undefined);
      await write(session, session.sessionid ?? before?.sessionid);
    }),

  saveSessionId: (sessionId: string) =>
    inOrder(async () => {
      const before = await read().catch(() => {
        kwlog('loadLastUserMessage error');
        return {};
      });
      await write(before, sessionId);
    }),

  clear: () => inOrder(() => localStorage.remove({ key })),
};
