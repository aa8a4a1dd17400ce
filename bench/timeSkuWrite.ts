import { container } from '@client/base/container/storeContainer';
import { connect } from '@/core/database/connection';
import { DBConfigure } from '@/core/database/DBConfigure';
import { BarCode } from '@/core/database/entities/BarCode';
import { replaceStatements } from '@/core/database/replaceStatements';

/** Empties the SKU table and times writing its rows back from prepared statement texts, in one transaction. */
export async function timeSkuWrite(): Promise<number> {
  const { dbName, insertChunk } = container.resolve(DBConfigure);
  const database = await connect(dbName);
  const rows = await database
    .getRepository(BarCode)
    .query(`SELECT * FROM "${BarCode.tableName}" ORDER BY rowid`);
  const statements = [...replaceStatements('dres_style_detail', BarCode, rows, insertChunk)];
  await database.write((manager) => manager.query(`DELETE FROM "${BarCode.tableName}"`));

  const start = performance.now();
  await database.write(async (manager) => {
    for (const statement of statements) await manager.query(statement);
  });
  return performance.now() - start;
}
