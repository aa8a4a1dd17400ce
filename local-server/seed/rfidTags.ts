import { boundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import type { SkuIds } from '../book/Bill';
import { defineTable } from '../core/AccountSet';
import { openingTime } from '../core/times';
import { skus } from './goods';
import { staff } from './organisation';

const TAGS_PER_SKU = 5;

/** Tags were bound to a SKU, or unbound from it. */
export interface TagChange extends SkuIds {
  id: string;
  action: 'bind' | 'unbind';
  epcs: readonly string[];
  staffId: string;
  optime: string;
}

/** The journal of bindings, oldest first. A tag's latest entry says what it is bound to. */
export const tagChanges = defineTable<TagChange>('tagChanges', (set) => {
  const epcs = boundSampleTags();
  const staffId = set.table(staff).all()[0]?.id ?? '';
  return set
    .table(skus)
    .all()
    .slice(0, epcs.length / TAGS_PER_SKU)
    .map((sku, index) => ({
      id: String(index + 1),
      action: 'bind',
      styleId: sku.styleid,
      colorId: sku.colorid,
      sizeId: sku.sizeid,
      epcs: epcs.slice(index * TAGS_PER_SKU, (index + 1) * TAGS_PER_SKU),
      staffId,
      optime: openingTime,
    }));
});
