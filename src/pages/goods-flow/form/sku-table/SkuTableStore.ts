import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { action, makeObservable, observable } from 'mobx';
import type { Sku } from './skuAxes';

/** The texts of a table with one row per SKU and one column per `Field`. */
export class SkuTableStore<Field extends string> {
  /** In the order in which the rows are checked and handed back. */
  @observable.ref skus: readonly Sku[] = [];
  readonly colorsizeMap = observable.map<string, Partial<Record<Field, string>>>([], { deep: false });
  /** The table as it was opened. */
  private known: ReadonlyMap<string, Partial<Record<Field, string>>> = new Map();

  constructor() {
    makeObservable(this);
  }

  @action setSkus(skus: readonly Sku[]): void {
    this.skus = skus;
    this.colorsizeMap.replace(skus.map(({ key }) => [key, {}]));
  }

  textOf(key: string, field: Field): string {
    return this.colorsizeMap.get(key)?.[field] ?? '';
  }

  /** Call it once the table is filled: `hasChanges` is about what follows. */
  protected markUnchanged(): void {
    this.known = new Map(this.colorsizeMap);
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return [...this.colorsizeMap].some(([key, row]) =>
      (Object.keys(row) as Field[]).some((field) => row[field] !== (this.known.get(key)?.[field] ?? '')),
    );
  }

  /** For a table of numbers: tells the user of one that cannot be read. The table must not be confirmed then. */
  checkNumbers(): boolean {
    const unclear = this.skus.find(({ key }) =>
      Object.values(this.colorsizeMap.get(key) ?? {}).some(hasUnclearComma),
    );
    if (unclear)
      toast.show(punctuate`${joinTexts([unclear.colorName, unclear.sizeName])}：${i18n.t('numValidTips')}`);
    return !unclear;
  }

  /** A key that is not in the table changes nothing. */
  @action setItemValueForKey(key: string, field: Field, text: string): void {
    const row = this.colorsizeMap.get(key);
    if (row) this.colorsizeMap.set(key, { ...row, [field]: text });
  }

  @action setColumn(field: Field, text: string, skus = this.skus): void {
    for (const { key } of skus) this.setItemValueForKey(key, field, text);
  }
}
