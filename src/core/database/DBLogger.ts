import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { AdvancedConsoleLogger, type QueryRunner } from 'typeorm';

const keep = (type: 'error' | 'schema' | 'migration', message: string) =>
  loganLogger.log(LogTypeEnum.DataBaseLog, JSON.stringify({ type, message }));

/** TypeORM's console logger, which also writes errors and schema changes to the log files. */
export class DBLogger extends AdvancedConsoleLogger {
  /** Closing the file interrupts running reads. Their callers get the error, but it is not a fault to log. */
  isClosing = false;

  logQueryError(
    error: string | Error,
    query: string,
    parameters?: unknown[],
    queryRunner?: QueryRunner,
  ): void {
    if (this.isClosing) return;
    const message = error instanceof Error ? error.message : error;
    super.logQueryError(message, query, parameters, queryRunner);
    // Omit the statement, which contains customer data.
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
