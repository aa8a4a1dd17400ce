import { container } from '@client/base/container/storeContainer';
import { connect } from '@/core/database/connection';
import { DBConfigure } from '@/core/database/DBConfigure';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { BarCode } from '@/core/database/entities/BarCode';
import { replaceStatements } from '@/core/database/replaceStatements';

/** Fixed, so that the reference stays the same when the client's own statements change. */
const ROWS_PER_STATEMENT = 100;

async function emptyTable() {
  const database = await connect(container.resolve(DBConfigure).dbName);
  await database.write((manager) => manager.query(`DELETE FROM "${BarCode.tableName}"`));
}

/** Empties the SKU table and times writing its rows back from prepared statement texts, in one transaction. */
export async function timeSkuWrite(): Promise<number> {
  const { dbName } = container.resolve(DBConfigure);
  const database = await connect(dbName);
  const rows = await database
    .getRepository(BarCode)
    .query(`SELECT * FROM "${BarCode.tableName}" ORDER BY rowid`);
  const statements = [...replaceStatements('dres_style_detail', BarCode, rows, ROWS_PER_STATEMENT)];
  await emptyTable();

  const start = performance.now();
  await database.write(async (manager) => {
    for (const statement of statements) await manager.query(statement);
  });
  return performance.now() - start;
}

/** Empties the SKU table and times synchronising it, while no other table is being written. */
export async function timeSkuSync(): Promise<number> {
  const syncSvc = container.resolve(DBSyncSvc);
  await emptyTable();
  const start = performance.now();
  await syncSvc.syncDataWithType('dres_style_detail', true);
  return performance.now() - start;
}
