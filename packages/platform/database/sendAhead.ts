import type { SQLiteDatabase } from 'expo-sqlite';

/**
 * Sends SQLite's worker the steps of a query without waiting for each response. The worker handles messages in order,
 * and each response that a query waits for is delayed while the page renders.
 */
export function sendAhead({ nativeDatabase }: Pick<SQLiteDatabase, 'nativeDatabase'>): void {
  const prepare = nativeDatabase.prepareAsync.bind(nativeDatabase);
  nativeDatabase.prepareAsync = async (statement, source) => {
    const prepared = prepare(statement, source);
    const run = statement.runAsync.bind(statement);
    const getColumnNames = statement.getColumnNamesAsync.bind(statement);
    const finalize = statement.finalizeAsync.bind(statement);
    const ignoreError = () => {};

    statement.runAsync = async (...params) => {
      const ran = run(...params);
      const names = getColumnNames();
      names.catch(ignoreError);
      statement.getColumnNamesAsync = () => names;
      // If the statement could not be prepared, its error is the first.
      const [, result] = await Promise.all([prepared, ran]);
      return result;
    };
    // This repeats the error of the run.
    statement.finalizeAsync = async (database) => {
      finalize(database).catch(ignoreError);
    };
    return statement;
  };
}
