/*
 * Seeds the colour tags of sales and sale orders, and finds the tags for a joined list of ids. Ids
 * that match no tag drop out, and a null list counts as an empty text.
 */
import { LabelTypeEnum, type SysLabel } from '@client/contract/colorTags';
import { type AccountSet, defineTable } from '../core/AccountSet';
import type { Wording } from '../core/wording';

const samples: [Wording, code: string, LabelTypeEnum, flag?: number][] = [
  [['加急', 'Urgent'], '#C00000', LabelTypeEnum.saleInOweMode],
  [['客户自提', 'Pick-up'], '#008A00', LabelTypeEnum.saleInOweMode],
  [['去年活动', 'Old promo'], '#666666', LabelTypeEnum.saleInOweMode, 1],
  [['订货会', 'Trade fair'], '#0054CF', LabelTypeEnum.saleOrder],
  [['等面料', 'No fabric'], '#E55C00', LabelTypeEnum.saleOrder],
];

/**
 * Ids follow the order of `samples`, so a new tag belongs at the end.
 */
export const colorTags = defineTable<SysLabel & { id: string }>('colorTags', (set) =>
  samples.map(([name, code, labelType, flag = 0], index) => ({
    id: String(index + 1),
    name: set.say(name),
    code,
    labelType,
    flag,
  })),
);

/** The tags whose ids are joined by ",". */
export const tagsOf = (set: AccountSet, ids: unknown) =>
  String(ids ?? '')
    .split(',')
    .flatMap((id) => set.table(colorTags).find(id) ?? []);
