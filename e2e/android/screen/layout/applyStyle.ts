/*
 * Carries a view's props over to its Yoga node. A table built once on loading maps each supported
 * prop name to a setter that checks the value and then calls Yoga. Names outside the table and
 * values of an unsuitable kind are passed over without an error, so the node keeps what it had.
 * Nothing is reset, which is why a node should be new when its styles are applied.
 */
import {
  Align,
  Display,
  Edge,
  FlexDirection,
  Gutter,
  Justify,
  type Node,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout/load';
import type { NativeView } from '../../NativeSide';

/**
 * Yoga's setters take percentages as strings such as '50%', in the same form as the props.
 */
type Length = number | `${number}%`;

/**
 * Shared by alignItems, alignSelf and alignContent.
 */
const ALIGN: Record<string, Align> = {
  auto: Align.Auto,
  'flex-start': Align.FlexStart,
  center: Align.Center,
  'flex-end': Align.FlexEnd,
  stretch: Align.Stretch,
  baseline: Align.Baseline,
  'space-between': Align.SpaceBetween,
  'space-around': Align.SpaceAround,
  'space-evenly': Align.SpaceEvenly,
};
const JUSTIFY: Record<string, Justify> = {
  'flex-start': Justify.FlexStart,
  center: Justify.Center,
  'flex-end': Justify.FlexEnd,
  'space-between': Justify.SpaceBetween,
  'space-around': Justify.SpaceAround,
  'space-evenly': Justify.SpaceEvenly,
};
const FLEX_DIRECTION: Record<string, FlexDirection> = {
  column: FlexDirection.Column,
  'column-reverse': FlexDirection.ColumnReverse,
  row: FlexDirection.Row,
  'row-reverse': FlexDirection.RowReverse,
};
const WRAP: Record<string, Wrap> = {
  nowrap: Wrap.NoWrap,
  wrap: Wrap.Wrap,
  'wrap-reverse': Wrap.WrapReverse,
};
const POSITION: Record<string, PositionType> = {
  static: PositionType.Static,
  relative: PositionType.Relative,
  absolute: PositionType.Absolute,
};
const DISPLAY: Record<string, Display> = {
  flex: Display.Flex,
  none: Display.None,
  contents: Display.Contents,
};
const OVERFLOW: Record<string, Overflow> = {
  visible: Overflow.Visible,
  hidden: Overflow.Hidden,
  scroll: Overflow.Scroll,
};
/**
 * The first part goes into the prop names: 'Top' yields marginTop, paddingTop, borderTopWidth and
 * top.
 */
const EDGES: readonly [string, Edge][] = [
  ['', Edge.All],
  ['Horizontal', Edge.Horizontal],
  ['Vertical', Edge.Vertical],
  ['Left', Edge.Left],
  ['Top', Edge.Top],
  ['Right', Edge.Right],
  ['Bottom', Edge.Bottom],
  ['Start', Edge.Start],
  ['End', Edge.End],
];

/**
 * A setter receives the raw prop, so it has to check the type itself before it calls Yoga.
 */
type Setter = (node: Node, value: unknown) => void;

/**
 * Accepts finite numbers and percentages. Values such as '12px', NaN or null match neither test
 * and leave the node alone.
 */
const lengths =
  (set: (node: Node, length: Length) => void): Setter =>
  (node, value) => {
    if (typeof value === 'number' && Number.isFinite(value)) set(node, value);
    // The pattern is what justifies the cast to Length.
    if (typeof value === 'string' && /^-?[\d.]+%$/.test(value)) set(node, value as Length);
  };

/**
 * Handles 'auto' first, since `lengths` would drop it. Padding, gaps and the minimum and maximum
 * sizes use plain `lengths` and so ignore 'auto'.
 */
const lengthsOrAuto = (set: (node: Node, length: Length | 'auto') => void): Setter => {
  const setLength = lengths(set);
  return (node, value) => (value === 'auto' ? set(node, value) : setLength(node, value));
};

/**
 * For props without percentages, such as flexGrow or border widths; strings are ignored.
 */
const numbers =
  (set: (node: Node, number: number) => void): Setter =>
  (node, value) => {
    if (typeof value === 'number') set(node, value);
  };

const keywords =
  <Value>(table: Record<string, Value>, set: (node: Node, value: Value) => void): Setter =>
  (node, name) => {
    const value = table[String(name)];
    // Compares with undefined because valid enum values can be 0, as Align.Auto is; a truthiness
    // test would lose them.
    if (value !== undefined) set(node, value);
  };

/**
 * Builds the four setters of one edge, with names computed from its entry in EDGES. Margins may be
 * 'auto', while borders take numbers only.
 */
const edgeSetters = ([name, edge]: (typeof EDGES)[number]): Record<string, Setter> => ({
  [`margin${name}`]: lengthsOrAuto((node, value) => node.setMargin(edge, value)),
  [`padding${name}`]: lengths((node, value) => node.setPadding(edge, value)),
  [`border${name}Width`]: numbers((node, value) => node.setBorder(edge, value)),
  [name.toLowerCase() || 'inset']: lengths((node, value) => node.setPosition(edge, value)),
});

/**
 * A Map finds only the names put into it, whereas a plain object would also answer to inherited
 * ones such as 'constructor'.
 */
const SETTERS = new Map<string, Setter>([
  ...Object.entries({
    position: keywords(POSITION, (node, value) => node.setPositionType(value)),
    display: keywords(DISPLAY, (node, value) => node.setDisplay(value)),
    overflow: keywords(OVERFLOW, (node, value) => node.setOverflow(value)),
    flexDirection: keywords(FLEX_DIRECTION, (node, value) => node.setFlexDirection(value)),
    justifyContent: keywords(JUSTIFY, (node, value) => node.setJustifyContent(value)),
    alignItems: keywords(ALIGN, (node, value) => node.setAlignItems(value)),
    alignSelf: keywords(ALIGN, (node, value) => node.setAlignSelf(value)),
    alignContent: keywords(ALIGN, (node, value) => node.setAlignContent(value)),
    flexWrap: keywords(WRAP, (node, value) => node.setFlexWrap(value)),
    flex: numbers((node, value) => node.setFlex(value)),
    flexGrow: numbers((node, value) => node.setFlexGrow(value)),
    flexShrink: numbers((node, value) => node.setFlexShrink(value)),
    flexBasis: lengthsOrAuto((node, value) => node.setFlexBasis(value)),
    gap: lengths((node, value) => node.setGap(Gutter.All, value)),
    columnGap: lengths((node, value) => node.setGap(Gutter.Column, value)),
    rowGap: lengths((node, value) => node.setGap(Gutter.Row, value)),
    width: lengthsOrAuto((node, value) => node.setWidth(value)),
    height: lengthsOrAuto((node, value) => node.setHeight(value)),
    minWidth: lengths((node, value) => node.setMinWidth(value)),
    minHeight: lengths((node, value) => node.setMinHeight(value)),
    maxWidth: lengths((node, value) => node.setMaxWidth(value)),
    maxHeight: lengths((node, value) => node.setMaxHeight(value)),
    aspectRatio: numbers((node, value) => node.setAspectRatio(value)),
  }),
  ...EDGES.flatMap((edge) => Object.entries(edgeSetters(edge))),
]);

/** Passes a view's styles to its layout node. */
export function applyStyle(node: Node, props: NativeView['props']): void {
  // The order of the props doesn't matter for edges: Yoga stores each edge separately and prefers
  // the more specific one during layout, so paddingTop wins over padding even if it comes first.
  for (const name in props) SETTERS.get(name)?.(node, props[name]);
}
