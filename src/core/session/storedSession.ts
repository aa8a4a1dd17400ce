import { localStorage } from '@client/base/storage/localStorage';
import type { StoredSession } from './User';

const key = 'lastUserMessage';

let last: Promise<unknown> = Promise.resolve();

/** Runs steps one at a time; concurrent ones would overwrite each other's changes. */
function inOrder<Result>(step: () => Promise<Result>): Promise<Result> {
  const result = last.then(step, step);
  last = result.catch(() => {});
  return result;
}

const read = () => localStorage.load<StoredSession>({ key });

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
