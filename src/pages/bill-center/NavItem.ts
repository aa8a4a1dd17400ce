import type { GlyphName } from '@client/vek-component/icon/svgData';

/** An item at the right of the bill centre's header. */
export interface NavItem {
  key: string;
  type: 'icon' | 'title' | 'dropdown';
  source?: GlyphName;
  /** The word of a title, and the label of an icon. */
  text: string;
  hidden?: boolean;
  hanler?(): unknown;
  dropdownDataSource?: readonly NavMenuEntry[];
}

export interface NavMenuEntry {
  key: string;
  title: string;
  hanlder(): unknown;
}
