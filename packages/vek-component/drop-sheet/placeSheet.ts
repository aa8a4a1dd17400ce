import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Where a sheet's panel lies inside the pane or window that the sheet fills. */
export interface SheetPlace {
  top: number;
  left: number;
  width: number;
  height: number;
}

/** On a pad; a phone or a narrow pane gives its whole width. */
const PANEL_WIDTH = 480;
/** Under a trigger near the lower edge the sheet rises over it. */
const LEAST_HEIGHT = 360;

const numberOr = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise);

/** Places a panel under its trigger: `below` is the room from there to the lower edge. */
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
