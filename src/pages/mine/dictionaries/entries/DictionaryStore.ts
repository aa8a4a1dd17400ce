/*
 * Turns the generic paged table store into a dictionary that serves a list page and an edit page.
 * The base class's question is narrowed by the disabled switch, reduced to a small filter, and
 * passed with the sort to the subclass, which makes the request. Subclasses also supply the saves
 * and may add tags to the rows.
 */
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable } from 'mobx';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import type { CellTag, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { type DictEntry, type EditableDictionary, type EntryValues, isDisabled } from './EditableDictionary';

export interface EntryFilter {
  name?: string;
  delflag?: 0;
}

/** A dictionary of named entries: its searchable list, and the saves of its edit page. */
export abstract class DictionaryStore<Entry extends DictEntry = DictEntry>
  extends PageTableBaseStore<Entry>
  implements EditableDictionary<Entry>
{
  @observable isShowDisableItem = false;

  /** `title` names one entry, and `listTitle` the list of them. */
  constructor(
    title: string,
    readonly listTitle = title,
  ) {
    super();
    makeObservable(this);
    this.title = title;
    this.pageSize = 30;
    this.updateSearchConfig({
      placeholder: i18n.t('searchName'),
      filterHidden: true,
      sortFilterHidden: true,
    });
  }

  protected abstract fetchEntries(
    filter: EntryFilter,
    sort: ListQuestion['sort'],
  ): Promise<PageAnswer<Entry, Partial<Entry>>>;

  abstract saveEntry(values: EntryValues<Entry>): Promise<void>;

  abstract toggleEntry(entry: Entry): Promise<void>;

  protected tagsOf(_entry: Entry): CellTag[] {
    return [];
  }

  @action setShowDisableItem(isShown: boolean): void {
    // Changes the flag alone; the caller has to reload the list afterwards.
    this.isShowDisableItem = isShown;
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  protected getQuestion(): ListQuestion {
    // Overrides the base filter completely: empty when disabled entries are shown, otherwise
    // delflag '0'.
    return { ...super.getQuestion(), filter: this.isShowDisableItem ? {} : { delflag: '0' } };
  }

  protected get paging() {
    return { curpageno: this.pageNo, pagesize: this.pageSize };
  }

  protected requestPage({ searchText, filter, sort }: ListQuestion) {
    // The presence of delflag decides, not its value. Searching for "box" with disabled entries
    // hidden gives { name: 'box', delflag: 0 }; an empty search with them shown gives {}.
    return this.fetchEntries(
      { ...(searchText && { name: searchText }), ...('delflag' in filter && { delflag: 0 }) },
      sort,
    );
  }

  getItemFormModel(entry: Entry): TableListCellItem<Entry> {
    // The subclass's tags come first, and the disabled tag stays hidden unless delflag is 1.
    const tags = [...this.tagsOf(entry), { title: i18n.t('stateDisabled'), hide: !isDisabled(entry) }];
    return { key: entry.id, title: entry.name, tags, originData: entry };
  }
}
