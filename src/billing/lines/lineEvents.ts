import type { Id } from '@client/contract/session';
import type { BillType } from '../BillType';
import type { Amount, BillLine } from './billLine';

/** A style (`spuId`) or one line (`skuKey`) left the bill. Some forms also send it with a line's new quantity. */
export interface GoodsRemoved {
  spuId?: Id;
  skuKey?: string;
  /** In base units. */
  num?: number;
  groupnum?: number;
  billType?: BillType;
}

export interface GoodsChanged {
  /** See `getSkuIndexKey`. */
  skuKey: string;
  skuChanged: Partial<BillLine>;
}

export interface StylePriceChanged {
  spuID: Id;
  spuPrice: Amount;
  /** Decimals of the unit price. */
  round: number;
  discountPriceRound: string;
  skuPriceRound: string;
}

declare module '@client/base/events/eventMaps' {
  interface BusEvents {
    BillFormDidChgGoodsEvent: GoodsChanged;
    BillFormDidChgSpuPriceEvent: StylePriceChanged;
    BillFormDidRemoveGoodsEvent: GoodsRemoved;
  }
}
