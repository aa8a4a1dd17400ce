const LONGEST_LIST = 450;

/** A list of goods, shortened to fit a dialog. */
export const cutList = (list: string): string =>
  list.length > LONGEST_LIST ? `${list.slice(0, LONGEST_LIST)}...` : list;
