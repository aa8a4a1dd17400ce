import { container } from '@client/base/container/storeContainer';
import type { FilterRow } from '@/components/list-filter/filterRow';
import {
  brandRow,
  classRow,
  providerRow,
  seasonRow,
  shopRow,
  styleRow,
  todayRow,
} from '@/components/list-filter/rowMakers';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The filters of purchases, without that for what they are grouped by. */
export const purchaseFilters = (grouping?: 'maindwid' | 'classid' | 'brandid') => (): FilterRow[] =>
  [
    todayRow(),
    styleRow('styleid'),
    ...(container.resolve(BizParamsStore).isSensitiveProvide() ? [providerRow('maindwid')] : []),
    shopRow('shopid'),
    classRow('classid'),
    brandRow('brandid'),
    seasonRow('season'),
  ].filter(({ key }) => key !== grouping);
