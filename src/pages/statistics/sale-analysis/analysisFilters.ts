/*
 * Builds the filter rows that groupings of sales have in common, anew at each call, so that the
 * right to see providers is read at that moment.
 */
import { container } from '@client/base/container/storeContainer';
import type { FilterRow } from '@/components/list-filter/filterRow';
import {
  brandRow,
  classRow,
  clerkRow,
  customerRow,
  providerRow,
  seasonRow,
  shopRow,
  styleRow,
} from '@/components/list-filter/rowMakers';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The filters of a grouping of sales, without that for what it groups by. */
export function analysisFilters(
  except?: 'shopid' | 'dwid' | 'deliver' | 'styleid' | 'styledwid',
): FilterRow[] {
  const seesProviders = container.resolve(BizParamsStore).isSensitiveProvide();
  // Removing by key keeps the order of the others: "dwid" drops the customer row alone. Without an
  // exception all rows stay.
  return [
    shopRow('shopid'),
    customerRow('dwid'),
    clerkRow('deliver'),
    styleRow('styleid'),
    ...(seesProviders ? [providerRow('styledwid')] : []),
    classRow('styleclassid'),
    brandRow('brandid'),
    seasonRow('season'),
  ].filter(({ key }) => key !== except);
}
