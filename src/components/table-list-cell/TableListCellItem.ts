import type { ColorValue, StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { CellIconSource } from './CellIcon';

export type RowKey = string | number;

export interface CellTag {
  title?: string;
  /** Makes the tag a small grey "title: value" below the header. */
  value?: string | number;
  /** The chip is tinted with the colour of its text, unless the style has a background. */
  style?: StyleProp<TextStyle>;
  handle?(): void;
  count?: number;
  hide?: boolean;
}

export interface CellHeader {
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  subTitle?: string;
  /** Takes the place of the title in the current cell. */
  secondTitle?: string;
  /** Chips beside the title. */
  note?: string | readonly string[];
  tags?: readonly CellTag[];
  /** Labels that users attach to bills; `code` is the colour. */
  colorTags?: readonly { id?: RowKey; name: string; code?: string }[];
  tagWrapperStyle?: StyleProp<ViewStyle>;
  /** One line without chips; `singleLineContent` stands at its end. */
  singleLine?: boolean;
  singleLineContent?: string;
  checked?: boolean;
  hidden?: boolean;
}

export interface ContentItem {
  /** "phone": the value can be copied and called. */
  key?: string;
  title?: string;
  titleStlye?: StyleProp<TextStyle>;
  hideTitle?: boolean;
  titleValue?: string | number;
  titleValueStlye?: StyleProp<TextStyle>;
  titleValueUnit?: string;
  titleValueHandler?(): void;
  footerText?: string;
  footerTextStyle?: StyleProp<TextStyle>;
  /** Makes the item a drop-down that lists them. */
  detailContentItems?: readonly { title: string; titleValue?: string | number }[];
  numberOfLines?: number;
  minWidth?: ViewStyle['minWidth'];
  width?: ViewStyle['width'];
  wrapperStyle?: StyleProp<ViewStyle>;
  hide?: boolean;
  /** The figure that a row is looked up for: it stands beside the name. One per row. */
  isFigure?: boolean;
  isBottom?: boolean;
  showInSingleLine?: boolean;
}

export interface CellAction {
  key?: string;
  text: string;
  backgroundColor?: ColorValue;
  iconSrc?: CellIconSource;
}

export interface MoreAction {
  key: string;
  title: string;
  iconSrc?: CellIconSource;
  visible?: boolean;
}

/** A line of the table that a row unfolds. */
export type ExpandLine = readonly {
  key?: string;
  value?: string | number;
  color?: ColorValue;
  badge?: { text: string };
}[];

/** Lines in three steps: by day, then colour, then size with its quantity. */
export interface ExpandGroup {
  value: string;
  badge?: { text: string };
  data: readonly {
    value: string;
    data: readonly { mat_size: string; num: string | number }[];
  }[];
}

/** What the row cells have in common. */
export interface RowCellProps {
  /** Its detail is open beside the list. */
  selected?: boolean;
  disabled?: boolean;
  /** A line between the name and the facts, or below the row. */
  divide?: boolean;
  checkbox?: boolean;
  /** How many lines a label may take. */
  numberOfLine?: number;
  style?: StyleProp<ViewStyle>;
  onClick?(): void;
  onExpandItemClick?(): void;
}

/** One row of a list, as its store builds it from the server's record and the cells draw it. */
export interface TableListCellItem<Row extends object = object> {
  key?: RowKey | null;
  title?: string;
  subTitle?: string;
  header?: CellHeader;
  tags?: readonly CellTag[];
  contentItems?: readonly ContentItem[];
  swipeoutItems?: readonly CellAction[];

  /** Column titles of the table that the row unfolds; without them it has none. */
  expandHeaderItems?: readonly string[];
  expandContentItems?: readonly ExpandLine[] | readonly ExpandGroup[];
  expandData?: readonly object[];
  isExpand?: boolean;

  optionHidden?: boolean;
  moreActions?: readonly MoreAction[];
  moreActionShow?: boolean;

  /** The page shows what the row unfolds, unless it hands lines over. */
  expandCustomize?: boolean;

  /** Drawn as a card with the picture of a style, or for a customer. */
  hasGoodsInfo?: boolean;
  hasCustomerInfo?: boolean;
  headerItem?: readonly { titleValue?: string; handler?(): void }[];
  docIDs?: string;
  docUrls?: string;
  urls?: readonly string[];
  docIndex?: number;
  /** Stands on the picture. */
  caption?: string;
  toprightTextVisible?: boolean;
  haveSheet?: boolean;

  /** Where a tap on the title leads; underlines it. */
  screen?: { page: string; id?: RowKey; [param: string]: unknown };
  /** Values by column, for the table mode. */
  tableData?: Record<string, unknown>;
  originData: Row;
  checked?: boolean;
  selectMode?: boolean;
}
