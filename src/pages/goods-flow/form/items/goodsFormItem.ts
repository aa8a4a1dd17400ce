import type { ColorDoc } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { type FormItem, FormItemType } from '@/components/form-edit/formItem';

/** The kinds of cell on the goods form. */
export const GoodsFormItemType = {
  input: FormItemType.input,
  choose: FormItemType.choose,
  dropDown: FormItemType.dropDown,
  multipleChoice: FormItemType.multiSelectDropDown,
  date: FormItemType.date,
  switch: FormItemType.switch,
  textarea: FormItemType.textarea,
  imageOrVideo: FormItemType.pictures,
  GoodsFormItemTypeAction: FormItemType.click,
} as const;

/** Holds no reference to a store, so it can be handed to another form. */
export interface GoodsFormItem extends FormItem {
  key: string;
  /** The layout key that the item follows when the user's layout lacks it. */
  relatePosKey?: string;
  /** An input that a scan can fill. */
  canScan?: boolean;
  /** Saved with a new style, although the user may not see it. */
  isUnseen?: boolean;
}

/** An entry of the item "fileid", whose `value` lists the videos and then the images. */
export interface MediaEntry {
  uri?: string;
  fileid?: string;
  videoUrl?: string;
  videoId?: Id;
  colorInfo?: ColorDoc & { colorName?: string };
  centerDocId?: string;
}

export interface OpeningStockRow {
  colorid: Id;
  sizeid: Id;
  num: Id;
}

/** What the parts of the form's store read and change. */
export interface GoodsFormItems {
  readonly rowsMap: ReadonlyMap<string, Readonly<GoodsFormItem>>;
  updateItemPropsForKey(key: string, props: Partial<GoodsFormItem>): void;
}

/** The list that an item holds as its `paramValue`; empty if it holds none. */
export const listIn = <Entry>(item: Readonly<FormItem> | undefined): Entry[] =>
  Array.isArray(item?.paramValue) ? item.paramValue : [];

/** The `sid` of the price type that a key belongs to. */
export function priceSidOf(key: string): number | undefined {
  const sid = /^stdprice(\d+)$/.exec(key)?.[1];
  return sid === undefined ? undefined : Number(sid);
}

export const isPriceKey = (key: string): boolean =>
  ['tagprice', 'purprice', 'processunitprice'].includes(key) || priceSidOf(key) !== undefined;
