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

/** What a user has entered, or a saved bill has received. */
interface Decision {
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

export const sumDue = ({ total, offset }: Due) => (total < 0 ? total - offset : Math.max(0, total - offset));
const paid = (amounts: Amounts) => sum(Object.values(amounts));
const between = (least: number, amount: number, most: number) => Math.max(least, Math.min(amount, most));

function change(amounts: Amounts, way: string, amount: number): Amounts {
  const { [way]: _, ...others } = amounts;
  return amount ? { ...others, [way]: amount } : others;
}

const isSame = (one: Amounts, other: Amounts) =>
  Object.keys({ ...one, ...other }).every((way) => one[way] === other[way]);

const textOf = (amounts: Amounts) =>
  Object.entries(amounts)
    .map(([way, amount]) => `${way} ${amount / 100}`)
    .join(' + ') || 'nothing';

/**
 * What the pay ways of a bill have to pay. Where several outcomes are right, it goes on with those that the form has
 * shown. It knows nothing about returns that are credited or paid back.
 */
export class ExpectedPayment {
  private shown: Amounts = {};
  private possible: readonly Decision[];

  /** `keepsAmounts`: the form fills nothing in, and its payments don't follow the total. */
  constructor(
    private due: Due,
    private readonly keepsAmounts: boolean,
  ) {
    this.possible = [{ at: due }];
  }

  /** Throws if the form shows what it should not. */
  compare(due: Due, shown: Amounts) {
    this.due = due;
    this.shown = shown;
    if (sumDue(due) < 0) return;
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
  }

  private amountsOf({ at, amounts, taker, isStored }: Decision): Amounts[] {
    const { due, keepsAmounts } = this;
    if (!amounts) return [keepsAmounts ? {} : change({}, DEFAULT_WAY, sumDue(due))];
    if (!taker || paid(amounts) !== sumDue(at)) return [amounts];
    const withDue = (now: Due) =>
      change(amounts, taker, Math.max(0, amounts[taker]! + sumDue(now) - sumDue(at)));
    if (!keepsAmounts) return [withDue(due)];
    if (isStored || due.offset === at.offset) return [amounts];
    const withOffset = withDue({ ...at, offset: due.offset });
    // Once the goods of an order have changed, too, its payment may also count as one in part, or follow all that is due.
    return due.total === at.total ? [withOffset] : [withOffset, withDue(due), amounts];
  }

  private decide(next: (decision: Decision) => Decision[]) {
    this.possible = this.possible.flatMap(next);
  }

  type(way: string, amount: number) {
    this.decide((decision) => this.typed(decision, way, amount));
  }

  private typed(
    { at, amounts: entered, rest, least: kept = 0, taker }: Decision,
    way: string,
    amount: number,
  ): Decision[] {
    const { due, shown, keepsAmounts } = this;
    const payer = entered || keepsAmounts ? rest : DEFAULT_WAY;
    const restWay = payer === way ? undefined : payer;
    const open = (amounts: Amounts) => sumDue(due) - paid(amounts);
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
    const isClear = paid(shown) === sumDue(due) || sumDue(at) === sumDue(due);
    return starts.flatMap((start) => {
      const options = [this.entered(start)];
      if (restWay) {
        const filled = change(start, restWay, Math.max(kept, open(start)));
        options[0] = { ...this.entered(filled, restWay, start), least: kept };
        if (!isClear) options.push(this.entered(change(start, restWay, shown[restWay] ?? 0)));
      }
      const following = options.filter(({ amounts }) => follower && amounts![follower]);
      return [
        ...options,
        ...following.flatMap((option) => [
          { ...option, taker: follower },
          { ...option, taker: follower, rest: follower, least },
        ]),
      ];
    });
  }

  private entered(amounts: Amounts, rest?: string, fixed = amounts): Decision {
    const taker = rest && amounts[rest] ? rest : Object.keys(fixed).at(-1);
    return { at: this.due, amounts, rest, taker };
  }

  /** A tap on a pay way. With two in use it does nothing. */
  tap(way: string) {
    const [amount = sumDue(this.due), ...others] = Object.values(this.shown);
    if (others.length) return;
    const amounts = change({}, way, amount);
    const isPaid = amount === sumDue(this.due);
    // What a saved bill has received may stay when another amount is typed.
    this.decide(({ isStored }) =>
      [...(isPaid ? [way] : []), ...(isStored || !isPaid ? [undefined] : [])].map((rest) =>
        this.entered(amounts, rest),
      ),
    );
  }

  leaveUnpaid() {
    this.decide(() => [{ at: this.due, amounts: {} }]);
  }

  /** The bill was saved, or loaded after that. */
  receive() {
    const { shown: amounts, due: at } = this;
    const ways = Object.keys(amounts);
    const takers = ways.includes(DEFAULT_WAY)
      ? [DEFAULT_WAY]
      : [...ways, ...(ways.length ? [] : [undefined])];
    this.decide(() => takers.map((taker) => ({ at, amounts, taker, isStored: true })));
  }

  /** The bill was held and taken up again. Its amounts give way to typed ones. */
  takeUp() {
    const { shown: amounts, due: at } = this;
    const ways = Object.keys(amounts);
    const isPaid = paid(amounts) === sumDue(at);
    const stored = [false, true].map((isStored) => ({ at, amounts, isStored }));
    this.decide(() => {
      if (!isPaid) return stored;
      if (!ways.length) return [...stored, { at }];
      const rests = ways.length > 1 ? [...ways, undefined] : ways;
      return stored.flatMap((one) => rests.flatMap((rest) => ways.map((taker) => ({ ...one, rest, taker }))));
    });
  }
}
