import type { QueryRunner } from 'typeorm';

/** Makes the next synchronisation of these types load them whole. */
export async function forgetSync(runner: QueryRunner, ...types: string[]): Promise<void> {
  const marks = types.map(() => '?').join(', ');
  await runner.query(`DELETE FROM "db_sync_schema" WHERE "table" IN (${marks})`, types);
}

/** Answers false when the table has the column already. */
export async function addColumn(
  runner: QueryRunner,
  table: string,
  column: string,
  type: string,
): Promise<boolean> {
  if (await runner.hasColumn(table, column)) return false;
  await runner.query(`ALTER TABLE "${table}" ADD COLUMN "${column}" ${type}`);
  return true;
}
