/*
 * Holds the chosen tab and the store for the bills, and fetches the purchases of one style by one
 * customer. One filter object serves both the summary request and the bills, so the two tabs cover
 * the same customer, period and shop.
 */
import { injectable } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import { GoodsStatisticApi } from '@/core/api/GoodsStatisticApi';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { classification } from '../classification';
import type { BuyerParams } from './buyerParams';
import { GoodsCustomerBuyFlowStore } from './StyleRecordsStore';

/** What one customer bought of one style. */
@injectable()
export class GoodsCustomerBuyDetailsStore {
  @observable tabMode: 'saleDetails' | 'saleFlow' = 'saleDetails';

  constructor(
    readonly bills: GoodsCustomerBuyFlowStore,
    readonly bizParamsStore: BizParamsStore,
    private readonly api: GoodsStatisticApi,
    private readonly goodsDao: GoodsDao,
    private readonly colorSizeDao: ColorSizeDao,
  ) {
    makeObservable(this);
  }

  /**
   * Index 0 is the purchases tab; any other index selects the bills.
   */
  @action selectTab(index: number): void {
    this.tabMode = index === 0 ? 'saleDetails' : 'saleFlow';
  }

  /** Resolves with the purchases by colour and size, and with the style if it is on the device. */
  async open({ styleid, clientid: dwid, prodate1, prodate2, shopid }: BuyerParams) {
    const jsonparam = { styleid, dwid, prodate1, prodate2, shopid };
    // Set before the first await, so the bills have their scope even if the summary request fails.
    this.bills.scope = jsonparam;
    // The two run side by side, and a failure of either rejects the whole open.
    const [{ dataList = [] }, goods] = await Promise.all([
      this.api.fetchGoodsSummary({ jsonparam, pagesize: 0 }),
      this.goodsDao.getGoodsWithID(styleid),
    ]);
    // Leaves out what was only ordered.
    const bought = dataList.filter(({ saleNum, orderNum }) => Number(saleNum) || !Number(orderNum));
    // A row with saleNum 0 and orderNum 5 has been dropped here, one with 3 and 5 stays, and so
    // does one with 0 and 0.
    return { goods, orginList: await classification(bought, this.colorSizeDao) };
  }
}
