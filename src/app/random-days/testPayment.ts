import { sum } from './testLedger';

/** What each pay way pays, in cents. The amount that was entered last comes last, and none is 0. */
export type Amounts = Readonly<Record<string, number>>;

export interface Due {
  total: number;
  /** Above 0 a deduction. */
  offset: number;
  /** The one with which the bill was saved. */
  storedOffset: number;
}

/** What the fields have to pay: what is due less what was received before. */
interface Open extends Due {
  aside: number;
}

/** What the form fills in while nobody has entered anything. */
const DEFAULT_WAY = 'cash';

/** What a user has entered into the fields, or what a held bill has stored. */
interface Decision {
  at: Open;
  /** Absent while nothing was entered. */
  amounts?: Amounts;
  /** Pays what the typed amounts leave open, but at least `least`. */
  rest?: string;
  least?: number;
  /** Pays more or less once another amount is due. */
  taker?: string;
  /** The amounts were stored before this form was opened. */
  isStored?: boolean;
  /** Nobody has entered any of the amounts, so all of them give way. */
  givesWay?: boolean;
}

export const paid = (amounts: Amounts) => sum(Object.values(amounts));

/**
 * What a bill has to receive. A deduction above its total is no money to pay out, unless that was done earlier, or the bill has
 * received money and its total has become less than the deduction.
 */
export function sumDue({ total, offset, storedOffset }: Due, earlier = 0) {
  const stored = earlier > 0 ? total - storedOffset : 0;
  return total < 0 ? total - offset : Math.max(Math.min(0, earlier, stored), total - offset);
}

const sumOpen = (open: Open) => sumDue(open, open.aside) - open.aside;

/** The partner is credited with money that is due to him. Of a bill that he has paid, only once nothing is due any more. */
const isCredited = (open: Open) => open.aside <= 0 || sumDue(open, open.aside) <= 0;

const between = (least: number, amount: number, most: number) => Math.max(least, Math.min(amount, most));

export function change(amounts: Amounts, way: string, amount: number): Amounts {
  const { [way]: _, ...others } = amounts;
  return amount ? { ...others, [way]: amount } : others;
}

export const add = (one: Amounts, other: Amounts): Amounts =>
  Object.keys({ ...one, ...other }).reduce(
    (all, way) => change(all, way, (one[way] ?? 0) + (other[way] ?? 0)),
    {},
  );

/** `amounts` in the order of `entered`, whatever the order of the fields. */
const inOrderOf = (entered: Amounts, amounts: Amounts): Amounts =>
  Object.keys({ ...entered, ...amounts }).reduce((all, way) => change(all, way, amounts[way] ?? 0), {});

const negated = (amounts: Amounts): Amounts =>
  Object.fromEntries(Object.entries(amounts).map(([way, amount]) => [way, -amount]));

const unsigned = (amounts: Amounts): Amounts =>
  Object.fromEntries(Object.entries(amounts).map(([way, amount]) => [way, Math.abs(amount)]));

/** All ways to take `amount` off the pay ways, one after the other. */
const payBack = (amounts: Amounts, amount: number): Amounts[] =>
  Object.entries(amounts).flatMap(([way, before]) =>
    before < amount
      ? payBack(change(amounts, way, 0), amount - before)
      : [change(amounts, way, before - amount)],
  );

const isSame = (one: Amounts, other: Amounts) =>
  Object.keys({ ...one, ...other }).every((way) => one[way] === other[way]);

const textOf = (amounts: Amounts) =>
  Object.entries(amounts)
    .map(([way, amount]) => `${way} ${amount / 100}`)
    .join(' + ') || 'nothing';

/**
 * What the pay fields of a partner's bill have to hold. Where several outcomes are right, it goes on with those that the form
 * has shown.
 */
class ExpectedFields {
  shown: Amounts = {};
  /** When something was entered last. */
  entered?: Open;
  /** "Leave unpaid" was pressed last. */
  isUnpaid = false;
  get isTouched() {
    return this.entered !== undefined;
  }
  private possible: readonly Decision[];

  /**
   * `fillIn`: what the form enters while nobody has done so. `keepsAmounts`: the payments don't follow the total. `isSaved`:
   * a typed amount takes the place of what was filled in, and what was entered follows nothing.
   */
  constructor(
    private open: Open,
    private readonly fillIn: (open: Open) => Amounts[],
    private readonly keepsAmounts: boolean,
    private readonly isSaved = false,
  ) {
    this.possible = [{ at: open }];
  }

  /** Throws if the form shows what it should not. */
  compare(open: Open, shown: Amounts) {
    this.open = open;
    this.shown = shown;
    // A refund means the same with and without a sign.
    const read = (amounts: Amounts) => (ExpectedFields.isBack(open) ? unsigned(amounts) : amounts);
    const matching = this.possible.filter((decision) =>
      this.amountsOf(decision).some((amounts) => isSame(read(amounts), read(shown))),
    );
    if (!matching.length) {
      const expected = new Set(this.possible.flatMap((decision) => this.amountsOf(decision)).map(textOf));
      throw new Error(
        `${sumOpen(open) / 100} are open. The fields show ${textOf(shown)} instead of ${[...expected].join(', or ')}.`,
      );
    }
    this.possible = matching;
  }

  /** Another sum was received before. What was entered stays. */
  correctAside(aside: number) {
    this.open = { ...this.open, aside };
    if (this.isTouched) this.possible = this.stored();
  }

  /** Money is paid back. The amounts may be typed with or without a sign then. */
  private static isBack = (open: Open) => sumOpen(open) < 0;

  private static isInFull(amounts: Amounts, open: Open) {
    const sizes = Object.values(amounts).map((amount) =>
      ExpectedFields.isBack(open) ? -Math.abs(amount) : amount,
    );
    return sum(sizes) === sumOpen(open);
  }

  private amountsOf({ at, amounts, taker, isStored }: Decision): Amounts[] {
    const { open, keepsAmounts } = this;
    if (!amounts) return this.fillIn(open);
    if (this.isSaved) return [amounts];
    if (!taker || !ExpectedFields.isInFull(amounts, at)) return [amounts];
    const withOpen = (now: Open): Amounts => {
      const [due, before] = [sumOpen(now), sumOpen(at)];
      if (due === before) return amounts;
      if (due < 0 && isCredited(now)) return before < 0 ? amounts : {};
      if (due * before < 0) return { [taker]: due };
      const others = sum(
        Object.values(change(amounts, taker, 0)).map((amount) => (due < 0 ? Math.abs(amount) : amount)),
      );
      return change(amounts, taker, Math.sign(due) * Math.max(0, Math.abs(due) - others));
    };
    if (!keepsAmounts) return [withOpen(open)];
    const withOffset = withOpen({ ...open, total: at.total });
    if (isStored) return [amounts];
    // A correction of the earlier payment may count once the offset changes.
    if (open.offset === at.offset) return open.aside === at.aside ? [amounts] : [amounts, withOffset];
    // Once the goods of an order have changed, too, its payment may also count as one in part, or follow all that is due.
    return open.total === at.total ? [withOffset] : [withOffset, withOpen(open), amounts];
  }

  type(way: string, amount: number) {
    // An empty field that stays empty decides nothing.
    if (!amount && !this.shown[way]) return;
    this.possible = this.possible.flatMap((decision) => {
      const isSameWay = sumOpen(decision.at) * sumOpen(this.open) >= 0;
      const known = decision.amounts ? (isSameWay ? [this.kept(decision)] : this.stored()) : this.filledIn();
      return known.flatMap((one) => this.typed(one, way, amount));
    });
    this.noteEntry();
  }

  private noteEntry(isUnpaid = false) {
    this.entered = this.open;
    this.isUnpaid = isUnpaid;
  }

  /** What was entered on a saved bill gives way to nothing once another amount is due. */
  private kept(decision: Decision): Decision {
    const isLater = this.isSaved && sumOpen(decision.at) !== sumOpen(this.open);
    return isLater ? { at: this.open, amounts: decision.amounts } : decision;
  }

  private typed(
    { at, amounts: entered, rest, least: kept = 0, taker, givesWay }: Decision,
    way: string,
    typedAmount: number,
  ): Decision[] {
    // All amounts are above 0 here, also while money is paid back.
    const sign = ExpectedFields.isBack(this.open) ? -1 : 1;
    const turned = (amounts: Amounts) => (sign < 0 ? negated(amounts) : amounts);
    const due = sign * sumOpen(this.open);
    const shown = givesWay ? {} : turned(inOrderOf(entered ?? {}, this.shown));
    const before = entered && turned(entered);
    const amount = sign * typedAmount;
    const restWay = rest === way ? undefined : rest;
    const sizeOf = (part: number) => (sign < 0 ? Math.abs(part) : part);
    const open = (amounts: Amounts) => due - sum(Object.values(amounts).map(sizeOf));
    const typed = change(restWay ? change(shown, restWay, 0) : shown, way, amount);
    const starts = [typed];
    // A typed amount that has followed the total may give way again, down to what was typed. It is the rest then.
    let follower: string | undefined;
    let least = 0;
    if (before && taker && taker !== way && taker !== restWay) {
      const [was, is] = [sizeOf(before[taker] ?? 0), shown[taker] ?? 0];
      const left = open(change(typed, taker, 0));
      least = is > was ? was : 0;
      const keep = (value: number) => change(change(typed, taker, value), way, amount);
      if (is !== was) {
        starts.push(keep(between(least, left, is)));
        follower = taker;
      }
      if (is > was) starts.push(keep(was));
    }
    // After a part payment, or too much, of another amount due, the rest may be left open.
    const isClear = ExpectedFields.isInFull(this.shown, this.open) || sumOpen(at) === sumOpen(this.open);
    const decide = (amounts: Amounts, filled?: string, fixed = amounts): Decision => ({
      at: this.open,
      amounts: turned(amounts),
      rest: filled,
      taker: filled && amounts[filled] ? filled : (Object.keys(fixed).at(-1) ?? filled),
    });
    return starts.flatMap((start) => {
      const options = [decide(start)];
      if (restWay) {
        const filled = change(start, restWay, Math.max(kept, open(start)));
        options[0] = { ...decide(filled, restWay, start), least: kept };
        if (!isClear || follower) options.push(decide(change(start, restWay, shown[restWay] ?? 0)));
      }
      if (!follower) return options;
      return options.flatMap((option) => {
        const following = option.amounts![follower] ? { ...option, taker: follower } : option;
        return [option, following, { ...following, rest: follower, least }];
      });
    });
  }

  /** A tap on a pay way. With two in use it does nothing, unless more has become due on a saved bill. */
  tap(way: string) {
    const { open, shown, entered: last } = this;
    const due = sumOpen(open);
    const more = due - paid(shown);
    if (this.isSaved && last && Object.keys(shown).length && more && sumOpen(last) !== due) {
      this.possible = [{ at: open, amounts: change(shown, way, (shown[way] ?? 0) + more) }];
      return this.noteEntry();
    }
    // What is filled in to be paid back may come from several pay ways.
    const isFilledIn = this.possible.every(({ amounts }) => !amounts);
    const [entered = due, ...others] = isFilledIn && open.aside ? [] : Object.values(this.shown);
    if (others.length) return;
    const amounts = change({}, way, entered);
    const isInFull = ExpectedFields.isInFull(amounts, open);
    // An amount that was stored may stay when another one is typed.
    this.possible = this.possible.flatMap(({ isStored }) =>
      [...(isInFull ? [way] : []), ...(isStored || !isInFull ? [undefined] : [])].map((rest) => ({
        at: open,
        amounts,
        rest,
        taker: way,
      })),
    );
    this.noteEntry();
  }

  leaveUnpaid() {
    this.possible = [{ at: this.open, amounts: {} }];
    this.noteEntry(true);
  }

  /** The amounts were stored before, so any of them may give way to a typed one. */
  takeStored(shown = this.shown) {
    this.shown = shown;
    this.possible = [...this.stored(), ...(paid(shown) ? [] : [{ at: this.open }])];
  }

  private stored(): Decision[] {
    const { open: at, shown: amounts } = this;
    const ways = Object.keys(amounts);
    const stored = [false, true].map((isStored) => ({ at, amounts, isStored }));
    if (!ExpectedFields.isInFull(amounts, at) || !ways.length) return stored;
    const rests = [...ways, undefined];
    return stored.flatMap((one) => rests.flatMap((rest) => ways.map((taker) => ({ ...one, rest, taker }))));
  }

  /** The amounts that the form has filled in give way to typed ones. */
  private filledIn(): Decision[] {
    const { open: at, shown: amounts } = this;
    if (this.isSaved) return [{ at, amounts: {}, givesWay: true }];
    if (!ExpectedFields.isInFull(amounts, at)) return [{ at, amounts }];
    const ways = Object.keys(amounts);
    return (ways.length ? ways : [DEFAULT_WAY]).map((way) => ({ at, amounts, rest: way, taker: way }));
  }
}

/**
 * What a partner's bill has to show and to store of its payment. Of a saved bill, what it has received stays, and the fields
 * pay the difference like a new bill.
 */
export class ExpectedPayment {
  private fields: ExpectedFields;
  private earlier: Amounts = {};
  /** What was due when the bill was saved, if it was paid in full. */
  private settledDue?: number;
  private isSaved = false;

  /** `keepsAmounts`: the form fills nothing in, and its payments don't follow the total. */
  constructor(
    private due: Due,
    private readonly keepsAmounts: boolean,
  ) {
    const fillIn = (open: Open) =>
      this.keepsAmounts ? {} : change({}, DEFAULT_WAY, Math.max(0, sumOpen(open)));
    this.fields = new ExpectedFields({ ...due, aside: 0 }, (open) => [fillIn(open)], keepsAmounts);
  }

  /** A payment in full follows what is due with a pay way that has received money. */
  private followEarlier(open: Open): Amounts[] {
    const { earlier } = this;
    const more = sumOpen(open);
    const isOut = paid(earlier) < 0 || (more < 0 && isCredited(open));
    if (this.keepsAmounts || !more || paid(earlier) !== this.settledDue || isOut) return [{}];
    const ways = Object.keys(earlier);
    if (more > 0) return (ways.length ? ways : [DEFAULT_WAY]).map((way) => ({ [way]: more }));
    return payBack(earlier, -more).map((left) => add(left, negated(earlier)));
  }

  private get open(): number {
    return sumOpen({ ...this.due, aside: paid(this.earlier) });
  }

  /** Compares what the fields show, and the whole payment. */
  compare(due: Due, shown: Amounts, whole: Amounts) {
    this.due = due;
    const { earlier, fields } = this;
    fields.compare({ ...due, aside: paid(earlier) }, shown);
    if (!isSame(add(shown, earlier), whole))
      throw new Error(`The bill would store ${textOf(whole)} instead of ${textOf(add(shown, earlier))}.`);
  }

  /** While nothing is open, a tap on a saved bill changes nothing. */
  private get isSettled(): boolean {
    return this.isSaved && !this.open && !Object.keys(this.fields.shown).length;
  }

  type(way: string, amount: number) {
    this.fields.type(way, amount);
  }

  tap(way: string) {
    if (!this.isSettled) this.fields.tap(way);
  }

  leaveUnpaid() {
    if (!this.isSettled) this.fields.leaveUnpaid();
  }

  get mayCorrect(): boolean {
    return Object.keys(this.earlier).length > 0;
  }

  correct(amounts: Amounts) {
    const isChanged = paid(amounts) !== paid(this.earlier);
    this.earlier = amounts;
    if (isChanged) this.fields.correctAside(paid(amounts));
  }

  /** The money that nobody has entered: what has become due since the last entry, as far as it is open. */
  private get unseen(): number {
    const { open, fields, settledDue, due, earlier } = this;
    const { entered, isUnpaid } = fields;
    const known = entered ? sumDue(entered, entered.aside) : settledDue;
    if (this.keepsAmounts || known === undefined) return 0;
    if (entered && isUnpaid && sumOpen(entered) * open > 0) return 0;
    const more = sumDue(due, paid(earlier)) - known;
    const left = entered ? open - paid(fields.shown) : open;
    return more * left > 0 ? Math.sign(left) * Math.min(Math.abs(left), Math.abs(more)) : 0;
  }

  /** Whether the form has to ask about money that nobody has entered. */
  get asksAboutMoney(): boolean {
    return this.unseen !== 0;
  }

  /** Whether the form has to ask about an amount that was typed beside earlier payments. */
  get asksAboutAdvance(): boolean {
    const { open, mayCorrect, fields } = this;
    const now = paid(fields.shown);
    const wasSettled = fields.entered !== undefined && !sumOpen(fields.entered);
    return mayCorrect && now !== 0 && now !== open && (this.keepsAmounts || wasSettled);
  }

  /** The earlier payments after a correction by the one amount that was typed. */
  private isCorrected(after: Amounts): boolean {
    const { earlier, fields } = this;
    const [[way = '', amount = 0] = [], ...others] = Object.entries(fields.shown);
    const isPayment = amount > 0 && Object.values(earlier).every((before) => before > 0);
    if (others.length || !isPayment) return true;
    const sumAfter = earlier[way] ? paid(change(earlier, way, amount)) : Math.max(paid(earlier), amount);
    return after[way] === amount && paid(after) === sumAfter;
  }

  /** The whole payment after the answers to the questions, if `whole` was paid before. */
  checkAnswered(
    whole: Amounts,
    after: Amounts,
    { isPaid, isInAdvance }: { isPaid?: boolean; isInAdvance?: boolean },
  ) {
    const { earlier, unseen, fields } = this;
    // The correction has changed what is open.
    if (isInAdvance === false && isPaid !== undefined) return;
    const before = paid(fields.entered ? whole : earlier);
    const isKept = isInAdvance === false ? this.isCorrected(after) : isSame(after, whole);
    const isRight = isPaid === undefined ? isKept : paid(after) === before + (isPaid ? unseen : 0);
    if (!isRight)
      throw new Error(`After the questions, ${textOf(after)} is paid instead of ${textOf(whole)}.`);
  }

  /** The bill was saved, or loaded after that. */
  receive(whole: Amounts) {
    const due = sumDue(this.due, paid(whole));
    this.earlier = whole;
    this.isSaved = true;
    this.settledDue = due === paid(whole) ? due : undefined;
    const open = { ...this.due, aside: paid(whole) };
    this.fields = new ExpectedFields(open, (now) => this.followEarlier(now), this.keepsAmounts, true);
  }

  /** The bill was held and taken up again. */
  takeUp() {
    this.fields.takeStored();
  }
}
