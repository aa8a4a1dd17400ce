import { container } from '@client/base/container/storeContainer';
import { DBSvc } from '@/core/database/DBSvc';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { awaitNewRecords, requireGoodsOfShop } from '@/core/database/newRecords';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { GoodsRecords } from '../goods/GoodsRecords';
import { codeError } from './codeError';
import type { SkuRecords } from './configSku';

/** A bill may stay open for hours, and colleagues correct prices meanwhile. One scan in this time waits for them. */
const PRICES_FRESH_FOR = 30_000;

/** The SKU that a code names. */
export interface ScannedGoods extends SkuRecords {
  /** The code, if it names one piece. */
  uniCode?: string;
}

/**
 * Rejects, with a message for the user, when no goods have the code or the device lacks their records. A bill without
 * prices does not wait for corrected ones.
 */
export async function lookUpCode(code: string, hasPrices = true): Promise<ScannedGoods> {
  const database = container.resolve(DBSvc);
  if (hasPrices) {
    database.updatePrices(PRICES_FRESH_FOR);
    await database.pricesUpdate;
  }
  await requireGoodsOfShop();
  const result = await container.resolve(ScanDataSvc).loadStyleResultByCode(code);
  if (!result) throw codeError('noGoodsForCode', code);
  const { styleid, colorid, sizeid, uniCode } = result;
  kwlog(`lookUpCode ${code}: style ${styleid} color ${colorid} size ${sizeid}`);

  const dictionaries = container.resolve(ColorSizeDao);
  async function read(): Promise<SkuRecords | undefined> {
    const [matModel, color, size] = await Promise.all([
      container.resolve(GoodsRecords).read(styleid),
      dictionaries.getColorItem(colorid),
      dictionaries.getSizeItem(sizeid),
    ]);
    return matModel && color && size && { matModel, color, size };
  }
  // Another device may have just added the goods.
  const records = (await read()) ?? ((await awaitNewRecords('goods')) ? await read() : undefined);
  if (!records) throw codeError('goodsMissingOnDevice', code);
  return { ...records, uniCode };
}
