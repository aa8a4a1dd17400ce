import { i18n } from '@client/base/i18n/i18n';
import { databaseFiles } from '@client/platform/database';
import { DataSource, EntitySchema, type EntitySchemaColumnOptions } from 'typeorm';
import { Database } from './Database';
import { DBLogger } from './DBLogger';
import { entities } from './entities/entities';
import type { Column, EntityClass } from './entities/table';
import { migrations } from './migrations/migrations';

/** Stored for a value that the server omitted. */
const ABSENT = 'undefined';

function columnOptions({
  type,
  primary,
  nullable,
  absent,
  ...column
}: Column<unknown>): EntitySchemaColumnOptions {
  return {
    type,
    primary,
    nullable,
    default: column.default,
    transformer: {
      // Null and the text 'undefined' both read as the column's `absent`, which is undefined if
      // the column names none. Other values pass unchanged, '0' and the empty string included.
      from: (stored: unknown) => (stored === ABSENT || stored === null ? absent : stored),
      to: (value: unknown) => value,
    },
  };
}

function schemaOf(entity: EntityClass): EntitySchema {
  const columns = Object.entries(entity.columns).map(([name, column]) => [name, columnOptions(column)]);
  return new EntitySchema({
    name: entity.tableName,
    tableName: entity.tableName,
    target: entity,
    columns: Object.fromEntries(columns),
  });
}

async function openFile(name: string): Promise<Database> {
  const logger = new DBLogger(['error']);
  const source = new DataSource({
    ...(await databaseFiles.driverFor(name)),
    entities: entities.map(schemaOf),
    migrations,
    migrationsTransactionMode: 'all',
    logger,
  });
  await source.initialize();
  try {
    for (const pragma of databaseFiles.pragmas) await source.query(pragma);
    await source.runMigrations();
  } catch (error) {
    // Closes the connection before the error reaches openDatabase, which goes on to remove the
    // file.
    await source.destroy();
    throw error;
  }
  return new Database(name, source, logger);
}

/** Opens the file and runs its migrations. Imported on the first query, because TypeORM is large. */
export async function openDatabase(name: string): Promise<Database> {
  try {
    return await openFile(name);
  } catch (error) {
    kwlog(`The local database ${name} is made anew: ${error}`);
    return makeAnew(name);
  }
}

/** The file is only a copy of the server's data, so a corrupt one can be recreated. */
async function makeAnew(name: string): Promise<Database> {
  try {
    await databaseFiles.remove(name);
    return await openFile(name);
  } catch (error) {
    kwlog(`The local database ${name} can't be opened: ${error}`);
    throw new Error(i18n.t('openLocalDataFailed'));
  }
}
