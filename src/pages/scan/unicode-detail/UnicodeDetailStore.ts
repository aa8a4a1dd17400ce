import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { CodeGoods, UniCodeBill } from '@client/contract/scan';
import { toError } from '@client/platform/crash-report/toError';
import { makeObservable, observable, runInAction } from 'mobx';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Spu } from '@/core/database/entities/Spu';
import { GoodsUnicodeApi } from '@/core/scan/GoodsUnicodeApi';

export interface UnicodeDetailParams extends CodeGoods {
  unicode: string;
}

@injectable()
export class UnicodeDetailStore {
  @observable.ref piece: { goods?: Spu; colorName?: string; sizeName?: string } = {};
  /** Absent until they are loaded. */
  @observable.ref bills?: readonly UniCodeBill[];
  @observable failure?: string;

  private readonly requests = new LatestRequest();

  constructor(
    private readonly api: GoodsUnicodeApi,
    private readonly goodsDao: GoodsDao,
    private readonly colorSizeDao: ColorSizeDao,
  ) {
    makeObservable(this);
  }

  async load({ unicode, styleId = '', colorId = '', sizeId = '' }: UnicodeDetailParams): Promise<void> {
    const isLatest = this.requests.start();
    const update = (changes: Partial<Pick<UnicodeDetailStore, 'piece' | 'bills' | 'failure'>>) =>
      isLatest() && runInAction(() => Object.assign(this, changes));
    update({ bills: undefined, failure: undefined });
    try {
      const [goods, color, size] = await Promise.all([
        this.goodsDao.getGoodsWithID(styleId),
        this.colorSizeDao.getColorItem(colorId),
        this.colorSizeDao.getSizeItem(sizeId),
      ]);
      update({ piece: { goods, colorName: color?.name, sizeName: size?.name } });
      update({ bills: (await this.api.fetchGoodsUnicodeFlow(unicode)).dataList ?? [] });
    } catch (error) {
      update({ failure: toError(error).message });
    }
  }
}
