import type { Database } from './Database';

// One connection per process, across sessions: two connections to one file would not see each other's locks.
let current: { name: string; database: Promise<Database> } | undefined;

/** Returns the open database of that name, closing any other one first. */
export function connect(name: string): Promise<Database> {
  if (current?.name === name) return current.database;
  return reconnect(name);
}

/** Closes the open database and reopens the file. */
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
