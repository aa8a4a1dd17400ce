import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import type { ParsedCode } from '@/core/scan/ScanDataSvc';

/** Codes that begin with "HW" are numbers of locations, but also barcodes of goods. */
export const isAmbiguousHWLocation = (type: ParsedCode['type']) => type === 'locationCodeHW';

export const shouldFallbackToGoodsCode = ({ type, locId }: { type: ParsedCode['type']; locId?: Id }) =>
  isAmbiguousHWLocation(type) && !isIdSet(locId);
