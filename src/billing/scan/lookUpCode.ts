import { container } from '@client/base/container/storeContainer';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { GoodsRecords } from '../goods/GoodsRecords';
import { codeError } from './codeError';
import type { SkuRecords } from './configSku';

/** The SKU that a code names. */
export interface ScannedGoods extends SkuRecords {
  /** The code, if it names one piece. */
  uniCode?: string;
}

/** Rejects, with a message for the user, when no goods have the code or the device lacks their records. */
export async function lookUpCode(code: string): Promise<ScannedGoods> {
  const result = await container.resolve(ScanDataSvc).loadStyleResultByCode(code);
  if (!result) throw codeError('noGoodsForCode', code);
  const { styleid, colorid, sizeid, uniCode } = result;
  kwlog(`lookUpCode ${code}: style ${styleid} color ${colorid} size ${sizeid}`);

  const dictionaries = container.resolve(ColorSizeDao);
  const [matModel, color, size] = await Promise.all([
    container.resolve(GoodsRecords).read(styleid),
    dictionaries.getColorItem(colorid),
    dictionaries.getSizeItem(sizeid),
  ]);
  if (!matModel || !color || !size) throw codeError('goodsMissingOnDevice', code);
  return { matModel, color, size, uniCode };
}
