import { i18n } from '@client/base/i18n/i18n';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { computed, makeObservable } from 'mobx';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

export type GroupEntry = RouteLink & {
  title: string;
  source: GlyphName;
  /** Without it the entry is not listed. A tap checks nothing. */
  right: { id: string };
};

export interface GroupSection {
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

const { t } = i18n;

export abstract class HomeFuncGroupPageBaseStore {
  constructor(
    private readonly table: GroupTable,
    private readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
  }

  get title(): string {
    return t(this.table.title);
  }

  /** The entries that the user may open, translated. Empty sections and pages are left out. */
  @computed get pages(): GroupPage[] {
    return this.table.pages
      .map(({ title, sections }) => ({
        title: t(title),
        sections: sections.map((section) => this.offered(section)).filter(({ data }) => data.length > 0),
      }))
      .filter(({ sections }) => sections.length > 0);
  }

  get tabHidden(): boolean {
    return this.pages.length < 2;
  }

  private offered({ title, data }: GroupSection): GroupSection {
    const granted = data.filter(({ right }) => this.permissionSvc.hasPermission(right.id));
    return { title: t(title), data: granted.map((entry) => ({ ...entry, title: t(entry.title) })) };
  }
}
