/*
 * Gives DAOs a repository for an entity and lookups by one column. findOne goes through findIn,
 * and findIn through getRepo, which connects to the configured file on each call. Fetch the
 * repository anew for each query instead of keeping it, because switching files closes the old
 * database.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import type { Repository } from 'typeorm';
import { connect } from '../connection';
import { DBConfigure } from '../DBConfigure';
import { DBSvc } from '../DBSvc';
import type { EntityClass } from '../entities/table';

export type Id = string | number;

/** Base class of the DAOs that read the local database. */
@injectable()
export class BaseDao {
  constructor(
    protected readonly config: DBConfigure,
    protected readonly dBSvc: DBSvc,
  ) {}

  /** The TypeORM repository. Retries once if the file cannot be opened. */
  async getRepo<Entity extends object>(entity: EntityClass<Entity>): Promise<Repository<Entity>> {
    const find = async () => (await connect(this.config.dbName)).getRepository(entity);
    try {
      // The await is needed: without it a rejected promise would bypass the catch.
      return await find();
    } catch (error) {
      const reason = error instanceof Error ? `;msg:${error.message}` : '';
      loganLogger.log(
        LogTypeEnum.DataBaseLog,
        punctuate`${i18n.t('openLocalDataFailed')}，name:${entity.tableName}${reason}`,
      );
      // If this or the second attempt fails, the caller gets that error.
      await this.dBSvc.configureDB();
      return find();
    }
  }

  /** Rows whose column holds one of the values. */
  protected async findIn<Entity extends object>(
    entity: EntityClass<Entity>,
    column: keyof Entity & string,
    values: readonly Id[],
  ): Promise<Entity[]> {
    if (!values.length) return [];
    const repo = await this.getRepo(entity);
    // The column name becomes part of the SQL, while the values are bound as strings: 7 is looked
    // up as '7'. The rows come in no set order.
    return repo
      .createQueryBuilder('row')
      .where(`row.${column} IN (:...values)`, { values: values.map(String) })
      .getMany();
  }

  protected async findOne<Entity extends object>(
    entity: EntityClass<Entity>,
    column: keyof Entity & string,
    value: Id,
  ): Promise<Entity | undefined> {
    return (await this.findIn(entity, column, [value]))[0];
  }
}
