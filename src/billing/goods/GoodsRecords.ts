import { container, injectable } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { DBSvc } from '@/core/database/DBSvc';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { GoodsSkuPriceDao, type SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import type { Spu } from '@/core/database/entities/Spu';
import { requireGoodsOfShop } from '@/core/database/newRecords';
import { idsOf, joinSkuKey, type MatModel } from '../lines/billLine';
import { withExtPrices } from './priceTypes';

const keyOf = (row: SkuPriceRow) => joinSkuKey(row.styleId, row.colorid, row.sizeid);

/** The goods records and SKU prices that one bill has read from the local database. Call `clear` before the next bill. */
@injectable()
export class GoodsRecords {
  /** By style id as text. */
  readonly matModelsMap = new Map<string, MatModel>();
  /** By `getSKUKey`. */
  readonly matSkuPriceMap = new Map<string, SkuPriceRow>();

  constructor(
    private readonly goodsDao: GoodsDao,
    private readonly colorSizeDao: ColorSizeDao,
    private readonly goodsSkuPriceDao: GoodsSkuPriceDao,
  ) {}

  /** The next reader gets what a colleague has changed meanwhile, such as prices. */
  clear() {
    container.resolve(DBSvc).updatePrices();
    this.matModelsMap.clear();
    this.matSkuPriceMap.clear();
  }

  missing(styleIds: readonly Id[]): string[] {
    return [...new Set(styleIds.map(String))].filter((id) => !this.matModelsMap.has(id));
  }

  /** Keeps a record, unless one of its style is kept already. */
  remember(goods: MatModel) {
    if (!this.matModelsMap.has(goods.id)) this.matModelsMap.set(goods.id, goods);
  }

  /**
   * Reads the records that are not kept yet, or all of them again, since their prices may have changed. A style that is not
   * on the device stays missing.
   */
  async load(styleIds: readonly Id[], isAgain = false): Promise<void> {
    const ids = isAgain ? [...new Set(styleIds.map(String))] : this.missing(styleIds);
    if (!ids.length) return;
    try {
      const records = await this.goodsDao.getGoodsWithIDs(ids);
      for (const record of records) {
        const goods = await this.complete(record);
        if (isAgain) this.matModelsMap.set(goods.id, goods);
        else this.remember(goods);
      }
      kwlog(`kwlog:loadMatsFormDB:spuIds:${ids.join(',')};found:${records.map(({ id }) => id).join(',')}`);
    } catch (error) {
      kwlog(`kwerror:loadMatsFormDB:${error}`);
      throw error;
    }
  }

  /** The record as the database has it now, without keeping it. After a change of shop it waits for the new shop's. */
  async read(styleId: Id): Promise<MatModel | undefined> {
    await requireGoodsOfShop();
    const record = await this.goodsDao.getGoodsWithID(styleId);
    return record && this.complete(record);
  }

  async loadSkuPrices(styleIds: readonly Id[]): Promise<void> {
    for (const row of await this.goodsSkuPriceDao.getSkusPriceWithIDs(styleIds)) {
      if (row.skuId) this.matSkuPriceMap.set(keyOf(row), row);
    }
  }

  async readSkuPrice(styleId: Id, key: string): Promise<SkuPriceRow | undefined> {
    const rows = await this.goodsSkuPriceDao.getSkuPriceWithID(styleId);
    return rows.findLast((row) => row.skuId && keyOf(row) === key);
  }

  private async complete(record: Spu): Promise<MatModel> {
    const sizes = await this.colorSizeDao.getSizeItemsWithSids(idsOf(record.sizeids));
    const sizeItems = sizes.filter(({ delflag }) => Number(delflag) === 0);
    try {
      return { ...withExtPrices(record), sizeItems };
    } catch (error) {
      kwlog(`extPrices of style ${record.id}: ${error}`);
      return { ...record, sizeItems };
    }
  }
}
