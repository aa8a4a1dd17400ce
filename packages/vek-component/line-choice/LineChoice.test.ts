/*
 * Checks how `LineChoice` steps, types, checks, reloads and folds lines under different rules.
 * `choose` builds a choice over an observable list, and each case overrides only the rules it is
 * about, on top of `plain`. The table covers single quantity changes; the later tests run
 * sequences in which each step builds on the state left by the one before.
 */
import { observable, runInAction } from 'mobx';
import { LineChoice, type LineGroup, type LineRules } from './LineChoice';

interface Owed {
  id: string;
  /** What can be sent or picked at most. */
  rest: number;
  /**
   * Left out, it leaves the lower limit to the default of `LineChoice`.
   */
  lowest?: number;
}

const line = (id: string, rest: number, lowest?: number): Owed => ({ id, rest, lowest });

const plain: LineRules<Owed> = {
  idOf: ({ id }) => id,
  startOf: ({ rest }) => rest,
  limitsOf: ({ rest }) => ({ highest: rest }),
};

function choose(rules: Partial<LineRules<Owed>> = {}, lines = [line('a', 5), line('b', 3)]) {
  // Without `deep: false`, MobX would wrap the groups and lines in observable copies. `LineChoice`
  // computes its lines from this box, so replacing the content through `show` acts as a reload.
  const loaded = observable.box<readonly LineGroup<Owed>[]>([{ id: '1', head: 'Bill 1', lines }], {
    deep: false,
  });
  const choice = new LineChoice(() => loaded.get(), { ...plain, ...rules });
  const quantities = () => choice.lines.map((each) => choice.quantityOf(each));
  const show = (groups: readonly LineGroup<Owed>[]) => runInAction(() => loaded.set(groups));
  return { choice, quantities, show };
}

const ids = (lines: readonly Owed[]) => lines.map(({ id }) => id).join();

/** The rules of the forms that choose lines. Each case starts with 5 of 5 on line a, and 3 of 3 on line b. */
const toOwed = {};
const anyQuantity = { limitsOf: () => ({ highest: Number.POSITIVE_INFINITY }) };
/**
 * One line may exceed what is owed, but a change of the whole group may not: `a+` gives 6, while
 * `all+` is refused for both lines.
 */
const groupToOwed: Partial<LineRules<Owed>> = {
  limitsOf: ({ rest }, { ofGroup }) => ({ highest: ofGroup ? rest : Number.POSITIVE_INFINITY }),
};
const atLeastOne: Partial<LineRules<Owed>> = { limitsOf: ({ rest }) => ({ lowest: 1, highest: rest }) };
/**
 * Typing 4 for all lines sets b to 3 and still reports it as too high. The lowest quantity holds
 * only for steps, as a typed one may go down to 0.
 */
const cutToPlan: Partial<LineRules<Owed>> = {
  cutsTyped: true,
  limitsOf: ({ rest, lowest }, { isTyped }) => ({ lowest: isTyped ? 0 : lowest, highest: rest }),
};
/**
 * Typing may pass the limit, stepping may not: 8 is accepted for a, but a step from 5 to 6 is
 * refused.
 */
const typedFreely: Partial<LineRules<Owed>> = {
  limitsOf: ({ rest }, { isTyped }) => ({ highest: isTyped ? Number.POSITIVE_INFINITY : rest }),
};

test.each<[string, string, Partial<LineRules<Owed>>, number[], string]>([
  // rules, change, quantities, refused lines
  ['up to owed', 'a+', toOwed, [5, 3], 'high a'],
  ['up to owed', 'a=6', toOwed, [5, 3], 'high a'],
  ['up to owed', 'all=4', toOwed, [4, 3], 'high b'],
  ['up to owed', 'all=-1', toOwed, [5, 3], 'low a,b'],
  ['up to owed', 'a=2.345', toOwed, [2.35, 3], ''],
  ['any quantity', 'a+', anyQuantity, [6, 3], ''],
  ['any quantity', 'a=x', anyQuantity, [5, 3], ''],
  ['from the head up to owed', 'a+', groupToOwed, [6, 3], ''],
  ['from the head up to owed', 'all+', groupToOwed, [5, 3], 'high a,b'],
  ['at least one', 'b=0', atLeastOne, [5, 3], 'low b'],
  ['cut to the plan', 'all=4', cutToPlan, [4, 3], 'high b'],
  ['typed freely', 'a=8', typedFreely, [8, 3], ''],
  ['typed freely', 'a+', typedFreely, [5, 3], 'high a'],
])('%s: %s', (_, change, rules, expected, refusedText) => {
  const { choice, quantities } = choose(rules);
  // Splits a change such as `a=2.345` into the lines, the sign and the text to type. After `+` the
  // text is empty and unused.
  const [, which, sign, number = ''] = /^(all|a|b)([+=])(.*)$/.exec(change)!;
  const lines = choice.lines.filter(({ id }) => which === 'all' || id === which);
  const ofGroup = which === 'all';
  const refused = sign === '+' ? choice.step(lines, 1, ofGroup) : choice.type(lines, number, ofGroup);
  // An empty list gives 0, which is filtered out below, so a change without refusals yields an
  // empty text.
  const texts = [
    refused.tooHigh.length && `high ${ids(refused.tooHigh)}`,
    refused.tooLow.length && `low ${ids(refused.tooLow)}`,
  ];
  expect(texts.filter(Boolean).join()).toBe(refusedText);
  expect(quantities()).toEqual(expected);
});

test('minus stops at the lowest quantity and lowers a quantity above the limit', () => {
  // Line b starts at 3, above its limit of 1. The first step stores 2, which is read back as 1,
  // and the second reaches 0. Line a goes from 3 to 2 and is then refused, since 1 is below its
  // lowest quantity.
  const { choice, quantities } = choose({ ...cutToPlan, startOf: () => 3 }, [line('a', 5, 2), line('b', 1)]);
  expect(ids(choice.step(choice.lines, -1).tooLow)).toBe('');
  expect(ids(choice.step(choice.lines, -1).tooLow)).toBe('a');
  expect(quantities()).toEqual([2, 0]);
});

test('marks and totals follow the lines, whatever their order', () => {
  const special = line('c', 0);
  // Line c can't be checked, so `check` skips it and `markOf` ignores it; otherwise the mark could
  // never become true.
  const { choice } = choose({ canCheck: ({ rest }) => rest > 0 }, [line('a', 0.1), line('b', 0.2), special]);
  const [a, b] = choice.lines as [Owed, Owed];
  choice.check([b, special], true);
  expect([choice.markOf(choice.lines), choice.checkedTotalNum]).toEqual(['mixed', 0.2]);
  choice.check([a], true);
  // Plain floating-point addition of 0.1 and 0.2 would not give exactly 0.3.
  expect([choice.markOf(choice.lines), choice.checkedAll, choice.checkedTotalNum]).toEqual([true, true, 0.3]);
  // With everything checked, the default argument turns this call into unchecking.
  choice.checkAll();
  expect([choice.markOf(choice.lines), choice.chosen]).toEqual([false, []]);
  expect(choice.markOf([])).toBe(false);
});

test('a form decides how quantities and check marks depend on each other', () => {
  const { choice, quantities } = choose({
    startOf: () => 0,
    checkedAfterChange: (quantity) => quantity !== 0,
    // Only checking by group sets quantities. For a single line the result is undefined, so a
    // keeps its 2 when it is unchecked below.
    quantityOnCheck: ({ rest }, isChecked, scope) => (scope === 'group' ? (isChecked ? rest : 0) : undefined),
  });
  const [a] = choice.lines as [Owed];
  choice.type([a], '2');
  expect(ids(choice.chosen.map(({ line: chosen }) => chosen))).toBe('a');
  choice.check([a], false);
  expect(quantities()).toEqual([2, 0]);
  choice.check(choice.lines, true, 'group');
  expect(quantities()).toEqual([5, 3]);
  // Zero unchecks a through `checkedAfterChange` while b stays checked, hence the mixed mark.
  choice.type([a], '0');
  expect(choice.markOf(choice.lines)).toBe('mixed');
});

test('a reload keeps checks and quantities by line, within the new limits', () => {
  const { choice, quantities, show } = choose();
  const [a, b] = choice.lines as [Owed, Owed];
  choice.check([a], true);
  choice.type([a], '4');
  choice.type([b], '1');
  // The reload moves the lines, adds one and lowers the limit of a to 2, so its typed 4 is read as
  // 2.
  show([
    { id: '2', head: 'Bill 2', lines: [line('new', 9)] },
    { id: '1', head: 'Bill 1', lines: [line('b', 3), line('a', 2)] },
  ]);
  expect(quantities()).toEqual([9, 1, 2]);
  expect(choice.chosen).toEqual([{ line: line('a', 2), quantity: 2 }]);
  // The old object of a still works, because entries are found by id. Its quantity stays 2, now as
  // the start quantity, but its check mark is gone.
  choice.reset([a]);
  expect([quantities(), choice.chosen]).toEqual([[9, 1, 2], []]);
  choice.reset();
  expect(quantities()).toEqual([9, 3, 2]);
});

test('a folded group hides its groups and lines', () => {
  // Folding goes by group id: only `1_y` starts folded, until `setOpen` overrides that.
  const { choice, show } = choose({ startsFolded: (id) => id === '1_y' });
  const style = (id: string) => ({ id: `1_${id}`, head: id, lines: [line(id, 1)] });
  const [x, y] = [style('x'), style('y')];
  show([{ id: '1', head: 'Bill 1', groups: [x, y] }]);
  const keys = () => choice.rows.map(({ key }) => key).join(' ');
  expect(keys()).toBe('group_1 group_1_x header_1_x line_x group_1_y');
  choice.setOpen(x, false);
  choice.setOpen(y, true);
  expect(keys()).toBe('group_1 group_1_x group_1_y header_1_y line_y');
  choice.setOpen({ id: '1' }, false);
  expect(keys()).toBe('group_1');
  // Folding affects only the rows; the lines of a closed group still belong to the choice.
  expect(choice.lines).toHaveLength(2);
});
