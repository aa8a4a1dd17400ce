import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { AdvancedConsoleLogger, type QueryRunner } from 'typeorm';

const keep = (type: 'error' | 'schema' | 'migration', message: string) =>
  loganLogger.log(LogTypeEnum.DataBaseLog, JSON.stringify({ type, message }));

/** The mapper's console logger, which also keeps failures and changes of the tables in the log files. */
export class DBLogger extends AdvancedConsoleLogger {
  logQueryError(
    error: string | Error,
    query: string,
    parameters?: unknown[],
    queryRunner?: QueryRunner,
  ): void {
    const message = error instanceof Error ? error.message : error;
    super.logQueryError(message, query, parameters, queryRunner);
    // Without the statement: it holds customers' data.
    keep('error', message);
  }

  logSchemaBuild(message: string, queryRunner?: QueryRunner): void {
    super.logSchemaBuild(message, queryRunner);
    keep('schema', message);
  }

  logMigration(message: string, queryRunner?: QueryRunner): void {
    super.logMigration(message, queryRunner);
    keep('migration', message);
  }
}
