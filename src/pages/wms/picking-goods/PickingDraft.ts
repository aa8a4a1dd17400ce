import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { PageDraft } from '@client/base/storage/PageDraft';
import { isNumber, isText, listOf, recordOf } from '@client/base/storage/shapes';
import { comparer, reaction, runInAction } from 'mobx';
import { carryOver, type PickedRow } from './pickedRows';

interface CountedRow extends Pick<PickedRow, 'styleCode' | 'color' | 'size' | 'uniCode'> {
  key: string;
  __pickedNum: number;
}

interface Counts {
  rows: CountedRow[];
}

interface PickingPage<Row> {
  getStorageKey(): string;
  rows(): readonly Row[];
  /** Names a row for as long as its goods are picked at the same place. */
  keyOf(row: Row): string;
  /** What this user counts on the row is not recorded by the service. */
  isUnsaved(row: Row): boolean;
}

/** Keeps what was counted on a picking page, until the service has recorded it. */
export class PickingDraft<Row extends PickedRow> {
  private readonly draft: PageDraft<Counts>;

  constructor(private readonly page: PickingPage<Row>) {
    this.draft = new PageDraft({
      getStorageKey: () => page.getStorageKey(),
      isContent: recordOf<Counts>({
        rows: listOf(recordOf<CountedRow>({ key: isText, __pickedNum: isNumber, uniCode: listOf(isText) })),
      }),
      read: () => (this.counted.length ? { rows: this.counted } : undefined),
    });
  }

  private get counted(): CountedRow[] {
    return this.page.rows().flatMap((row) => {
      const { styleCode, color, size, __pickedNum, uniCode } = row;
      if (!__pickedNum || !this.page.isUnsaved(row)) return [];
      return [{ key: this.page.keyOf(row), styleCode, color, size, __pickedNum, uniCode: [...uniCode] }];
    });
  }

  /** Writes the counts after each change. Call the returned function when the page closes. */
  follow(): () => void {
    const stop = reaction(
      () => this.counted,
      () => this.draft.autoSave(),
      { equals: comparer.structural },
    );
    return () => {
      stop();
      this.draft.dispose();
    };
  }

  /**
   * Loads the page, and puts the stored counts on the rows that are still open. Names the others, unless the service has
   * recorded just what was counted.
   */
  async restoreAfter(load: () => Promise<void>): Promise<void> {
    const stored = await this.draft.loadFromStorage();
    await load();
    if (!stored) return;
    const rowOf = (key: string) => this.page.rows().find((row) => this.page.keyOf(row) === key);
    runInAction(() => {
      for (const counted of stored.rows) {
        const row = rowOf(counted.key);
        if (row && this.page.isUnsaved(row)) carryOver(row, counted);
      }
    });
    void this.draft.saveToStorage();
    const num = decimalMath.plus(0, ...this.counted.map(({ __pickedNum }) => __pickedNum));
    if (num) toast.show(i18n.t('_picking.countRestored', { num }));
    const dropped = stored.rows.filter(({ key, __pickedNum }) => rowOf(key)?.__pickedNum !== __pickedNum);
    if (!dropped.length) return;
    const lines = dropped.map(
      ({ key, styleCode, color, size, __pickedNum }) =>
        `${styleCode} ${color} ${size}: ${__pickedNum} → ${rowOf(key)?.__pickedNum ?? 0}`,
    );
    const message = [i18n.t('_picking.countChanged'), ...lines].join('\n');
    await new Promise<void>((resolve) => alertHelper.alert(message, resolve));
  }

  clear(): void {
    void this.draft.clearStorage();
  }
}
