import { injectable } from '@client/base/container/storeContainer';
import { BrandDiscount } from '../entities/BrandDiscount';
import { BaseDao, type Id } from './BaseDao';

/** Factors that turn a tag price into the prices of a brand's goods. */
@injectable()
export class BrandDiscountDao extends BaseDao {
  getBrandDis(brandsid: Id): Promise<BrandDiscount | undefined> {
    return this.findOne(BrandDiscount, 'brandsid', brandsid);
  }

  getBranDisItems(brandsids: readonly Id[]): Promise<BrandDiscount[]> {
    return this.findIn(BrandDiscount, 'brandsid', brandsids);
  }
}
