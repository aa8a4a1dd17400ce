import { container } from '@client/base/container/storeContainer';
import { PartnerKind } from '@client/contract/values';
import { DBSvc } from '@/core/database/DBSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import type { BillKind } from '../../../local-server/book/Bill';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../local-server/book/lines';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import { timeText } from '../../../local-server/core/times';
import { type Style, skuPrices, skus, styles } from '../../../local-server/seed/goods';
import { newPartner, type Partner, partners } from '../../../local-server/seed/partners';
import type { TestService } from '../../../local-server/testing';

/** Ids of the sample dictionaries. A pack holds one S and two M. */
export const [BLACK, WHITE, S, M] = ['2', '3', '3', '4'] as const;

const DAY_MS = 24 * 60 * 60 * 1000;

interface Sold {
  /** Colour and size id, joined by "_". Default: black, S. */
  sku?: string;
  num: number;
  price?: number;
  discount?: number;
}

/** For tests: a loaded session, and styles, partners and bills of the test's own. */
export class TestGoods {
  private constructor(readonly set: AccountSet) {}

  static async start(service: TestService, params?: Record<string, string>): Promise<TestGoods> {
    const goods = new TestGoods(await startLoadedTestSession(service, { params }));
    // The sample bills are posted now, so that they do not use the test's records.
    bookOf(goods.set);
    return goods;
  }

  /** Black and white in S and M. Price type N costs N × 100, the purchase price is 40. Needs `sync`. */
  addStyle(fields: Partial<Style> = {}): string {
    const table = this.set.table(styles);
    return table.add({
      ...table.get('10003'),
      id: '',
      colorids: `${BLACK},${WHITE}`,
      sizeids: `${M},${S}`,
      purprice: '40',
      stdprice1: '100',
      stdprice2: '200',
      stdprice3: '300',
      ...fields,
    }).id;
  }

  /** With `price`, the SKU costs that under price type 2 and one more under price type 1. Needs `sync`. */
  addSku(styleid: string, colorid: string, sizeid: string, price?: number) {
    const { id } = this.set
      .table(skus)
      .add({ ...this.set.table(skus).get('500001'), id: '', styleid, colorid, sizeid });
    if (price === undefined) return;
    const prices = this.set.table(skuPrices);
    const own = { id, skuId: id, styleId: styleid, stdPrice1: String(price + 1), stdPrice2: String(price) };
    for (const sample of prices.all().slice(0, 1)) prices.add({ ...sample, ...own });
  }

  /** Needs `sync`. */
  addPartner(fields: Partial<Partner> = {}): string {
    return this.set.table(partners).add({ ...newPartner(this.set, PartnerKind.customer), ...fields }).id;
  }

  sync(): Promise<unknown> {
    return container.resolve(DBSvc).syncData();
  }

  /** Posts a bill, by default in the user's shop, and returns its id. */
  post(
    partnerId: string,
    styleId: string,
    sold: Sold[],
    options: { kind?: BillKind; daysAgo?: number; shopId?: string } = {},
  ) {
    const ownShop = String(container.resolve(UserStore).user?.invid);
    const { kind = saleKind, daysAgo = 0, shopId = ownShop } = options;
    const lines = sold.map(({ sku = `${BLACK}_${S}`, num, price = 150, discount = 1 }) => {
      const [colorId = '', sizeId = ''] = sku.split('_');
      const pricing = { num: String(num), price: String(price), discount: String(discount), cost: '40' };
      return pricedLine({ styleId, colorId, sizeId }, pricing);
    });
    const noon = new Date().setHours(12, 0, 0, 0);
    const time = timeText(noon - daysAgo * DAY_MS);
    return bookOf(this.set).post(kind, { shopId, partnerId, lines }, { operatorId: '101', time }).id;
  }
}
