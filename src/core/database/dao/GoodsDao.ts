import { singleton } from '@client/base/container/storeContainer';
import { numberUtil } from '@client/base/math/numberUtil';
import { Spu } from '../entities/Spu';
import { BaseDao, type Id } from './BaseDao';
import { isColumn, multiQueryWidthIds, page, whereContains } from './query';

export interface GoodsFilter {
  filterStr?: string;
  /** The user's style range from the basic parameters: a condition on the columns of the style table. */
  styleRange?: string;
  /** A price type whose price the search text also matches. */
  pricetype?: Id;
}

/** The query of a bill's goods list. Lists of ids are joined by ",". */
export interface GoodsSelection extends Pick<GoodsFilter, 'styleRange'> {
  text?: string;
  /** "name" searches code and name; "price" finds an equal price in `priceColumn`. */
  search?: 'name' | 'remark' | 'price';
  priceColumn?: string;
  priceOrder?: 'ASC' | 'DESC';
  withoutCombos?: boolean;
  classid?: string;
  providerId?: string;
  colorids?: string;
  sizeids?: string;
}

const NAME_COLUMNS = ['code', 'codepy', 'name'];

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

  getGoodsWithName(name: string): Promise<Spu[]> {
    return this.findIn(Spu, 'name', [name]);
  }

  /** Enabled styles, newest first. */
  async getGoodsItems(filter?: GoodsFilter, limit?: number, offset?: number): Promise<Spu[]> {
    const { filterStr, styleRange, pricetype } = filter ?? {};
    const repo = await this.getRepo(Spu);
    const query = repo.createQueryBuilder('spu').where('spu.delflag = 0');
    if (filterStr) {
      const price = `stdprice${pricetype}`;
      whereContains(query, isColumn(Spu, price) ? [...NAME_COLUMNS, price] : NAME_COLUMNS, filterStr);
    }
    if (styleRange) query.andWhere(`(${styleRange})`);
    query.orderBy('spu.optime', 'DESC').addOrderBy('spu.id', 'DESC');
    return page(query, limit, offset).getMany();
  }

  /** Goods in use, without other charges: by price when asked for, and otherwise the newest first. */
  async selectGoods(selection: GoodsSelection, limit?: number, offset?: number): Promise<Spu[]> {
    const { text, search, priceColumn, priceOrder, classid, providerId, colorids, sizeids } = selection;
    const price = isColumn(Spu, priceColumn) ? `CAST(spu.${priceColumn} AS REAL)` : 'NULL';
    const repo = await this.getRepo(Spu);
    const query = repo.createQueryBuilder('spu').where("spu.delflag = 0 AND spu.flag IS NOT '2'");
    if (text && search === 'price')
      query.andWhere(`${price} = :price`, { price: numberUtil.getNumber(text, -1) });
    else if (text) whereContains(query, search === 'remark' ? ['rem'] : NAME_COLUMNS, text);
    if (selection.withoutCombos) query.andWhere('spu.comboFlag <> 1');
    if (classid) query.andWhere('spu.classid IN (:...classes)', { classes: classid.split(',') });
    if (providerId) query.andWhere('spu.dwid IN (:...providers)', { providers: providerId.split(',') });
    if (colorids) multiQueryWidthIds(query, colorids, 'colorids');
    if (sizeids) multiQueryWidthIds(query, sizeids, 'sizeids');
    if (selection.styleRange) query.andWhere(`(${selection.styleRange})`);
    if (priceOrder) query.addOrderBy(price, priceOrder);
    query.addOrderBy('spu.optime', 'DESC').addOrderBy('spu.id', 'DESC');
    return page(query, limit, offset).getMany();
  }
}
