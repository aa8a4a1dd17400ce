import { byApiKey, type PageParams, type PageResult, type ServerResult } from './operation';
import type { Id } from './session';

/** The figures by which the styles to buy again are sorted. */
export const ReplenishSort = {
  availableStock: '0',
  owed: '1',
  stock: '2',
  sold: '3',
  marketDate: '4',
} as const;
export type ReplenishSort = (typeof ReplenishSort)[keyof typeof ReplenishSort];

/** Which quantity the client proposes for a SKU: the system parameter "pured_smart_replenish_default_num". */
export const ReplenishType = {
  /** Nothing. */
  none: '0',
  /** What the available stock lacks to deliver all that is owed. */
  shortage: '1',
  /** All that is owed to customers. */
  owed: '2',
} as const;

export interface ReplenishFilter {
  /** The shop that has sold the goods. */
  invId: Id;
  /** The shops whose stock counts, joined by ",". */
  stockInvIds: string;
  /** "1": goods owed to customers; "2": the others. */
  owingGoodsFlag: string;
  /** "1": no available stock. */
  outOfStockFlag: string;
  marketDate1: string;
  marketDate2: string;
  /** The period of the quantity sold. */
  prodate1: string;
  prodate2: string;
  /** Providers, joined by ",". */
  dwIds: string;
  /** A text in the style's number or name. */
  styleLikeName: string;
  sortType: ReplenishSort;
  /** 1 for descending. */
  sortOrder: 0 | 1;
  doc_sign: 1;
}

interface StockNeed {
  oweNum: string;
  /** In stock, less what is owed. */
  availableInvNum: string;
}

export interface ReplenishStyle extends StockNeed {
  styleId: string;
  styleCode: string;
  styleName: string;
  /** Ids of the pictures, joined by ",". */
  styleFileId: string;
  fileUrl: string;
  /** The provider; "0" or empty without one. */
  dwId: string;
  marketDate: string;
  /** The number of customers who are owed the style. */
  oweDwxxNum: string;
  salesNum: string;
  invNum: string;
}

/** What the cart holds: pieces to buy, and the negative number of pieces to return. */
export interface ReplenishCartSums {
  purePreNum: string;
  pureBackPreNum: string;
}

export interface ReplenishSku extends StockNeed {
  /** The SKU's id. */
  matId: string;
  colorName: string;
  sizeName: string;
  salesNum: string;
  /** The quantity in the cart; negative for a return. */
  purePreNum: string;
}

export interface ReplenishProvider extends StockNeed {
  dwId: string;
  dwxxName: string;
}

/** A quantity to put into the cart. */
export interface CartEntry {
  styleId: string;
  dwId: string;
  matId: string;
  purePreNum: number;
}

/** A SKU in the cart. */
export interface ReplenishCartLine extends StockNeed {
  detailId: string;
  dwId: string;
  dwName: string;
  styleId: string;
  styleCode: string;
  matId: string;
  /** The shop that buys the goods. */
  invId: string;
  colorName: string;
  sizeName: string;
  /** Positive to buy, negative to return. */
  orderNum: string;
}

/** The order and the return notice for one provider. */
export interface ReplenishOrder {
  dwId: string;
  rem: string;
  details: (Pick<ReplenishCartLine, 'detailId' | 'styleId' | 'matId' | 'invId'> & { orderNum: number })[];
}

export const replenishOps = {
  styles: byApiKey<
    PageParams<ReplenishFilter> & { doc_sign?: 1 },
    PageResult<ReplenishStyle, ReplenishCartSums>
  >('qv-vek-pure-findPurePreDistributionSpuList'),
  skus: byApiKey<
    { jsonParam: Partial<Pick<ReplenishFilter, 'invId' | 'stockInvIds'>> & { styleId: Id } },
    ServerResult<{ rows?: ReplenishSku[] }>
  >('qv-vek-pure-getPurePreDistributionSkuList'),
  /** Replaces the quantity of a SKU that is in the cart already. Its line then gets another id. */
  addToCart: byApiKey<{ jsonParam: CartEntry[] }>('qv-vek-pure-batchAddPureOrderPreDistribute'),
  cart: byApiKey<object, ServerResult<{ rows?: ReplenishCartLine[] }>>(
    'qv-vek-pure-findPureOrderPreDistributeList',
  ),
  /**
   * Makes a purchase order for each provider, and a return notice of the negative quantities. `hashkey` names the
   * submission, so that a repeated one is refused.
   */
  saveCart: byApiKey<{ jsonParam: ReplenishOrder[]; hashkey?: string }>(
    'qv-vek-pure-savePreDistributionToPureOrder',
  ),
  providers: byApiKey<PageParams<ReplenishFilter>, ServerResult<{ rows?: ReplenishProvider[] }>>(
    'qv-vek-pure-findPurePreDistributionProviderList',
  ),
  removeFromCart: byApiKey<{ jsonParam: { detailId: string } }>(
    'qv-vek-pure-deletePureOrderPreDistributeDetail',
  ),
};
