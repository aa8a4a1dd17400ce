import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { type BillLine, joinSkuKey, type LineUnit } from '@/billing/lines/billLine';
import type { Color } from '@/core/database/entities/Color';
import type { Size } from '@/core/database/entities/Size';
import type { Spu } from '@/core/database/entities/Spu';
import { colorSizeKey } from './comboStyle';
import type { PlanRow } from './planColorSizeRows';

export type ItemPrice = Pick<
  BillLine,
  'price' | 'discount' | 'realprice' | 'stdpricetype' | 'loadLastPriceFlag'
>;

/** One row of the page, and the line that goes to the bill. Never changed in place. */
export interface SizeItem extends BillLine {
  key: string;
  num: number;
  groupnum: number;
  numberOfGroup: number;
  /** The user has changed the item. */
  isModify?: boolean;
  /** The user has typed the quantity, so that a stock count takes it although it is 0. */
  isTyped?: boolean;
  invnum?: number;
  onroadnum?: number;
  /** The item holds the returned quantity of the SKU of the item before it. */
  __return_item_flag?: boolean;
  /** The price in the other direction, if returned goods have another price on the bill than sold ones. */
  oppositePrice?: ItemPrice;
  /** Counts from 1 the further rows of an SKU that a modified style has several lines of. */
  repeatIndex?: number;
}

/** One colour with its items. Never changed in place. */
export interface ColorSection extends LineUnit {
  sid: string;
  name: string;
  isSelected: boolean;
  /** The one-hand item, if any, then the sizes, each followed by its return item, if any. */
  detailItems: readonly SizeItem[];
  colorInvNum?: number;
}

export type Sections = readonly ColorSection[];
export type SectionFilter = (section: ColorSection) => boolean;

const ONE_HAND = 'oneHand_';

/** A quantity entered on a one-hand item goes to every size of its colour. */
export const isOneHand = (item: Pick<SizeItem, 'key'>): boolean => item.key.startsWith(ONE_HAND);

export const isReturnItem = (item: SizeItem): boolean => item.__return_item_flag === true;

/** Whether two items are the same row of their colours. */
export const isSameRow = (a: SizeItem, b: SizeItem): boolean =>
  sameId(a.mat_propdres_sizeid, b.mat_propdres_sizeid) &&
  isReturnItem(a) === isReturnItem(b) &&
  a.repeatIndex === b.repeatIndex;

export const colorSizeKeyOf = (line: BillLine): string =>
  colorSizeKey(line.mat_propdres_colorid, line.mat_propdres_sizeid);

export const ofColor =
  (colorId: Id | undefined): SectionFilter =>
  ({ sid }) =>
    sameId(sid, colorId);

export const isSelected: SectionFilter = (section) => section.isSelected;

/** Unpriced sections without quantities; the first colour is selected. */
export function buildSections(style: Spu, plan: readonly PlanRow<Color, Size>[]): ColorSection[] {
  return plan.map(({ colorItem, sizes, withOneHand }, index) => {
    const itemOf = (key: string, sizeId: string, sizeName: string, numberOfGroup: number): SizeItem => ({
      key,
      mat_propdres_styleid: style.id,
      show_mat_propdres_styleid: style.code,
      mat_propdres_style_name: style.name,
      mat_propdres_style_fileid: style.fileid,
      mat_propdres_style_unit: style.unit,
      specialpriceflag: style.special ?? '0',
      mat_propdres_colorid: colorItem.sid,
      show_mat_propdres_colorid: colorItem.name,
      mat_propdres_sizeid: sizeId,
      show_mat_propdres_sizeid: sizeName,
      num: 0,
      groupnum: 0,
      numberOfGroup,
    });
    const items = sizes.map(({ sid, name, num }) =>
      itemOf(joinSkuKey(style.id, colorItem.sid, sid), sid, name, numberOf(num)),
    );
    if (withOneHand) {
      const piecesPerHand = decimalMath.plus(0, ...items.map(({ numberOfGroup }) => numberOfGroup));
      items.unshift(itemOf(ONE_HAND + colorItem.sid, '', i18n.t('everySize'), piecesPerHand));
    }
    return { sid: colorItem.sid, name: colorItem.name, isSelected: index === 0, detailItems: items };
  });
}

function mapKeeping<Value>(list: readonly Value[], change: (value: Value) => Value): readonly Value[] {
  const changed = list.map(change);
  return changed.some((value, index) => value !== list[index]) ? changed : list;
}

/** Changes the items of the sections that `where` selects. What is not changed keeps its identity. */
export function mapItems(
  sections: Sections,
  change: (item: SizeItem, section: ColorSection) => SizeItem,
  where: SectionFilter = () => true,
): Sections {
  return mapKeeping(sections, (section) => {
    if (!where(section)) return section;
    const detailItems = mapKeeping(section.detailItems, (item) => change(item, section));
    return detailItems === section.detailItems ? section : { ...section, detailItems };
  });
}

export const selectColors = (sections: Sections, isChosen: SectionFilter): Sections =>
  mapKeeping(sections, (section) =>
    isChosen(section) === section.isSelected ? section : { ...section, isSelected: !section.isSelected },
  );
