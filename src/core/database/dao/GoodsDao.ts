import { singleton } from '@client/base/container/storeContainer';
import { Spu } from '../entities/Spu';
import { BaseDao, type Id } from './BaseDao';
import { isColumn, page, whereContains } from './query';

export interface GoodsFilter {
  filterStr?: string;
  /** The user's style range from the basic parameters: a condition on the columns of the style table. */
  styleRange?: string;
  /** A price type whose price the search text also matches. */
  pricetype?: Id;
}

@singleton()
export class GoodsDao extends BaseDao {
  getGoodsWithID(id: Id): Promise<Spu | undefined> {
    return this.findOne(Spu, 'id', id);
  }

  getGoodsWithIDs(ids: readonly Id[]): Promise<Spu[]> {
    return this.findIn(Spu, 'id', ids);
  }

  /** Enabled styles come before disabled ones. */
  async getGoodsWithCode(code: string): Promise<Spu[]> {
    const styles = await this.findIn(Spu, 'code', [code]);
    return styles.sort((a, b) => Number(a.delflag) - Number(b.delflag));
  }

  /** Enabled styles, newest first. */
  async getGoodsItems(filter?: GoodsFilter, limit?: number, offset?: number): Promise<Spu[]> {
    const { filterStr, styleRange, pricetype } = filter ?? {};
    const repo = await this.getRepo(Spu);
    const query = repo.createQueryBuilder('spu').where('spu.delflag = 0');
    if (filterStr) {
      const price = `stdprice${pricetype}`;
      const columns = ['code', 'codepy', 'name'];
      whereContains(query, isColumn(Spu, price) ? [...columns, price] : columns, filterStr);
    }
    if (styleRange) query.andWhere(`(${styleRange})`);
    query.orderBy('spu.optime', 'DESC').addOrderBy('spu.id', 'DESC');
    return page(query, limit, offset).getMany();
  }
}
