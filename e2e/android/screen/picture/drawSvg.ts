/*
 * Translates the native views of react-native-svg back into SVG markup. The outer element sets the
 * size, the coordinate system and the current colour; the shapes in it are written recursively,
 * each with its geometry and the paint props it sets itself.
 */
import type { NativeView, Place } from '../../NativeSide';
import { cssColor, escapeHtml } from './css';

type Props = NativeView['props'];

/**
 * The attribute names serve both to read the props and to write the SVG.
 */
const SHAPES: Record<string, { tag: string; attributes: string[] }> = {
  RNSVGPath: { tag: 'path', attributes: ['d'] },
  RNSVGCircle: { tag: 'circle', attributes: ['cx', 'cy', 'r'] },
  RNSVGEllipse: { tag: 'ellipse', attributes: ['cx', 'cy', 'rx', 'ry'] },
  RNSVGRect: { tag: 'rect', attributes: ['x', 'y', 'width', 'height', 'rx', 'ry'] },
  RNSVGLine: { tag: 'line', attributes: ['x1', 'y1', 'x2', 'y2'] },
};
/**
 * Indexed by the number in the prop, so 1 is 'round'. An index outside the list gives undefined,
 * and the attribute is then left out.
 */
const LINE_CAPS = ['butt', 'round', 'square'];
const LINE_JOINS = ['miter', 'round', 'bevel'];

/** The library passes some values as objects. */
const unwrap = (value: unknown) =>
  value !== null && typeof value === 'object' && 'value' in value ? value.value : value;

/**
 * 'currentColor' resolves to the colour that drawSvg puts on the outer element. Otherwise the
 * payload or the bare value must be a colour number; anything else paints nothing.
 */
function paintOf(value: unknown): string {
  const { type, payload } = (value ?? {}) as { type?: number; payload?: unknown };
  return type === 2 ? 'currentColor' : (cssColor(payload ?? value) ?? 'none');
}

function attributesOf(props: Props, names: readonly string[]): string {
  // Only paint props named in propList are written. The others must stay out, because an attribute
  // on the shape would override what it inherits from its group.
  const set = new Set(Array.isArray(props.propList) ? props.propList : []);
  const all: [string, unknown][] = names.map((name) => [name, unwrap(props[name])]);
  if (set.has('fill')) all.push(['fill', paintOf(props.fill)]);
  if (set.has('stroke')) all.push(['stroke', paintOf(props.stroke)]);
  if (set.has('strokeWidth')) all.push(['stroke-width', unwrap(props.strokeWidth)]);
  if (set.has('strokeLinecap')) all.push(['stroke-linecap', LINE_CAPS[Number(props.strokeLinecap)]]);
  if (set.has('strokeLinejoin')) all.push(['stroke-linejoin', LINE_JOINS[Number(props.strokeLinejoin)]]);
  // SVG takes the six numbers in this order: 1 0 0 1 5 0 moves a shape right by 5.
  if (Array.isArray(props.matrix)) all.push(['transform', `matrix(${props.matrix.join(' ')})`]);
  return all
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${name}="${escapeHtml(String(value))}"`)
    .join(' ');
}

function drawShape({ type, props, children }: NativeView): string {
  // Types outside the table become a group, so their children are still drawn and inherit its
  // attributes.
  const { tag, attributes } = SHAPES[type] ?? { tag: 'g', attributes: [] };
  return `<${tag} ${attributesOf(props, attributes)}>${children.map(drawShape).join('')}</${tag}>`;
}

/** An icon or a chart of react-native-svg. */
export function drawSvg({ props, children }: NativeView, { width, height }: Place): string {
  const { minX = 0, minY = 0, vbWidth, vbHeight } = props;
  // A viewBox 24 wide and high in a place of 48 by 48 doubles every shape. Without one, units are
  // pixels.
  const viewBox = vbWidth ? `viewBox="${minX} ${minY} ${vbWidth} ${vbHeight}"` : '';
  const color = cssColor(props.color) ?? cssColor(props.tintColor) ?? '#000';
  const shapes = children.map(drawShape).join('');
  return `<svg width="${width}" height="${height}" ${viewBox} style="display:block;color:${color}">${shapes}</svg>`;
}
