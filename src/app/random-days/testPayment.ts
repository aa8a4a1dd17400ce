import { sum } from './testLedger';

/** What each pay way pays, in cents. The amount that was entered last comes last, and none is 0. */
export type Amounts = Readonly<Record<string, number>>;

export interface Due {
  total: number;
  /** Above 0 a deduction. */
  offset: number;
}

/** What the form fills in while nobody has entered anything. */
const DEFAULT_WAY = 'cash';

/** The part of a payment that is decided: all of it, or what comes on top of the money that a bill has received. */
interface Scope {
  received: Amounts;
  /** -1 while money is paid back. The amounts of a decision are above 0 in both cases. */
  sign: 1 | -1;
}

const ALL: Scope = { received: {}, sign: 1 };

/** What a user has entered, or a held bill has stored. */
interface Decision {
  scope: Scope;
  at: Due;
  /** Absent while nothing was entered. */
  amounts?: Amounts;
  /** Pays what the typed amounts leave open, but at least `least`. */
  rest?: string;
  least?: number;
  /** Pays more or less once another amount is due. */
  taker?: string;
  /** The amounts were stored before this form was opened, or have been since. */
  isStored?: boolean;
}

/** What a saved bill has received. */
interface Receipt {
  sum: number;
  /** As the user has corrected them. */
  amounts: Amounts;
  /** It was all that was due. */
  isAll: boolean;
}

export const sumDue = ({ total, offset }: Due) => (total < 0 ? total - offset : Math.max(0, total - offset));
const paid = (amounts: Amounts) => sum(Object.values(amounts));
const between = (least: number, amount: number, most: number) => Math.max(least, Math.min(amount, most));

function change(amounts: Amounts, way: string, amount: number): Amounts {
  const { [way]: _, ...others } = amounts;
  return amount ? { ...others, [way]: amount } : others;
}

const combine = (one: Amounts, other: Amounts, amountOf: (one: number, other: number) => number): Amounts =>
  Object.keys({ ...one, ...other }).reduce(
    (all, way) => change(all, way, amountOf(one[way] ?? 0, other[way] ?? 0)),
    {},
  );

const openIn = ({ received, sign }: Scope, due: Due) => sign * (sumDue(due) - paid(received));
const partIn = ({ received, sign }: Scope, amounts: Amounts) =>
  combine(amounts, received, (amount, before) => sign * (amount - before));
const wholeOf = ({ received, sign }: Scope, part: Amounts) =>
  combine(received, part, (before, amount) => before + sign * amount);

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
 * What the pay ways of a partner's bill have to pay. Where several outcomes are right, it goes on with those that the form
 * has shown.
 */
export class ExpectedPayment {
  private shown: Amounts = {};
  private possible: readonly Decision[];
  private receipt?: Receipt;
  /** The next amounts correct what was received. */
  private isCorrecting = false;

  /** `keepsAmounts`: the form fills nothing in, and its payments don't follow the total. */
  constructor(
    private due: Due,
    private readonly keepsAmounts: boolean,
  ) {
    this.possible = [{ scope: ALL, at: due }];
  }

  /** Throws if the form shows what it should not. */
  compare(due: Due, shown: Amounts) {
    this.due = due;
    this.shown = shown;
    const matching = this.possible.filter((decision) =>
      this.amountsOf(decision).some((amounts) => isSame(amounts, shown)),
    );
    if (!matching.length) {
      const expected = new Set(this.possible.flatMap((decision) => this.amountsOf(decision)).map(textOf));
      throw new Error(
        `${sumDue(due) / 100} are due. The form pays ${textOf(shown)} instead of ${[...expected].join(', or ')}.`,
      );
    }
    this.possible = matching;
    const { receipt } = this;
    if (this.isCorrecting && receipt)
      this.receipt = { ...receipt, amounts: shown, isAll: receipt.isAll && paid(shown) === receipt.sum };
    this.isCorrecting = false;
  }

  private amountsOf(decision: Decision): Amounts[] {
    const { receipt, due } = this;
    const { scope, at, amounts } = decision;
    if (!amounts) return receipt ? this.receivedAmounts(receipt) : [this.filledIn()];
    const isPaid = paid(amounts) === openIn(scope, at);
    if (!this.keepsAmounts && isPaid) {
      // The partner is credited.
      if (scope === ALL && sumDue(due) < 0 && !receipt) return [{}];
      if (scope === ALL && sumDue(due) <= 0 && receipt) return [amounts];
      // What was entered is no longer open.
      if (scope !== ALL && openIn(scope, due) <= 0) return this.receivedAmounts(receipt!);
    }
    // More goods that come back may also be credited.
    const credited = scope.sign < 0 && sumDue(due) <= 0 ? [amounts] : [];
    return [...credited, ...this.following(decision, amounts)].map((part) => wholeOf(scope, part));
  }

  private filledIn(): Amounts {
    return this.keepsAmounts ? {} : change({}, DEFAULT_WAY, Math.max(0, sumDue(this.due)));
  }

  /** The payment of a saved bill as long as nobody has entered anything. */
  private receivedAmounts({ amounts, isAll }: Receipt): Amounts[] {
    const due = sumDue(this.due);
    const more = due - paid(amounts);
    if (this.keepsAmounts || !isAll || due <= 0 || paid(amounts) <= 0 || !more) return [amounts];
    if (more < 0) return payBack(amounts, -more);
    return Object.keys(amounts).map((way) => change(amounts, way, amounts[way]! + more));
  }

  private following({ scope, at, taker, isStored }: Decision, amounts: Amounts): Amounts[] {
    const { due, keepsAmounts } = this;
    if (!taker || paid(amounts) !== openIn(scope, at)) return [amounts];
    const before = amounts[taker]!;
    const withDue = (now: Due) =>
      change(amounts, taker, Math.max(Math.min(0, before), before + openIn(scope, now) - openIn(scope, at)));
    if (!keepsAmounts) return [withDue(due)];
    if (isStored || due.offset === at.offset) return [amounts];
    const withOffset = withDue({ ...at, offset: due.offset });
    // Once the goods of an order have changed, too, its payment may also count as one in part, or follow all that is due.
    return due.total === at.total ? [withOffset] : [withOffset, withDue(due), amounts];
  }

  /** What the next entry concerns: the money that is open now, or else the whole payment. */
  private get scope(): Scope {
    const { receipt, due } = this;
    if (!receipt || sumDue(due) === receipt.sum) return ALL;
    return { received: receipt.amounts, sign: sumDue(due) < paid(receipt.amounts) ? -1 : 1 };
  }

  private decide(next: (decision: Decision) => Decision[]) {
    const { receipt, scope } = this;
    this.isCorrecting = scope === ALL;
    const isKnown = ({ scope: before, amounts }: Decision) =>
      !receipt || (amounts && before.received === scope.received && before.sign === scope.sign);
    this.possible = this.possible.flatMap((decision) =>
      (isKnown(decision) ? [decision] : this.stored(scope)).flatMap(next),
    );
  }

  type(way: string, amount: number) {
    this.decide((decision) => this.typed(decision, way, amount));
  }

  private typed(
    { scope, at, amounts: entered, rest, least: kept = 0, taker }: Decision,
    way: string,
    whole: number,
  ): Decision[] {
    const due = openIn(scope, this.due);
    const shown = partIn(scope, this.shown);
    const amount = scope.sign * (whole - (scope.received[way] ?? 0));
    const payer = entered || this.keepsAmounts ? rest : DEFAULT_WAY;
    const restWay = payer === way ? undefined : payer;
    // While money is paid back, more than was received may also mean that. The form asks when it is saved.
    const sizeOf = (part: number) => (scope.sign < 0 ? Math.abs(part) : part);
    const open = (amounts: Amounts) => due - sum(Object.values(amounts).map(sizeOf));
    const typed = change(restWay ? change(shown, restWay, 0) : shown, way, amount);
    const starts = [typed];
    // A typed amount that has followed the total may give way again, down to what was typed. It is the rest then.
    let follower: string | undefined;
    let least = 0;
    if (entered && taker && taker !== way && taker !== restWay) {
      const [before, now] = [entered[taker]!, shown[taker] ?? 0];
      const left = open(change(typed, taker, 0));
      least = now > before ? before : 0;
      const keep = (value: number) => change(change(typed, taker, value), way, amount);
      if (now !== before) {
        starts.push(keep(between(least, left, now)));
        follower = taker;
      }
      if (now > before) starts.push(keep(before));
    }
    // After a part payment, or too much, of another amount due, the rest may be left open.
    const isClear = paid(shown) === due || openIn(scope, at) === due;
    return starts.flatMap((start) => {
      const options = [this.entered(scope, start)];
      if (restWay) {
        const filled = change(start, restWay, Math.max(kept, open(start)));
        options[0] = { ...this.entered(scope, filled, restWay, start), least: kept };
        if (!isClear || follower)
          options.push(this.entered(scope, change(start, restWay, shown[restWay] ?? 0)));
      }
      if (!follower) return options;
      return options.flatMap((option) => {
        const following = option.amounts![follower] ? { ...option, taker: follower } : option;
        return [option, following, { ...following, rest: follower, least }];
      });
    });
  }

  private entered(scope: Scope, amounts: Amounts, rest?: string, fixed = amounts): Decision {
    const taker = rest && amounts[rest] ? rest : Object.keys(fixed).at(-1);
    return { scope, at: this.due, amounts, rest, taker };
  }

  /** A tap on a pay way. With two in use it does nothing. */
  tap(way: string) {
    const { scope } = this;
    const due = openIn(scope, this.due);
    const [entered = due, ...others] = Object.values(partIn(scope, this.shown));
    if (others.length) return;
    const amount = scope.sign < 0 && entered === -due ? due : entered;
    const amounts = change({}, way, amount);
    // What a saved bill has received may stay when another amount is typed.
    this.decide(({ isStored }) =>
      [...(amount === due ? [way] : []), ...(isStored || amount !== due ? [undefined] : [])].map((rest) =>
        this.entered(scope, amounts, rest),
      ),
    );
  }

  leaveUnpaid() {
    this.decide(({ scope }) => [{ scope, at: this.due, amounts: {} }]);
  }

  /** The bill was saved, or loaded after that. */
  receive() {
    const { shown: amounts, due } = this;
    this.receipt = { sum: paid(amounts), amounts, isAll: paid(amounts) === sumDue(due) };
    this.possible = [{ scope: ALL, at: due }];
  }

  /** The bill was held and taken up again. */
  takeUp() {
    this.possible = [...this.stored(ALL), ...(paid(this.shown) ? [] : [{ scope: ALL, at: this.due }])];
  }

  /** What may be known of amounts that were not entered since. They may give way to typed ones. */
  private stored(scope: Scope): Decision[] {
    const amounts = partIn(scope, this.shown);
    const ways = Object.keys(amounts);
    const isPaid = paid(amounts) === openIn(scope, this.due);
    const stored = [false, true].map((isStored) => ({ scope, at: this.due, amounts, isStored }));
    if (!isPaid || !ways.length) return stored;
    const rests = [...ways, undefined];
    return stored.flatMap((one) => rests.flatMap((rest) => ways.map((taker) => ({ ...one, rest, taker }))));
  }
}
