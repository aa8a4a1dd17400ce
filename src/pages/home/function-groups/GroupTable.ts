import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** `Title` is `TextKey` until the entry is translated. */
export type GroupEntry<Title = string> = RouteLink & {
  title: Title;
  source: GlyphName;
  /** Without this right, or one of these, the entry is not listed. A tap checks nothing. */
  right?: { id: string | readonly string[] };
  /** A condition that permissions cannot express. */
  when?(params: BizParamsStore): boolean;
};

export interface GroupSection<Title = string> {
  /** Names a section with rules of its own. */
  key?: 'saleSummary' | 'purchaseSummary';
  title: Title;
  data: GroupEntry<Title>[];
}

export interface GroupPage<Title = string> {
  title: Title;
  sections: GroupSection<Title>[];
}

/** A board as it is declared, before its titles are translated. */
export interface GroupTable {
  title: TextKey;
  pages: GroupPage<TextKey>[];
}
