import { createContext, useEffect, useState } from 'react';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { isDuoHardware } from './duoHardware';
import { isDuoUnfoldedPortrait, type SideInsets, TABLET_SHORT_SIDE } from './duoInsets';
import { DUO_STATUS_CORNER_WIDTH } from './duoTopRight';
import { getDuoWindowSnapshot } from './duoWindowSource';
import { useWindowDimensions } from './useWindowDimensions';

export const DUO_RAIL_WIDTH = 88;
/** Space above the rows for the status icons or the camera, by window form. */
export const DUO_RESERVE_STATUS = 150;
export const DUO_RESERVE_STATUS_PORTRAIT = 200;
export const DUO_RESERVE_CAMERA = 60;
export const DUO_SHORT_WINDOW = 500;
/** The least top padding of a rail that is not beside a side inset. */
export const DUO_NO_STRIP_RAIL_TOP = 120;
export const DUO_ROW_MIN = 60;
export const DUO_ROW_MAX = 76;
export const DUO_ROW_COMPACT_MIN = 30;
export const DUO_EDGE_SETTLE_MS = 2500;
export const DUO_EDGE_NULL_SETTLE_MS = 1500;
const BASE_PADDING = 12;

/** Null: there is no rail. */
export type RailEdge = 'left' | 'right' | null;

interface ItemMetrics {
  iconSize: number;
  labelFontSize?: number;
  itemPaddingHorizontal?: number;
  labelGap?: number;
}

export interface SideRail extends ItemMetrics {
  edge: RailEdge;
  width: number;
  paddingTop: number;
  paddingBottom: number;
  rowHeight: number;
  gap: number;
  /** The rows are too low for a comfortable icon and label. */
  compact: boolean;
}

const STATUS_CORNER_FORM = {
  iconSize: 40,
  labelFontSize: 15,
  itemPaddingHorizontal: 8,
  labelGap: 6,
  rowMin: 73,
  rowMax: 92,
};
const OTHER_FORM = { iconSize: 32, rowMin: DUO_ROW_MIN, rowMax: DUO_ROW_MAX };

/** Provided by the tab navigator. `oppositeInset` is the side inset across from the rail; `setEdge` overrides the edge. */
export const DuoRailContext = createContext<{
  edge: RailEdge;
  oppositeInset: number;
  setEdge(edge: RailEdge): void;
}>({
  edge: null,
  oppositeInset: 0,
  setEdge: () => {},
});

const insetEdgeOf = ({ left, right }: SideInsets): RailEdge =>
  right > 0 ? 'right' : left > 0 ? 'left' : null;

const isUnfolded = (width: number, height: number) => Math.min(width, height) > TABLET_SHORT_SIDE;

export function isDuoStatusCornerForm(width: number, height: number, insets: SideInsets): boolean {
  return !insetEdgeOf(insets) && isDuoUnfoldedPortrait(width, height);
}

/** The width to keep free at the right of an unfolded phone without side insets; otherwise 0. */
export function duoStatusRailWidth(width: number, height: number, insets: SideInsets): number {
  if (insetEdgeOf(insets) || !isUnfolded(width, height)) return 0;
  return height > width ? DUO_STATUS_CORNER_WIDTH : DUO_RAIL_WIDTH;
}

function topReserve(width: number, height: number): number {
  if (height < DUO_SHORT_WINDOW) return DUO_RESERVE_CAMERA;
  return height > width ? DUO_RESERVE_STATUS_PORTRAIT : DUO_RESERVE_STATUS;
}

function rowGap(height: number): number {
  if (height >= 900) return 12;
  return height >= 700 ? 8 : 0;
}

interface RailInput {
  windowWidth: number;
  windowHeight: number;
  insets: EdgeInsets;
  itemCount: number;
}

export function computeSideRail({ windowWidth, windowHeight, insets, itemCount }: RailInput): SideRail {
  const insetEdge = insetEdgeOf(insets);
  const edge = insetEdge ?? (isUnfolded(windowWidth, windowHeight) ? 'right' : null);
  const top = BASE_PADDING + insets.top;
  const paddingTop =
    insetEdge || !edge ? top + topReserve(windowWidth, windowHeight) : Math.max(top, DUO_NO_STRIP_RAIL_TOP);
  const paddingBottom = BASE_PADDING + insets.bottom;
  const gap = rowGap(windowHeight);
  const rows = Math.max(1, itemCount);
  const available = Math.floor((windowHeight - paddingTop - paddingBottom - gap * rows) / rows);

  const { rowMin, rowMax, ...item } = isDuoStatusCornerForm(windowWidth, windowHeight, insets)
    ? STATUS_CORNER_FORM
    : OTHER_FORM;
  const compact = available < rowMin;
  const rowHeight = compact ? Math.max(DUO_ROW_COMPACT_MIN, available) : Math.min(rowMax, available);
  const width = duoStatusRailWidth(windowWidth, windowHeight, insets) || DUO_RAIL_WIDTH;
  return { edge, width, paddingTop, paddingBottom, rowHeight, gap, compact, ...item };
}

/** The width of the status corner, and the whole window that it was computed for. */
export function useDuoStatusCornerInset(insets: SideInsets) {
  // Subscribes to window changes.
  useWindowDimensions();
  if (!isDuoHardware()) return { inset: 0, win: null };
  const win = getDuoWindowSnapshot();
  return { inset: duoStatusRailWidth(win.width, win.height, insets), win };
}

/** Delays moving or removing the rail, so that it stays put while the window is still changing. */
export function useStableRailEdge(edge: RailEdge): RailEdge {
  const [settled, setSettled] = useState(edge);
  useEffect(() => {
    if (edge === settled) return undefined;
    if (settled === null) {
      setSettled(edge);
      return undefined;
    }
    const timer = setTimeout(
      () => setSettled(edge),
      edge === null ? DUO_EDGE_NULL_SETTLE_MS : DUO_EDGE_SETTLE_MS,
    );
    return () => clearTimeout(timer);
  }, [edge, settled]);
  return settled ?? edge;
}
