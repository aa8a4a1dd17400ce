import type { QueryRunner } from 'typeorm';

/** Makes the next sync of these types a full load. */
export async function forgetSync(runner: QueryRunner, ...types: string[]): Promise<void> {
  const marks = types.map(() => '?').join(', ');
  await runner.query(`DELETE FROM "db_sync_schema" WHERE "table" IN (${marks})`, types);
}

/** Returns false if the column already exists. */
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
