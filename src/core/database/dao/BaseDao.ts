import { injectable } from '@client/base/container/storeContainer';
import type { Repository } from 'typeorm';
import { connect } from '../connection';
import { DBConfigure } from '../DBConfigure';
import { DBSvc } from '../DBSvc';
import type { EntityClass } from '../entities/table';

export type Id = string | number;

/** Base of the classes that read the local database. */
@injectable()
export class BaseDao {
  constructor(
    protected readonly config: DBConfigure,
    protected readonly dBSvc: DBSvc,
  ) {}

  async getRepo<Entity extends object>(entity: EntityClass<Entity>): Promise<Repository<Entity>> {
    const database = await connect(this.config.dbName);
    return database.getRepository(entity);
  }

  /** Rows whose column holds one of the values. */
  protected async findIn<Entity extends object>(
    entity: EntityClass<Entity>,
    column: keyof Entity & string,
    values: readonly Id[],
  ): Promise<Entity[]> {
    if (!values.length) return [];
    const repo = await this.getRepo(entity);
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
