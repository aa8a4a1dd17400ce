/*
 * Loads the columns of one export target, lets them be ticked and reordered on the device, and
 * sends the whole list back. Edits stay local until `save` or `resetExportColumns` posts them. All
 * changes go through `show`, which replaces the list and the failure together, so observers don't
 * see a new list beside an old error.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { ExportColumn } from '@client/contract/exports';
import { action, makeObservable, observable } from 'mobx';
import { getExportColumnsRequest, setExportColumnsRequest } from './exportColumnsApi';

/** The choice and order of an export target's columns, which the server keeps. */
export class ExportColumnsStore {
  /** In screen order. Absent until loaded. */
  @observable.ref columns?: readonly ExportColumn[];
  /**
   * The message of the last failed load. Cleared by the next call of `show` that passes none, so
   * an edit clears it too.
   */
  @observable failure?: string;

  constructor(private readonly target: string | number) {
    makeObservable(this);
  }

  async load(): Promise<void> {
    // Clears an earlier failure before the request starts, but keeps rows that are already loaded.
    this.show(this.columns);
    try {
      const { data } = await getExportColumnsRequest({ target: this.target });
      this.show(data?.rows ?? []);
    } catch (error) {
      this.show(this.columns, (error as Error).message);
    }
  }

  toggle(field: string): void {
    // An unknown field gives -1, which matches no position, so no column changes.
    const index = this.columns?.findIndex((column) => column.field === field);
    this.show(
      this.columns?.map((column, at) =>
        at === index ? { ...column, haveSet: column.haveSet === 1 ? 0 : 1 } : column,
      ),
    );
  }

  sort(fields: readonly string[]): void {
    // Sorts a copy, since the list is readonly and observed by reference. A field missing from
    // `fields` has index -1 and moves to the front.
    this.show([...(this.columns ?? [])].sort((a, b) => fields.indexOf(a.field) - fields.indexOf(b.field)));
  }

  /** Resolves to whether the choice was saved. Failures are shown to the user. */
  async save(): Promise<boolean> {
    const { target, columns = [] } = this;
    if (!columns.some(({ haveSet }) => haveSet === 1)) {
      alertHelper.alert(i18n.t('chooseAtLeastOneColumn'));
      return false;
    }
    // The order is the position among all columns, not among the chosen ones: with the first and
    // third of three chosen, the orders are 0, -1 and 2.
    const jsonParam = columns.map((column, index) => ({
      ...column,
      order: column.haveSet === 1 ? index : -1,
    }));
    return (await runWithLoading(() => setExportColumnsRequest({ target, jsonParam }))).ok;
  }

  /** Restores the server's default columns. Resolves like `save`. */
  async resetExportColumns(): Promise<boolean> {
    const { target, columns = [] } = this;
    // A list with no column chosen is what asks for the defaults, which is why `save` refuses to
    // send one.
    const jsonParam = columns.map((column): ExportColumn => ({ ...column, haveSet: 0 }));
    const { ok } = await runWithLoading(async () => {
      await setExportColumnsRequest({ target, jsonParam });
      // The defaults are known only to the server, so they are fetched once the reset has gone
      // through.
      await this.load();
    });
    return ok;
  }

  @action private show(columns: readonly ExportColumn[] | undefined, failure?: string): void {
    this.columns = columns;
    this.failure = failure;
  }
}
