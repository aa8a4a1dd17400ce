import type { GlyphName } from '@client/vek-component/icon/svgData';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

export type GroupEntry = RouteLink & {
  title: string;
  source: GlyphName;
  /** Without this right the entry is not listed. A tap checks nothing. */
  right?: { id: string };
  /** A condition that permissions cannot express. */
  when?(params: BizParamsStore): boolean;
};

export interface GroupSection {
  /** Names a section with rules of its own. */
  key?: 'saleSummary' | 'purchaseSummary';
  title: string;
  data: GroupEntry[];
}

export interface GroupPage {
  title: string;
  sections: GroupSection[];
}

/** A board as it is declared: every title is a text key. */
export interface GroupTable {
  title: string;
  pages: GroupPage[];
}
