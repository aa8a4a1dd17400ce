/*
 * Lists categories from a shared query that joins each one to its parent and puts a higher
 * showorder first. Descendants are picked in memory from the enabled categories, by parentid and
 * by the attached parent.
 */
import { injectable } from '@client/base/container/storeContainer';
import { GoodsClass } from '../entities/GoodsClass';
import { BaseDao, type Id } from './BaseDao';
import { page, whereContains } from './query';

/** Goods categories, each with its parent category attached. */
@injectable()
export class GoodsClassDao extends BaseDao {
  async getGoodsClassItems(text?: string, limit?: number, offset?: number): Promise<GoodsClass[]> {
    const query = (await this.classes()).where('class.delflag = 0');
    if (text) whereContains(query, ['name', 'namepy'], text);
    return page(query, limit, offset).getMany();
  }

  async getAllGoodsClassItems(isAll = false): Promise<GoodsClass[]> {
    const query = await this.classes();
    return (isAll ? query : query.where('class.delflag = 0')).getMany();
  }

  /** Children and grandchildren. */
  async getChildGoodsClass(classId: Id): Promise<GoodsClass[]> {
    const id = String(classId);
    const classes = await this.getGoodsClassItems();
    // With 1 above 4 above 9, class 1 yields 4 by its own parentid and 9 by its parent's. Class 1
    // itself and deeper levels are left out.
    return classes.filter(({ parentid, parent }) => parentid === id || parent?.parentid === id);
  }

  async getChildClassIDs(classId: Id): Promise<string[]> {
    return (await this.getChildGoodsClass(classId)).map(({ id }) => id);
  }

  /**
   * Sets no condition, because callers add theirs with where, which would replace it. The join
   * attaches a disabled parent too.
   */
  private async classes() {
    const repo = await this.getRepo(GoodsClass);
    return repo
      .createQueryBuilder('class')
      .leftJoinAndMapOne('class.parent', GoodsClass, 'parent', 'parent.id = class.parentid')
      .orderBy('class.showorder', 'DESC')
      .addOrderBy('class.id', 'DESC');
  }
}
