import { type FormSection, formSections } from '@/components/form-edit/formSections';
import { isExtraPriceType } from '@/core/session/userData';
import {
  defaultRequiredProps,
  defaultShowProps,
  layoutKeyOf,
  oldSupportedCustomizeProps,
  originalPropGroups,
} from '../../record/goodsLayout';
import { type GoodsFormItem, priceSidOf } from './goodsFormItem';

/** The user's choice of goods fields, as `UserStore` holds it: keys joined by ",". */
export interface PropsConfig {
  goodsPropsTds: string;
  goodsPropsRequires: string;
  allPropsTds: string;
}

type LayoutItem = Pick<GoodsFormItem, 'key' | 'propShowKey' | 'relatePosKey'>;

export const GROUP = 'group';
export const EXTRA_PRICES = 'stdprice10';

export const defaultLayout: readonly string[] = originalPropGroups.flatMap((keys) => [GROUP, ...keys]);

export const keysIn = (text: string): string[] => (text ? text.split(',') : []);

/** Whether `goodsPropsTds` lists fields. "1" stands for the default ones. */
export const hasChosenProps = (goodsPropsTds: string): boolean => !['', '1'].includes(goodsPropsTds);

/** The keys under which a layout can list an item, its own one first. */
const keysOf = ({ key, propShowKey }: LayoutItem) => [
  layoutKeyOf({ key }),
  ...(propShowKey ? [propShowKey] : []),
];

export const isExtraPrice = (key: string) => isExtraPriceType(priceSidOf(key) ?? 0);

/**
 * Whether the configuration shows and requires an item. The stored keys are searched as one text, so "barcode"
 * contains "code"; stored configurations may rely on that.
 */
export function calculateConfig(item: LayoutItem, config: PropsConfig) {
  const { goodsPropsTds, goodsPropsRequires, allPropsTds } = config;
  const keys = keysOf(item);
  const isIn = (list: readonly string[]) => keys.some((key) => list.includes(key));
  const newMode = goodsPropsTds.includes('code');
  const isExtra = newMode && isExtraPrice(item.key);
  const isManaged = newMode
    ? [...keys, ...(isExtra ? [EXTRA_PRICES] : [])].some((key) => allPropsTds.includes(key))
    : hasChosenProps(goodsPropsTds) && isIn(oldSupportedCustomizeProps);
  if (!isManaged) {
    return { shouldShow: isExtra || isIn(defaultShowProps), shouldRequired: isIn(defaultRequiredProps) };
  }
  const shown = keysIn(goodsPropsTds);
  return {
    shouldShow: isExtra ? shown.includes(EXTRA_PRICES) : isIn(shown),
    shouldRequired: isIn(keysIn(goodsPropsRequires)),
  };
}

/** The place among the layout's prices of the same class, if it has any. */
function positionAmongPrices(layout: readonly string[], key: string): number | undefined {
  const sid = priceSidOf(key);
  if (sid === undefined) return undefined;
  const prices = layout
    .filter((other) => priceSidOf(other) !== undefined && isExtraPrice(other) === isExtraPrice(key))
    .sort((a, b) => priceSidOf(a)! - priceSidOf(b)!);
  const before = prices.findLast((other) => priceSidOf(other)! < sid);
  if (before) return layout.indexOf(before) + 1;
  return prices[0] === undefined ? undefined : layout.indexOf(prices[0]);
}

/** Where an item goes in a layout that lacks it. Each group of the layout begins with the entry "group". */
export function findItemInsertPosition(layout: readonly string[], item: LayoutItem): number {
  const amongPrices = positionAmongPrices(layout, item.key);
  if (amongPrices !== undefined) return amongPrices;
  if (item.relatePosKey) return layout.indexOf(item.relatePosKey) + 1;

  const isOwn = (key: string) => keysOf(item).includes(key);
  const group = originalPropGroups.findLastIndex((keys) => keys.some(isOwn));
  const starts = layout.flatMap((key, index) => (key === GROUP ? [index] : []));
  const start = starts[group];
  if (start === undefined) return layout.length;
  const place = originalPropGroups[group]!.findIndex(isOwn);
  return Math.min(start + 1 + place, starts[group + 1] ?? layout.length);
}

function positionsIn(layout: readonly string[], firstGroup: number) {
  const positions = new Map<string, { group: number; index: number }>();
  let group = firstGroup;
  let index = 0;
  for (const key of layout) {
    if (key === GROUP) [group, index] = [group + 1, 0];
    else positions.set(key, { group, index: index++ });
  }
  return positions;
}

/** The default layout numbers its groups from 0. */
const defaultPositions = positionsIn(defaultLayout, -1);

/** Groups and orders the shown items by the user's layout, or groups them by the default one. */
export function arrangeItems(
  items: readonly Readonly<GoodsFormItem>[],
  configured: readonly string[],
): FormSection<GoodsFormItem>[] {
  const layout = [...configured];
  for (const item of configured.length ? items : []) {
    const keys = keysOf(item);
    if (keys.some((key) => layout.includes(key))) continue;
    layout.splice(findItemInsertPosition(layout, item), 0, keys[0]!);
  }
  const positions = configured.length ? positionsIn(layout, 0) : defaultPositions;
  const positionOf = (keys: string[]) => keys.map((key) => positions.get(key)).find(Boolean);
  const indexOf = (item: LayoutItem) =>
    positionOf([...(isExtraPrice(item.key) ? [EXTRA_PRICES] : []), ...keysOf(item)])?.index ?? 0;

  const ordered = configured.length ? [...items].sort((a, b) => indexOf(a) - indexOf(b)) : items;
  return formSections(ordered, (item) => positionOf(keysOf(item))?.group ?? item.groupName).map(
    ({ groupName, data }) => ({ groupName, data: data.filter(({ hidden }) => !hidden) }),
  );
}
