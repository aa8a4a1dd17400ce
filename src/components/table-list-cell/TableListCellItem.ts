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
  /** Replaces the title in `TableListCell`. */
  secondTitle?: string;
  /** Chips beside the title. */
  note?: string | readonly string[];
  tags?: readonly CellTag[];
  /** Labels that users attach to bills; `code` is the colour. */
  colorTags?: readonly { id?: RowKey; name: string; code?: string }[];
  tagWrapperStyle?: StyleProp<ViewStyle>;
  /** One line without chips, ending with `singleLineContent`. */
  singleLine?: boolean;
  singleLineContent?: string;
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
  /** The row's main figure, shown beside the name. At most one per row. */
  isFigure?: boolean;
  isBottom?: boolean;
  /** Takes a whole line of the row. */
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

/** A line of an expanded row's table. */
export type ExpandLine = readonly {
  key?: string;
  value?: string | number;
  color?: ColorValue;
  badge?: { text: string };
}[];

/** Lines on three levels: day, colour, and size with its quantity. */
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
  /** A divider between the name and the fields, or below the row. */
  divide?: boolean;
  checkbox?: boolean;
  /** Maximum lines of a label. */
  numberOfLine?: number;
  style?: StyleProp<ViewStyle>;
  onClick?(): void;
  onExpandItemClick?(): void;
}

/** The view model of a list row, built by the store from the server's record. */
export interface TableListCellItem<Row extends object = object> {
  key?: RowKey | null;
  title?: string;
  subTitle?: string;
  header?: CellHeader;
  tags?: readonly CellTag[];
  contentItems?: readonly ContentItem[];
  swipeoutItems?: readonly CellAction[];

  /** Column titles of the expanded table. Without them the row does not expand. */
  expandHeaderItems?: readonly string[];
  expandContentItems?: readonly ExpandLine[] | readonly ExpandGroup[];
  expandData?: readonly object[];
  isExpand?: boolean;

  optionHidden?: boolean;
  moreActions?: readonly MoreAction[];
  moreActionShow?: boolean;

  /** The page renders the expanded content itself, unless it supplies lines. */
  expandCustomize?: boolean;

  /** Rendered as a card with a style's image, or as a customer card. */
  hasGoodsInfo?: boolean;
  hasCustomerInfo?: boolean;
  headerItem?: readonly { titleValue?: string; handler?(): void }[];
  docIDs?: string;
  docUrls?: string;
  urls?: readonly string[];
  docIndex?: number;
  /** Shown over the image. */
  caption?: string;
  toprightTextVisible?: boolean;
  /** "View details" by default. */
  toprightText?: string;
  haveSheet?: boolean;

  /** The page that a tap on the title opens. The title is then underlined. */
  screen?: { page: string; id?: RowKey; [param: string]: unknown };
  /** Values by column, for the table mode. */
  tableData?: Record<string, unknown>;
  originData: Row;
  checked?: boolean;
  selectMode?: boolean;
}
