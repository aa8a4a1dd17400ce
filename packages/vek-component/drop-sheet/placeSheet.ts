import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** The position of a sheet's panel within its pane or window. */
export interface SheetPlace {
  top: number;
  left: number;
  width: number;
  height: number;
}

/** The width on a pad. On a phone or in a narrow pane the panel takes the full width. */
const PANEL_WIDTH = 480;
/** With less space below the trigger, the sheet moves up over it. */
const LEAST_HEIGHT = 360;

const numberOr = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise);

/** Places a panel below its trigger. `below` is the distance from there to the bottom edge. */
export function placeSheet(
  trigger: { left: number; bottom: number },
  host: { width: number; below: number },
  panelStyle?: StyleProp<ViewStyle>,
): SheetPlace {
  const { width, marginHorizontal } = StyleSheet.flatten(panelStyle) ?? {};
  const wanted = numberOr(width, PANEL_WIDTH) + 2 * numberOr(marginHorizontal, 0);
  const given = Math.min(wanted, host.width);
  const height = Math.min(Math.max(host.below, LEAST_HEIGHT), host.below + trigger.bottom);
  return {
    top: trigger.bottom + host.below - height,
    left: Math.max(0, Math.min(trigger.left, host.width - given)),
    width: given,
    height,
  };
}
