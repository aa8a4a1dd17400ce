type Sections = readonly { data?: readonly unknown[] }[] | undefined;

const LEAST_INITIAL_ROWS = 10;

/** For a section list that renders all its rows at once and keeps them attached. */
export const FLAT_SECTION_LIST_REMOVE_CLIPPED_SUBVIEWS = false;

/** Each section counts its header and its footer too. */
export const countFlatSectionItems = (sections: Sections): number =>
  (sections ?? []).reduce((count, { data }) => count + (data?.length ?? 0) + 2, 0);

export const flatSectionListInitialNumToRender = (sections: Sections): number =>
  Math.max(countFlatSectionItems(sections), LEAST_INITIAL_ROWS);
