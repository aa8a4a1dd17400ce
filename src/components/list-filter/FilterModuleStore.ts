import { injectable } from '@client/base/container/storeContainer';
import { GoodsClassDao } from '@/core/database/dao/GoodsClassDao';

/** Gives filters the goods categories on this device. */
@injectable()
export class FilterModuleStore {
  constructor(readonly goodsClassDao: GoodsClassDao) {}
}
