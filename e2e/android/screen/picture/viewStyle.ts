/*
 * Translates the props that decide a view's looks into CSS entries. Props that are not set yield
 * undefined or an empty value, which `element` leaves out. Borders are kept apart from the rest,
 * because the drawing puts them on an element of their own; the corners are needed on both.
 */
import type { NativeView } from '../../NativeSide';
import { cssColor, cssLength } from './css';

type Props = NativeView['props'];

interface Shadow {
  offsetX?: number;
  offsetY?: number;
  blurRadius?: number;
  spreadDistance?: number;
  color?: number;
}

const EDGES = ['Top', 'Right', 'Bottom', 'Left'];
/**
 * React Native's corner names with the form that CSS uses in border-top-left-radius and the like.
 */
const CORNERS = {
  TopLeft: 'top-left',
  TopRight: 'top-right',
  BottomLeft: 'bottom-left',
  BottomRight: 'bottom-right',
};

/** The thinnest line that the picture shows. */
const HAIRLINE = 0.5;

function shadowOf({ elevation, boxShadow }: Props): string | undefined {
  // A boxShadow list takes precedence over elevation, even when it is empty.
  if (Array.isArray(boxShadow)) {
    return boxShadow
      .map(({ offsetX = 0, offsetY = 0, blurRadius = 0, spreadDistance = 0, color }: Shadow) =>
        [offsetX, offsetY, blurRadius, spreadDistance]
          .map(cssLength)
          .concat(cssColor(color) ?? '#0004')
          .join(' '),
      )
      .join(',');
  }
  // An elevation of 4 becomes a shadow 2px down with a blur of 6px; a missing or invalid one gives
  // none.
  const height = Number(elevation) || 0;
  return height > 0 ? `0 ${height / 2}px ${height * 1.5}px rgba(0,0,0,.3)` : undefined;
}

function transformOf({ transform }: Props): string {
  // Flattens the list of objects into pairs and keeps their order, since moving and then turning
  // differs from turning and then moving.
  const steps: [string, unknown][] = Array.isArray(transform) ? transform.flatMap(Object.entries) : [];
  return steps
    .map(([name, value]) => {
      if (name.startsWith('translate')) return `${name}(${cssLength(value)})`;
      // A bare number is taken as radians; a string such as '45deg' brings its unit.
      if (name.startsWith('rotate')) return `${name}(${typeof value === 'number' ? `${value}rad` : value})`;
      // Steps of other kinds are left out of the result.
      return name.startsWith('scale') ? `${name}(${value})` : '';
    })
    .join(' ')
    .trim();
}

function backgroundOf({ type, props }: NativeView): string | undefined {
  const { colors, startPoint, endPoint } = props as {
    colors?: unknown;
    startPoint?: number[];
    endPoint?: number[];
  };
  if (!type.includes('LinearGradient') || !Array.isArray(colors)) return cssColor(props.backgroundColor);
  // Gradients run in one of two directions. Points [0, 0] and [1, 0] differ in x, so the gradient
  // runs to the right; with equal x or no start point it runs down.
  const isAcross = startPoint && startPoint[0] !== endPoint?.[0];
  return `linear-gradient(${isAcross ? 'to right' : 'to bottom'},${colors.map(cssColor).join(',')})`;
}

export function cornersOf(props: Props): Record<string, string | undefined> {
  const radius = (value: unknown) => (value === undefined ? undefined : cssLength(value));
  const corners = Object.entries(CORNERS).map(([name, css]) => [
    `border-${css}-radius`,
    radius(props[`border${name}Radius`]),
  ]);
  // The shorthand must come first, as it would otherwise reset the corners set one by one.
  return { 'border-radius': radius(props.borderRadius), ...Object.fromEntries(corners) };
}

/** How a view itself looks, without its place and its content. */
export const viewStyle = (view: NativeView) => ({
  background: backgroundOf(view),
  opacity: view.props.opacity as number | undefined,
  'box-shadow': shadowOf(view.props),
  transform: transformOf(view.props),
  ...cornersOf(view.props),
});

/** The lines around a view, which React Native draws within its box. */
export function bordersOf(props: Props): Record<string, string> | undefined {
  const borders = EDGES.flatMap((edge) => {
    // An edge's own width wins over borderWidth, and an edge of width 0 gets no line.
    const width = Number(props[`border${edge}Width`] ?? props.borderWidth) || 0;
    const color = cssColor(props[`border${edge}Color`]) ?? cssColor(props.borderColor) ?? '#000';
    // Thin lines are widened to stay visible: 0.33 is drawn as 0.5px.
    const line = `${Math.max(width, HAIRLINE)}px ${props.borderStyle ?? 'solid'} ${color}`;
    return width > 0 ? [[`border-${edge.toLowerCase()}`, line]] : [];
  });
  // Undefined tells the drawing that it needs no frame element.
  return borders.length ? Object.fromEntries(borders) : undefined;
}
