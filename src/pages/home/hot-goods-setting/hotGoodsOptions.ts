import type { HotGoodsSettingRecord } from '@client/contract/home';

/** Which best sellers the home lists, and whether they can be picked into a bill. */
export interface HotGoodsOptions {
  /** 0: no limit. */
  maxSize: number;
  marketMode: string;
  customMarketDate1: string;
  customMarketDate2: string;
  goodsCanAdd: boolean;
}

/** The stored code of each limit. */
export const HOT_GOODS_COUNTS = [
  { key: '1', value: 50 },
  { key: '2', value: 100 },
  { key: '3', value: 0 },
] as const;

function readDates(options: string): Partial<HotGoodsOptions> {
  try {
    const { customMarketDate1, customMarketDate2 } = JSON.parse(options);
    return { customMarketDate1: customMarketDate1 ?? '', customMarketDate2: customMarketDate2 ?? '' };
  } catch {
    return {};
  }
}

/** The options that a record sets. The caller keeps its values for the others. */
export function readHotGoodsRecord({ tds, options }: HotGoodsSettingRecord = {}): Partial<HotGoodsOptions> {
  const read = options ? readDates(options) : {};
  if (!tds) return read;
  const [count, marketMode, canAdd] = tds.split(',');
  if (count) read.maxSize = HOT_GOODS_COUNTS.find(({ key }) => key === count)?.value ?? 0;
  if (marketMode) read.marketMode = marketMode;
  return { ...read, goodsCanAdd: canAdd === '1' };
}

export function toHotGoodsRecord(options: HotGoodsOptions): HotGoodsSettingRecord {
  const { maxSize, marketMode, goodsCanAdd, customMarketDate1, customMarketDate2 } = options;
  const count = HOT_GOODS_COUNTS.find(({ value }) => value === maxSize)?.key;
  return {
    tds: [count, marketMode, goodsCanAdd ? '1' : '0'].join(),
    options: JSON.stringify({ customMarketDate1, customMarketDate2 }),
  };
}
