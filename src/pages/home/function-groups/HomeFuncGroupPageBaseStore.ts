/*
 * Turns a declared table into the translated pages a board shows. Subclasses supply the table, and
 * the view reads `pages` and `tabHidden`.
 */
import { i18n } from '@client/base/i18n/i18n';
import { computed, makeObservable } from 'mobx';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { GroupPage, GroupTable } from './GroupTable';
import { offeredSections } from './offeredSections';

const { t } = i18n;

export abstract class HomeFuncGroupPageBaseStore {
  constructor(
    private readonly table: GroupTable,
    private readonly params: BizParamsStore,
  ) {
    makeObservable(this);
  }

  get title(): string {
    return t(this.table.title);
  }

  /** The entries that the user may open, translated. Empty pages are left out. */
  @computed get pages(): GroupPage[] {
    // Sections are filtered first, so a page is dropped only when the user is offered none of its
    // sections.
    return this.table.pages
      .map(({ title, sections }) => ({ title: t(title), sections: offeredSections(sections, this.params) }))
      .filter(({ sections }) => sections.length > 0);
  }

  /**
   * Also true without any page, so the view must handle an empty list.
   */
  get tabHidden(): boolean {
    return this.pages.length < 2;
  }
}
