/*
 * Checks which messages `sendAhead` sends before any response arrives, and which error reaches the
 * caller. The fake worker notes each message at once but settles its promise only in `respond`, so
 * a step that waited too early would hang the test.
 */
import type { SQLiteDatabase } from 'expo-sqlite';
import { sendAhead } from './sendAhead';

/** Answers when the test says so, in the order of the messages. */
function openWorker() {
  const sent: string[] = [];
  const responses: (() => void)[] = [];
  const send = (message: string, result: unknown) => {
    sent.push(message);
    return new Promise<never>((resolve, reject) => {
      responses.push(() => (result instanceof Error ? reject(result) : resolve(result as never)));
    });
  };
  // `splice(0)` empties the queue, so a later call answers only the messages sent since.
  const respond = () => {
    for (const answer of responses.splice(0)) answer();
  };
  return { sent, send, respond };
}

/**
 * `prepared` and `ran` are the outcomes of the first two messages; an `Error` makes that message
 * reject.
 */
function openStatement(prepared: unknown, ran: unknown) {
  const worker = openWorker();
  const nativeDatabase = { prepareAsync: () => worker.send('prepare', prepared) };
  const statement = {
    runAsync: () => worker.send('run', ran),
    getColumnNamesAsync: () => worker.send('getColumnNames', ['id']),
    // Fails whenever it is answered, so the first test includes a finalize whose error must not
    // reach the caller.
    finalizeAsync: () => worker.send('finalize', new Error('no statement')),
  };
  const database = { nativeDatabase } as unknown as SQLiteDatabase;
  sendAhead(database);
  return { ...worker, database: database.nativeDatabase, statement: statement as never };
}

type Statement = Parameters<SQLiteDatabase['nativeDatabase']['prepareAsync']>[0];

test('a query waits for the worker once before it reads the rows', async () => {
  const { database, statement, sent, respond } = openStatement(undefined, { changes: 0 });
  const query: Statement = await database.prepareAsync(statement, 'SELECT id FROM goods');
  const run = query.runAsync(database, {}, {}, true);
  expect(sent).toEqual(['prepare', 'run', 'getColumnNames']);
  respond();
  expect([await run, await query.getColumnNamesAsync()]).toEqual([{ changes: 0 }, ['id']]);
  // Returns before the worker has answered; the response follows only at the end of the test.
  await query.finalizeAsync(database);
  expect(sent).toEqual(['prepare', 'run', 'getColumnNames', 'finalize']);
  respond();
});

test('a query with a mistake fails with the error of its preparation', async () => {
  const { database, statement, respond } = openStatement(
    new Error('no such table'),
    new Error('no statement'),
  );
  const query: Statement = await database.prepareAsync(statement, 'SELECT id FROM godos');
  const run = query.runAsync(database, {}, {}, true);
  // Rejects the preparation before the run, in the order sent, and `Promise.all` passes on the
  // first rejection.
  respond();
  await expect(run).rejects.toThrow('no such table');
});
