import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import { action, computed, makeObservable, observable } from 'mobx';
import { acceptStep, clampInputNum } from './stepRules';

/** A bill, customer or style with its lines, or with further groups. */
export interface LineGroup<Line, Head = unknown> {
  /** Unique in the list, and the same after a reload. */
  id: string;
  /** What the group's head row shows. */
  head: Head;
  groups?: readonly LineGroup<Line, Head>[];
  lines?: readonly Line[];
}

export interface QuantityLimits {
  /** 0 by default. */
  lowest?: number;
  /** `Infinity` for none. */
  highest?: number;
}

export interface QuantityChange {
  isTyped: boolean;
  /** The change applies to all lines of a group. */
  ofGroup: boolean;
}

export interface LineRules<Line> {
  /** Unique in the list, and the same after a reload. */
  idOf(line: Line): string;
  /** Lines that the list does not show now, such as those of an earlier search. They are sent if the user has checked them. */
  unlisted?(): readonly Line[];
  /** The quantity of a line that the user hasn't changed. */
  startOf(line: Line): number;
  limitsOf(line: Line, change: QuantityChange): QuantityLimits;
  /** A typed quantity above the limit is cut to it. By default it is refused. */
  cutsTyped?: boolean;
  startsChecked?: boolean;
  canCheck?(line: Line): boolean;
  /** Whether a line is checked after its quantity was changed. By default its check mark stays. */
  checkedAfterChange?(quantity: number): boolean;
  /** The quantity that a line takes when it is checked or unchecked. By default it stays. */
  quantityOnCheck?(line: Line, isChecked: boolean, scope: CheckScope): number | undefined;
  /** Called when the quantity of a line is set, if only to what it was. */
  onQuantitySet?(line: Line): void;
  startsFolded?(groupId: string): boolean;
}

/** What the user pressed to check lines. */
export type CheckScope = 'line' | 'group' | 'all';

/** The lines whose quantity was refused, or cut. */
export interface RefusedLines<Line> {
  tooHigh: Line[];
  tooLow: Line[];
}

export interface ChosenLine<Line> {
  line: Line;
  quantity: number;
}

export type ChoiceRow<Line, Head = unknown> =
  | { type: 'group'; key: string; level: number; group: LineGroup<Line, Head> }
  | { type: 'lineHeader'; key: string; group: LineGroup<Line, Head> }
  | { type: 'line'; key: string; line: Line };

type Step = 1 | -1;

interface Entry {
  isChecked?: boolean;
  quantity?: number;
}

export function linesOf<Line>(groups: readonly LineGroup<Line>[]): Line[] {
  return groups.flatMap((group) => [...linesOf(group.groups ?? []), ...(group.lines ?? [])]);
}

/**
 * The lines that the user has checked, and the quantity of each line. What the user has set is kept by line id, apart
 * from the loaded rows: it survives a reload until `reset`. `groups` must read observable state.
 */
export class LineChoice<Line, Head = unknown> {
  private readonly entries = observable.map<string, Entry>([], { deep: false });
  private readonly folds = observable.map<string, boolean>();

  constructor(
    private readonly groups: () => readonly LineGroup<Line, Head>[],
    readonly rules: LineRules<Line>,
  ) {
    makeObservable(this);
  }

  @computed get lines(): readonly Line[] {
    return linesOf(this.groups());
  }

  /** The checked lines, also those that the list does not show now. */
  @computed get chosen(): readonly ChosenLine<Line>[] {
    return this.chosenOf([...this.lines, ...this.hidden]);
  }

  /** The checked lines that the list does not show now. */
  @computed get hidden(): readonly Line[] {
    const unlisted = this.rules.unlisted?.() ?? [];
    if (!unlisted.length) return [];
    const listed = new Set(this.lines.map((line) => this.rules.idOf(line)));
    return unlisted.filter((line) => this.entryOf(line)?.isChecked && !listed.has(this.rules.idOf(line)));
  }

  @computed get checkedTotalNum(): number {
    return numberUtil.toFixed(
      decimalMath.plus(0, ...this.chosen.map(({ quantity }) => quantity)),
      getNumRound(),
    );
  }

  @computed get checkedAll(): boolean {
    return this.markOf(this.lines) === true;
  }

  /** The rows of the list: groups, and the header and lines of each open group. */
  @computed get rows(): readonly ChoiceRow<Line, Head>[] {
    return this.rowsOf(this.groups(), 0);
  }

  /** The user has checked lines or changed quantities, if only on lines that a search hides now. */
  get hasChanges(): boolean {
    const { idOf, startOf, startsChecked = false, unlisted } = this.rules;
    const starts = new Map(this.lines.map((line) => [idOf(line), startOf(line)]));
    const hidden = unlisted && new Set(unlisted().map(idOf));
    // The checked lines that a search hides are known, so any other one has been handled by a colleague.
    const isGone = (id: string, isChecked: boolean) =>
      isChecked && hidden !== undefined && !hidden.has(id) && !starts.has(id);
    return [...this.entries].some(
      ([id, { isChecked = startsChecked, quantity = starts.get(id) }]) =>
        !isGone(id, isChecked) && (isChecked !== startsChecked || quantity !== starts.get(id)),
    );
  }

  chosenOf(lines: readonly Line[]): ChosenLine<Line>[] {
    return lines
      .filter((line) => this.isChecked(line))
      .map((line) => ({ line, quantity: this.quantityOf(line) }));
  }

  isChecked(line: Line): boolean {
    const { startsChecked = false } = this.rules;
    return this.canCheck(line) && (this.entryOf(line)?.isChecked ?? startsChecked);
  }

  /** A quantity from before a reload is cut to what can still be typed. */
  quantityOf(line: Line): number {
    const quantity = this.entryOf(line)?.quantity;
    if (quantity === undefined) return this.rules.startOf(line);
    const { highest } = this.rules.limitsOf(line, { isTyped: true, ofGroup: false });
    return clampInputNum(quantity, highest).num;
  }

  /** 0 for a line that the user has neither changed nor checked. */
  enteredOf(line: Line): number {
    const isEntered = this.entryOf(line)?.quantity !== undefined || this.isChecked(line);
    return isEntered ? this.quantityOf(line) : 0;
  }

  canCheck(line: Line): boolean {
    return this.rules.canCheck?.(line) ?? true;
  }

  /** Whether all lines are checked that can be. */
  markOf(lines: readonly Line[]): boolean | 'mixed' {
    const marks = new Set(lines.filter((line) => this.canCheck(line)).map((line) => this.isChecked(line)));
    return marks.size > 1 ? 'mixed' : marks.has(true);
  }

  @action check(lines: readonly Line[], isChecked: boolean, scope: CheckScope = 'line'): void {
    for (const line of lines) {
      if (!this.canCheck(line)) continue;
      const quantity = this.rules.quantityOnCheck?.(line, isChecked, scope);
      this.change(line, { isChecked, ...(quantity !== undefined && { quantity }) });
    }
  }

  /** Checks all lines that the list shows, or unchecks all, also those that it does not show now. */
  checkAll(isChecked = !this.checkedAll): void {
    this.check(isChecked ? this.lines : [...this.lines, ...this.hidden], isChecked, 'all');
  }

  /** Raises or lowers the quantity of each line that has room. */
  @action step(lines: readonly Line[], step: Step, ofGroup = false): RefusedLines<Line> {
    const refused: RefusedLines<Line> = { tooHigh: [], tooLow: [] };
    for (const line of lines) {
      const { lowest, highest } = this.rules.limitsOf(line, { isTyped: false, ofGroup });
      const next = decimalMath.plus(this.quantityOf(line), step);
      if (acceptStep(next, highest, step, lowest)) this.setQuantity(line, next);
      else (step > 0 ? refused.tooHigh : refused.tooLow).push(line);
    }
    return refused;
  }

  /** Sets a typed quantity. Text that isn't a number changes nothing. */
  @action type(lines: readonly Line[], text: string, ofGroup = false): RefusedLines<Line> {
    const refused: RefusedLines<Line> = { tooHigh: [], tooLow: [] };
    if (!numberUtil.isNumber(text)) return refused;
    const typed = numberUtil.toFixed(text, getNumRound());
    for (const line of lines) {
      const { lowest = 0, highest } = this.rules.limitsOf(line, { isTyped: true, ofGroup });
      const { num, isCut } = clampInputNum(typed, highest);
      if (isCut) refused.tooHigh.push(line);
      if (typed < lowest) refused.tooLow.push(line);
      else if (!isCut || this.rules.cutsTyped) this.setQuantity(line, num);
    }
    return refused;
  }

  /** Sets a quantity without the limits, such as one that was computed from the stock. */
  @action setQuantity(line: Line, quantity: number): void {
    this.rules.onQuantitySet?.(line);
    const isChecked = this.rules.checkedAfterChange?.(quantity);
    this.change(line, { quantity, ...(isChecked !== undefined && { isChecked }) });
  }

  /** Gives the lines their start quantity again. Their check marks stay. */
  @action resetQuantities(lines: readonly Line[]): void {
    for (const line of lines) this.change(line, { quantity: undefined });
  }

  /** Forgets what the user has set on these lines, such as those that were sent; by default on all. */
  @action reset(lines?: readonly Line[]): void {
    if (!lines) this.entries.clear();
    for (const line of lines ?? []) this.entries.delete(this.rules.idOf(line));
  }

  isOpen({ id }: Pick<LineGroup<Line>, 'id'>): boolean {
    return this.folds.get(id) ?? !this.rules.startsFolded?.(id);
  }

  @action setOpen({ id }: Pick<LineGroup<Line>, 'id'>, isOpen: boolean): void {
    this.folds.set(id, isOpen);
  }

  private entryOf(line: Line): Entry | undefined {
    return this.entries.get(this.rules.idOf(line));
  }

  private change(line: Line, change: Entry): void {
    this.entries.set(this.rules.idOf(line), { ...this.entryOf(line), ...change });
  }

  private rowsOf(groups: readonly LineGroup<Line, Head>[], level: number): ChoiceRow<Line, Head>[] {
    return groups.flatMap((group) => {
      const head: ChoiceRow<Line, Head> = { type: 'group', key: `group_${group.id}`, level, group };
      if (!this.isOpen(group)) return [head];
      const lines = (group.lines ?? []).map(
        (line): ChoiceRow<Line, Head> => ({ type: 'line', key: `line_${this.rules.idOf(line)}`, line }),
      );
      const header: ChoiceRow<Line, Head> = { type: 'lineHeader', key: `header_${group.id}`, group };
      return [
        head,
        ...this.rowsOf(group.groups ?? [], level + 1),
        ...(lines.length ? [header, ...lines] : []),
      ];
    });
  }
}
