import { injectable } from '@client/base/container/storeContainer';
import { GoodsClassDao } from '@/core/database/dao/GoodsClassDao';

/** Provides filters with the goods categories from the local database. */
@injectable()
export class FilterModuleStore {
  constructor(readonly goodsClassDao: GoodsClassDao) {}
}
