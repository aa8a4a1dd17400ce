export enum CardItemType {
  /** A figure below its title, two in a line. */
  figure = 1,
  /** Figures side by side over the whole width. */
  band = 2,
  /** Lines with a title and a value each. */
  lines = 3,
  /** Figures as those of the first type, over the whole width. */
  figures = 4,
}

export interface CardItem {
  /** The field of the response that has the value. */
  key?: string;
  title?: string;
  /** "-" before the first response. */
  value?: string;
  /** The change against the period before, in percent. */
  desc?: number;
  type?: CardItemType;
  /** Opens a page other than that of the card. A single figure then stands to the right of the card's only other one. */
  navigateKey?: string;
  /** The items of the types 2 to 4. */
  data?: readonly CardItem[];
}

/** One card of a section. */
export interface CardGroup {
  key: string;
  title: string;
  explain: string;
  itemList: readonly CardItem[];
}
