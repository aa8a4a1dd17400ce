/*
 * Holds a unit set while it is edited, from the form's units to the list that is handed back.
 * `setUnits` fills the entries and remembers them as the opened state; later edits replace the
 * array instead of changing it in place, because only a new reference is observed. `errorOf`
 * judges one entry, and `canConfirm` applies it to all of them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isSameValue } from '@client/base/util/ownChanges';
import type { DictRow } from '@client/contract/goodsBaseData';
import { action, makeObservable, observable } from 'mobx';
import { BASE_UNIT_KEY, type GoodsFormUnit, type UnitSetEntry } from './unitSet';

const blankEntry = (key: string, conversionCoefficient = ''): UnitSetEntry => ({
  key,
  conversionUnit: '',
  show_conversionUnit: '',
  conversionCoefficient,
});

const entryOf = ({ key, unitId, unitName, num }: GoodsFormUnit): UnitSetEntry => ({
  key,
  conversionUnit: unitId,
  show_conversionUnit: unitName,
  conversionCoefficient: String(num),
});

/** An empty factor counts as 1. */
const factorOf = ({ conversionCoefficient }: UnitSetEntry) => conversionCoefficient.trim() || '1';

/** A style's base unit and its further units with their conversion factors. */
@injectable()
export class UnitManageStore {
  /** The base unit comes first. */
  @observable.ref entries: UnitSetEntry[] = [blankEntry(BASE_UNIT_KEY, '1')];

  private opened = this.entries;

  constructor() {
    makeObservable(this);
  }

  get hasChanges(): boolean {
    return !isSameValue(this.entries, this.opened);
  }

  @action setUnits(units: readonly GoodsFormUnit[]): void {
    const base = units.find(({ key }) => key === BASE_UNIT_KEY);
    this.entries = [base ? entryOf(base) : blankEntry(BASE_UNIT_KEY, '1')];
    // The form's keys need not be unique, and the editor addresses entries by key.
    for (const unit of units) if (unit !== base) this.addEntry(entryOf(unit));
    // A set with the base unit alone gets one blank line to fill in. This happens before `opened`
    // is set, so the line does not count as a change.
    if (this.entries.length === 1) this.addEntry();
    this.opened = this.entries;
  }

  @action addEntry(entry?: UnitSetEntry): void {
    const isFree = (key: string) => !this.entries.some((other) => other.key === key);
    let key = entry?.key ?? BASE_UNIT_KEY;
    // With `unit` and `unit1` taken, a blank entry tries both and gets `unit2`. A given entry
    // keeps its own key if that is free and not empty.
    for (let number = 1; !key || !isFree(key); number += 1) key = `${BASE_UNIT_KEY}${number}`;
    this.entries = [...this.entries, entry ? { ...entry, key } : blankEntry(key)];
  }

  @action removeEntry(key: string): void {
    this.entries = this.entries.filter((entry) => entry.key !== key);
  }

  setUnit(key: string, { sid, name }: DictRow): void {
    this.change(key, { conversionUnit: sid, show_conversionUnit: name });
  }

  setFactor(key: string, conversionCoefficient: string): void {
    this.change(key, { conversionCoefficient });
  }

  @action private change(key: string, changes: Partial<UnitSetEntry>): void {
    this.entries = this.entries.map((entry) => (entry.key === key ? { ...entry, ...changes } : entry));
  }

  /** What is wrong with an entry's unit or factor, as a message. */
  errorOf(entry: UnitSetEntry): string | undefined {
    // Ids are compared as text, so 5 and '5' are the same unit. Only the later of two equal
    // entries is reported, as the first one finds itself.
    const first = this.entries.find((other) => String(other.conversionUnit) === String(entry.conversionUnit));
    if (entry.conversionUnit && first !== entry) return i18n.t('unitSet.duplicate');
    const factor = factorOf(entry);
    // `.5` and `012` pass; `5.`, `0` and `-1` do not.
    return /^\d*\.?\d+$/.test(factor) && Number(factor) > 0 ? undefined : i18n.t('unitSet.invalidFactor');
  }

  get canConfirm(): boolean {
    // A line without a unit blocks confirming until it is filled in or removed.
    return this.entries.every((entry) => entry.conversionUnit && !this.errorOf(entry));
  }

  get result(): UnitSetEntry[] {
    // `2.50` is returned as `2.5`.
    return this.entries.map((entry) => ({
      ...entry,
      conversionCoefficient: String(Number(factorOf(entry))),
    }));
  }
}
