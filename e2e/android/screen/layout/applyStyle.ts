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

type Length = number | `${number}%`;
type Props = NativeView['props'];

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

function withLength(value: unknown, apply: (length: Length) => void): void {
  if (typeof value === 'number' && Number.isFinite(value)) apply(value);
  if (typeof value === 'string' && /^-?[\d.]+%$/.test(value)) apply(value as Length);
}

function withLengthOrAuto(value: unknown, apply: (length: Length | 'auto') => void): void {
  if (value === 'auto') apply(value);
  else withLength(value, apply);
}

function withNumber(value: unknown, apply: (number: number) => void): void {
  if (typeof value === 'number') apply(value);
}

function withKeyword<Value>(table: Record<string, Value>, value: unknown, apply: (value: Value) => void) {
  const known = table[String(value)];
  if (known !== undefined) apply(known);
}

function applyFlex(node: Node, props: Props): void {
  withKeyword(FLEX_DIRECTION, props.flexDirection, (value) => node.setFlexDirection(value));
  withKeyword(JUSTIFY, props.justifyContent, (value) => node.setJustifyContent(value));
  withKeyword(ALIGN, props.alignItems, (value) => node.setAlignItems(value));
  withKeyword(ALIGN, props.alignSelf, (value) => node.setAlignSelf(value));
  withKeyword(ALIGN, props.alignContent, (value) => node.setAlignContent(value));
  withKeyword(WRAP, props.flexWrap, (value) => node.setFlexWrap(value));
  withNumber(props.flex, (value) => node.setFlex(value));
  withNumber(props.flexGrow, (value) => node.setFlexGrow(value));
  withNumber(props.flexShrink, (value) => node.setFlexShrink(value));
  withLengthOrAuto(props.flexBasis, (value) => node.setFlexBasis(value));
  withLength(props.gap, (value) => node.setGap(Gutter.All, value));
  withLength(props.columnGap, (value) => node.setGap(Gutter.Column, value));
  withLength(props.rowGap, (value) => node.setGap(Gutter.Row, value));
}

function applySize(node: Node, props: Props): void {
  withLengthOrAuto(props.width, (value) => node.setWidth(value));
  withLengthOrAuto(props.height, (value) => node.setHeight(value));
  withLength(props.minWidth, (value) => node.setMinWidth(value));
  withLength(props.minHeight, (value) => node.setMinHeight(value));
  withLength(props.maxWidth, (value) => node.setMaxWidth(value));
  withLength(props.maxHeight, (value) => node.setMaxHeight(value));
  withNumber(props.aspectRatio, (value) => node.setAspectRatio(value));
}

function applyEdges(node: Node, props: Props): void {
  for (const [name, edge] of EDGES) {
    withLengthOrAuto(props[`margin${name}`], (value) => node.setMargin(edge, value));
    withLength(props[`padding${name}`], (value) => node.setPadding(edge, value));
    withNumber(props[`border${name}Width`], (value) => node.setBorder(edge, value));
    const position = name ? props[name.toLowerCase()] : props.inset;
    withLength(position, (value) => node.setPosition(edge, value));
  }
}

/** Passes a view's styles to its layout node. */
export function applyStyle(node: Node, props: Props): void {
  withKeyword(POSITION, props.position, (value) => node.setPositionType(value));
  withKeyword(DISPLAY, props.display, (value) => node.setDisplay(value));
  withKeyword(OVERFLOW, props.overflow, (value) => node.setOverflow(value));
  applyFlex(node, props);
  applySize(node, props);
  applyEdges(node, props);
}
