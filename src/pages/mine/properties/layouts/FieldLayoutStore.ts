import { i18n } from '@client/base/i18n/i18n';
import { isSameValue } from '@client/base/util/ownChanges';
import type { SelfView } from '@client/contract/session';
import { action, makeObservable, observable } from 'mobx';
import type { UserApi } from '@/core/api/UserApi';

export interface FieldRow {
  key: string;
  title: string;
  isSelected?: boolean;
}

export const VIEW_TYPE = '1';

/** The stored text for no fields. An empty text would mean that nothing was stored. */
const NO_FIELDS = '1';

export const shownText = (rows: readonly FieldRow[]): string =>
  rows.flatMap(({ key, isSelected }) => (isSelected ? key : [])).join() || NO_FIELDS;

/** The user's choice of the fields of one form, which the server keeps as one record per menu code. */
export abstract class FieldLayoutStore<Row extends FieldRow = FieldRow> {
  /** Sections of rows. Empty until the layout has loaded. */
  @observable.ref propItems: readonly (readonly Row[])[] = [];
  /** `propItems` when the layout was loaded or saved last. */
  private savedItems = this.propItems;
  selectedItemKeys: readonly string[] = [];
  pk?: string;

  abstract readonly title: string;
  abstract readonly menuCode: string;

  constructor(protected readonly userApi: UserApi) {
    makeObservable(this);
  }

  get isLoaded(): boolean {
    return this.propItems.length > 0;
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return !isSameValue(this.propItems, this.savedItems);
  }

  @action protected showItems(items: readonly (readonly Row[])[]): void {
    this.propItems = items;
    this.savedItems = items;
  }

  chgItemSelectStatus(key: string, isSelected: boolean): void {
    this.changeRow(key, (row) => ({ ...row, isSelected }));
  }

  @action protected changeRow(key: string, change: (row: Row) => Row): void {
    this.propItems = this.propItems.map((rows) => rows.map((row) => (row.key === key ? change(row) : row)));
  }

  protected async saveRecord(fields: Pick<SelfView, 'tds' | 'options'>): Promise<void> {
    // Without the loaded rows, a save would wipe the stored layout.
    if (!this.isLoaded) throw new Error(i18n.t('loadingFailedTryAgain'));
    const { propItems } = this;
    const { pk } = await this.userApi.fetchSaveSelfView({
      ...(this.pk && { pk: this.pk }),
      jsonparam: { ...fields, menuCode: this.menuCode, viewType: VIEW_TYPE },
    });
    if (pk) this.pk = String(pk);
    this.savedItems = propItems;
  }
}
