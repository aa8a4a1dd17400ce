/*
 * Finds one brand by sid or id, disabled ones included, and lists the enabled brands.
 */
import { injectable } from '@client/base/container/storeContainer';
import { Brand } from '../entities/Brand';
import { BaseDao, type Id } from './BaseDao';
import { whereContains, withoutDoubleQuotes } from './query';

@injectable()
export class BrandDao extends BaseDao {
  getBrand(sid: Id): Promise<Brand | undefined> {
    return this.findOne(Brand, 'sid', sid);
  }

  getBrandWithId(id: Id): Promise<Brand | undefined> {
    return this.findOne(Brand, 'id', id);
  }

  async getBrandItems(filterStr?: string): Promise<Brand[]> {
    const repo = await this.getRepo(Brand);
    const query = repo.createQueryBuilder('brand').where('brand.delflag = 0');
    const text = withoutDoubleQuotes(filterStr);
    // Without a filter, or when nothing is left of it, all enabled brands are returned. No order
    // is set.
    if (text) whereContains(query, ['name', 'namepy'], text);
    return query.getMany();
  }
}
