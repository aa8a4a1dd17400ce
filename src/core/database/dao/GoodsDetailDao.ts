import { singleton } from '@client/base/container/storeContainer';
import { BarCode } from '../entities/BarCode';
import type { Spu } from '../entities/Spu';
import { BaseDao, type Id } from './BaseDao';

/** SKUs and their barcodes. */
@singleton()
export class GoodsDetailDao extends BaseDao {
  getGoodsDetailWithID(skuId: Id): Promise<BarCode | undefined> {
    return this.findOne(BarCode, 'id', skuId);
  }

  getGoodsDetailWithIDs(skuIds: readonly Id[]): Promise<BarCode[]> {
    return this.findIn(BarCode, 'id', skuIds);
  }

  /** If a barcode was reassigned, returns its newest SKU. */
  async getGoodsDetailWithBarcode(code: string): Promise<BarCode | undefined> {
    if (!code || code === 'undefined') return undefined;
    const skus = await this.findIn(BarCode, 'barcode', [code]);
    return skus.sort((a, b) => (a.optime < b.optime ? 1 : -1))[0];
  }

  /** The valid colour and size pairs of a combination style, joined by "_". Empty for other styles. */
  async getComboValidColorSizeKeys(style: Pick<Spu, 'id' | 'comboFlag'>): Promise<Set<string> | undefined> {
    if (Number(style.comboFlag) !== 1) return undefined;
    const skus = await this.findIn(BarCode, 'styleid', [style.id]);
    return new Set(skus.map(({ colorid, sizeid }) => `${colorid}_${sizeid}`));
  }
}
