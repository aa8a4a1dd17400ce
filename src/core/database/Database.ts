import type { DataSource, EntityManager, Repository } from 'typeorm';
import type { DBLogger } from './DBLogger';
import type { EntityClass } from './entities/table';

/** One open file of the local database. */
export class Database {
  private lastWrite: Promise<unknown> = Promise.resolve();
  private isClosed = false;

  constructor(
    readonly name: string,
    private readonly source: DataSource,
    private readonly logger: DBLogger,
  ) {}

  getRepository<Entity extends object>(entity: EntityClass<Entity>): Repository<Entity> {
    this.failIfClosed();
    return this.source.getRepository(entity);
  }

  /**
   * Runs `work` in its own transaction. All writes must go through here: there is one connection, so a
   * statement that ran inside another transaction would be rolled back with it.
   */
  write<Result>(work: (manager: EntityManager) => Promise<Result>): Promise<Result> {
    const run = this.lastWrite.then(() => {
      this.failIfClosed();
      return this.source.transaction(work);
    });
    this.lastWrite = run.catch(() => {});
    return run;
  }

  /** Waits for the running write. Queued writes fail. */
  async close(): Promise<void> {
    if (this.isClosed) return;
    this.isClosed = true;
    await this.lastWrite;
    this.logger.isClosing = true;
    await this.source.destroy();
  }

  private failIfClosed(): void {
    if (this.isClosed) throw new Error(`The local database ${this.name} is closed`);
  }
}
