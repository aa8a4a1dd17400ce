import type { Database } from './Database';

// One for the process, whatever the session: two connections to one file would not see each other's locks.
let current: { name: string; database: Promise<Database> } | undefined;

/** The open database of that name. One that was open under another name is closed first. */
export function connect(name: string): Promise<Database> {
  if (current?.name === name) return current.database;
  return reconnect(name);
}

/** Closes what is open and opens the file anew. */
export function reconnect(name: string): Promise<Database> {
  if (!name) return Promise.reject(new Error('There is no local database while nobody is logged in'));
  const left = current?.database;
  const database = open(name, left);
  const opened = { name, database };
  current = opened;
  database.catch(() => {
    // The next caller tries again.
    if (current === opened) current = undefined;
  });
  return database;
}

async function open(name: string, left?: Promise<Database>): Promise<Database> {
  const before = await left?.catch(() => undefined);
  await before?.close();
  const { openDatabase } = await import('./openDatabase');
  return openDatabase(name);
}
