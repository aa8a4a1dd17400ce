import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { DictType } from '@client/contract/goodsBaseData';
import type { BasicParams } from '@client/contract/session';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { colorSizeKey } from '../../record/goodsRecord';

/** A style's colours and sizes: ids and names joined by ",", in matching order. */
export interface SkuAxes {
  colorIds: string;
  colorNames: string;
  sizeIds: string;
  sizeNames: string;
}

export interface Sku {
  /** See `colorSizeKey`. */
  key: string;
  colorId: string;
  colorName: string;
  sizeId: string;
  sizeName: string;
}

const entriesOf = (ids: string, names: string) => {
  const list = names.split(',');
  return splitIds(ids).map((id, index) => ({ id, name: list[index] ?? '' }));
};

/** Every colour with every size, colour by colour. */
export function skusOf({ colorIds, colorNames, sizeIds, sizeNames }: SkuAxes): Sku[] {
  const sizes = entriesOf(sizeIds, sizeNames);
  return entriesOf(colorIds, colorNames).flatMap((color) =>
    sizes.map((size) => ({
      key: colorSizeKey(color.id, size.id),
      colorId: color.id,
      colorName: color.name,
      sizeId: size.id,
      sizeName: size.name,
    })),
  );
}

/** The colour and size of goods that have no variants, if the account set names both. */
export function equalColorSizeItemOf({
  sql_avgcolorsize_id = [],
}: BasicParams): Omit<Sku, 'key'> | undefined {
  const [colorId, sizeId] = [DictType.color, DictType.size].map((type) => {
    const entry = sql_avgcolorsize_id.find(({ typeid }) => String(typeid) === type);
    return String(entry?.sid ?? entry?.id ?? '');
  });
  if (!isIdSet(colorId) || !isIdSet(sizeId)) return undefined;
  return { colorId, sizeId, colorName: i18n.t('oneColor'), sizeName: i18n.t('oneSize') };
}

/** Puts the uniform colour and size in the place of missing ones. */
export const withUniform = (axes: SkuAxes, uniform: Omit<Sku, 'key'> | undefined): SkuAxes => ({
  ...axes,
  ...(uniform && !axes.colorIds && { colorIds: uniform.colorId, colorNames: uniform.colorName }),
  ...(uniform && !axes.sizeIds && { sizeIds: uniform.sizeId, sizeNames: uniform.sizeName }),
});

export const axesOfRecord = (
  record: Partial<Record<'colorids' | 'sizeids' | 'show_colorids' | 'show_sizeids', string>>,
): SkuAxes => ({
  colorIds: String(record.colorids ?? ''),
  colorNames: record.show_colorids ?? '',
  sizeIds: String(record.sizeids ?? ''),
  sizeNames: record.show_sizeids ?? '',
});
