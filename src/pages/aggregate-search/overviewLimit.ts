export interface OverviewLimit {
  shown: number;
  /** More hits than this add the link to the kind's list. */
  moreAbove: number;
}

export const THREE_ROWS: OverviewLimit = { shown: 3, moreAbove: 3 };

/** How many goods the aggregate search shows in its overview. */
export function aggregateGoodsLimit(isTablet: boolean, isLandscape: boolean): OverviewLimit {
  return isTablet ? { shown: isLandscape ? 7 : 5, moreAbove: 7 } : THREE_ROWS;
}
