import { otherMediaLimit } from './mediaList';

interface GridFacts {
  windowWidth: number;
  videoCount: number;
  /** The media without a colour, videos included. */
  otherCount: number;
  colorPictureCount: number;
  colorCount: number;
}

/** How many of a group's entries get a tile. If it is folded, the last of them is the fold tile. */
export interface GroupLayout {
  shown: number;
  isFolded: boolean;
  hasAddTile: boolean;
}

const GROUPING_COUNT = 30;
const MARGINS = 40;
const TILE_WIDTH = 200;

function columnsOf(width: number, isGrouped: boolean): number {
  const perRow = Math.floor(width / TILE_WIDTH);
  if (perRow > 7) return 7;
  return isGrouped ? 5 : Math.max(3, perRow);
}

function groupLayout(count: number, mostTiles: number, hasAddTile: boolean): GroupLayout {
  const shown = Math.min(count, mostTiles - (hasAddTile ? 1 : 0));
  return { shown, isFolded: shown < count, hasAddTile };
}

export function gridLayout({
  windowWidth,
  videoCount,
  otherCount,
  colorPictureCount,
  colorCount,
}: GridFacts) {
  // Videos count twice.
  const isGrouped = videoCount + otherCount >= GROUPING_COUNT || colorPictureCount > 0;
  const columns = columnsOf(windowWidth - MARGINS, isGrouped);
  const mostTiles = (isGrouped ? columns : 9) + Math.max(0, videoCount - 3);
  return {
    isGrouped,
    columns,
    other: groupLayout(otherCount, mostTiles, otherCount < otherMediaLimit(colorCount)),
    colored: groupLayout(colorPictureCount, columns, false),
  };
}
