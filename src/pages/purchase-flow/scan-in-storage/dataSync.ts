/*
 * Lets the user choose, group by group, whether a received style takes over the partner's data or
 * keeps that of the own style. One function builds the choices, and the other applies them to a
 * line. Both rest on the same table of field pairs, so a new group needs an entry there as well as
 * an item with a bit.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { PreviewStyle } from '@client/contract/scanInStorage';
import type { ScanSpu } from './ScanSpu';

type Field = keyof PreviewStyle & string;

/** Fields of a received style, and where it carries what the own style holds. */
const AsyncDataFields = {
  image: [
    { provider: 'thumbUrl', local: 'local_thumbUrl' },
    { provider: 'picUrl', local: 'local_picUrl' },
    { provider: 'styleFileId', local: 'local_styleFileId' },
  ],
  season: [{ provider: 'season', local: 'local_season' }, { provider: 'seasonName' }],
  class: [
    { provider: 'classId', local: 'local_classId' },
    { provider: 'className', local: 'local_className' },
  ],
  barcode: [{ provider: 'barcode', local: 'local_barcode' }],
} as const satisfies Record<string, readonly { provider: Field; local?: Field }[]>;

export interface DataSyncItem {
  title: string;
  field: keyof typeof AsyncDataFields;
  /** Its bit in `needsMark`. */
  value: number;
  checked: boolean;
}

export function dataSyncItems(withBarcode: boolean): DataSyncItem[] {
  const item = (title: TextKey, field: DataSyncItem['field'], value: number): DataSyncItem => ({
    title: i18n.t(title),
    field,
    value,
    checked: true,
  });
  // The bits can be added without clashing: all four items on make 1 + 2 + 8 + 16 = 27, and 11
  // without the barcode.
  return [
    item('picture', 'image', 1),
    item('season', 'season', 2),
    item('class', 'class', 8),
    ...(withBarcode ? [item('barCode', 'barcode', 16)] : []),
  ];
}

/** Gives a style the received data of the items that are on, and its own data for the others. */
export function syncSpuFields(
  spu: ScanSpu,
  items: readonly Pick<DataSyncItem, 'field' | 'checked'>[],
): ScanSpu {
  // Values are read from the line as received, not from `spu`, so an item can be turned off and on
  // again without losing the partner's data.
  const original = spu._originalData;
  if (!original) return spu;
  // Fields that were not received are skipped and keep their value in `spu`. With season off and
  // `local_season` "3", `season` becomes "3", while `seasonName`, which has no own counterpart,
  // becomes empty.
  const fields = items.flatMap(({ field, checked }) => {
    const pairs: readonly { provider: Field; local?: Field }[] = AsyncDataFields[field];
    return pairs
      .filter(({ provider }) => original[provider] !== undefined)
      .map(({ provider, local }) => [
        provider,
        checked ? original[provider] : ((local && original[local]) ?? ''),
      ]);
  });
  return { ...spu, ...Object.fromEntries(fields) };
}
