import { decimalMath } from '@client/base/math/decimalMath';
import { isPaidAtOnce } from './payWays';

export interface FixedAmount {
  /** Key of the pay item. */
  readonly key: string;
  readonly amount: number;
}

/**
 * What has been decided about a payment. The amounts of the pay items follow from it, so a change of the total that is
 * taken back leaves no trace. A draft keeps it as JSON.
 */
export interface PayDecision {
  /** What was due when it was decided. Below 0 it is paid back. */
  readonly due: number;
  /** Typed or received amounts, the latest last. */
  readonly fixed: readonly FixedAmount[];
  /** The pay way that takes what the fixed amounts leave open. It keeps at least its own fixed amount. */
  readonly rest?: string;
  /** On a saved bill, the pay ways whose amounts need no question, by key. */
  readonly clear?: readonly string[];
  /** What a deduction leaves over is due, too, because a tap has paid it out. */
  readonly paysLeftOver?: true;
  /** The partner's balance pays first, because it was tapped, so only what it leaves is due. */
  readonly balanceFirst?: true;
}

/** By key of the pay item. An item that is missing pays nothing. */
export type PayAmounts = ReadonlyMap<string, number>;

export interface DueAmount {
  due: number;
  /** The partner is credited with a return that nobody pays back. Without a partner it is paid back at once. */
  isCredited: boolean;
  /** What the partner's balance has paid of a saved bill, beside `due`. */
  fromBalance?: number;
}

/** In a refund, 50 means the same as -50. */
const signedFor = (due: number, amount: number) => (due < 0 ? 0 - Math.abs(amount) : amount);

const sumFor = (due: number, amounts: Iterable<number>) =>
  decimalMath.plus(0, ...[...amounts].map((amount) => signedFor(due, amount)));

/** What is left of `due`, but no money in the other direction. */
const openPart = (due: number, others: Iterable<number>, least = 0) => {
  const open = decimalMath.minus(due, sumFor(due, others));
  return due < 0 ? Math.min(0, least, open) : Math.max(0, least, open);
};

const without = (amounts: PayAmounts, key: string) =>
  [...amounts].filter(([other]) => other !== key).map(([, amount]) => amount);

/** Lowers what is only expected to what the other amounts leave open. `latest` was entered last, and stays. */
function letExpectedGiveWay(amounts: Map<string, number>, due: number, latest?: string): Map<string, number> {
  for (const [key, amount] of amounts) {
    if (isPaidAtOnce(key) || key === latest) continue;
    amounts.set(key, Math.max(0, Math.min(amount, openPart(due, without(amounts, key)))));
  }
  return amounts;
}

/** Who has yet to bring money pays none back. */
const restOf = (key: string, open: number) => (isPaidAtOnce(key) ? open : Math.max(0, open));

/** The amounts while the same is due as when it was decided. */
export function decidedAmounts({ due, fixed, rest }: PayDecision): Map<string, number> {
  const entered = new Map(fixed.map(({ key, amount }) => [key, amount]));
  const amounts = letExpectedGiveWay(entered, due, fixed.at(-1)?.key);
  if (rest === undefined) return amounts;
  return amounts.set(rest, restOf(rest, openPart(due, without(amounts, rest), amounts.get(rest))));
}

/** Whether the amounts are exactly what is due. */
export const isPaidInFull = (amounts: PayAmounts, due: number): boolean =>
  sumFor(due, amounts.values()) === due;

/** The pay way whose amount follows what is due. */
function payerOf({ fixed, rest }: PayDecision, amounts: PayAmounts): string | undefined {
  const inUse = fixed.flatMap(({ key }) => (amounts.get(key) ? key : []));
  const latest = inUse.find((key) => !isPaidAtOnce(key)) ?? inUse.at(-1);
  return rest !== undefined && (amounts.get(rest) || latest === undefined) ? rest : latest;
}

/**
 * The amounts for what is due now. A payment in full follows it with one pay way. A part of what was due, more than that, or
 * nothing stays as it is, but for what is only expected.
 */
export function followDue(decision: PayDecision, { due, isCredited }: DueAmount): PayAmounts {
  if (decision.balanceFirst && decision.rest !== undefined) return decidedAmounts({ ...decision, due });
  const amounts = decidedAmounts(decision);
  const payer = payerOf(decision, amounts);
  if (!payer || !isPaidInFull(amounts, decision.due)) return letExpectedGiveWay(amounts, due);
  if (due === decision.due) return amounts;
  if (due < 0 && isCredited) return decision.due < 0 ? amounts : new Map();
  if (due * decision.due < 0) return new Map([[payer, restOf(payer, due)]]);
  return amounts.set(payer, openPart(due, without(amounts, payer)));
}

/** Takes amounts as entered, but `rest` takes what the others leave open. */
export const takeAmounts = (
  amounts: PayAmounts,
  due: number,
  rest?: string,
  clear?: readonly string[],
): PayDecision => ({
  due,
  fixed: [...amounts].flatMap(([key, amount]) => (key === rest ? [] : { key, amount })),
  ...(rest !== undefined && { rest }),
  ...(clear && { clear }),
});

/** Takes the amounts of a decision. If they are all that is due, one pay way goes on taking the rest. */
export function withPayer(decision: PayDecision, amounts: PayAmounts, due: number): PayDecision {
  const payer = isPaidInFull(amounts, due) ? payerOf(decision, amounts) : decision.rest;
  return takeAmounts(amounts, due, payer);
}

/**
 * The amounts of a saved bill for what is due now. The money that was `entered` has changed hands, so it stays, also without
 * the sign of a refund. What is only expected takes all that is open, if it did before and `isFollowed`. It is never more than
 * what is open.
 */
export function takenAmounts(
  decision: PayDecision,
  entered: PayAmounts,
  due: number,
  isFollowed = true,
): PayAmounts {
  const amounts = decidedAmounts(decision);
  for (const [key, amount] of entered) if (isPaidAtOnce(key)) amounts.set(key, amount);
  if (due === decision.due) return amounts;
  const expected = [...amounts].find(([key, amount]) => amount && !isPaidAtOnce(key))?.[0];
  if (isFollowed && expected && isPaidInFull(amounts, decision.due))
    amounts.set(expected, openPart(due, without(amounts, expected)));
  return letExpectedGiveWay(amounts, due);
}

/** `amounts`, but what is only expected is at most what is open now. */
export function limitExpected(decision: PayDecision, amounts: PayAmounts, due: number): PayAmounts {
  if (due === decision.due) return amounts;
  const decided = decidedAmounts(decision);
  const mostOf = (key: string, amount: number) =>
    isPaidAtOnce(key) ? amount : Math.max(amount, decided.get(key) ?? 0);
  return letExpectedGiveWay(new Map([...amounts].map(([key, amount]) => [key, mostOf(key, amount)])), due);
}

/** The decision for what is due now, with the amounts that it has led to, before `typedKey` is typed. */
function carryOver(decision: PayDecision, amounts: PayAmounts, due: number, typedKey: string): PayDecision {
  if (due === decision.due || (decision.balanceFirst && decision.rest !== undefined)) return decision;
  const decided = decidedAmounts(decision);
  const hasFollowed = isPaidInFull(decided, decision.due);
  const follower = hasFollowed ? payerOf(decision, decided) : decision.rest;
  const payer = isPaidInFull(amounts, due) ? follower : undefined;
  const rest = restAfter(decision, amounts, payer, typedKey);
  const keys = new Set([...decision.fixed.map(({ key }) => key), ...amounts.keys()]);
  const fixed = [...keys].flatMap((key): FixedAmount[] => {
    const amount = amounts.get(key) ?? 0;
    if (key !== rest) return amount ? [{ key, amount }] : [];
    // What was typed or received there stays. Only what has been added since gives way.
    const before = decision.fixed.find((one) => one.key === key);
    return before &&
      signedFor(decision.due, before.amount) * amount > 0 &&
      Math.abs(before.amount) <= Math.abs(amount)
      ? [before]
      : [];
  });
  return { due, fixed, ...(rest !== undefined && { rest }) };
}

/** A typed amount that has followed the total gives way to a further pay way, but not to a correction of another one. */
function restAfter({ rest }: PayDecision, amounts: PayAmounts, payer: string | undefined, typedKey: string) {
  if (payer === undefined) return undefined;
  if (payer === rest || payer === typedKey) return rest;
  return amounts.get(typedKey) && isPaidAtOnce(payer) ? undefined : payer;
}

/**
 * Reads a payment that nobody has received yet from its amounts. They give way to typed ones. Undefined for a return that
 * the partner is credited with.
 */
export function readDecision(
  amounts: PayAmounts,
  { due, isCredited }: DueAmount,
  defaultKey?: string,
): PayDecision | undefined {
  const received = readReceived(amounts, due, defaultKey);
  const { fixed } = received;
  if (due < 0 && isCredited && !fixed.length) return undefined;
  const rest = fixed.length ? fixed.at(-1)?.key : defaultKey;
  if (!isPaidInFull(amounts, due) || rest === undefined) return received;
  return { due, fixed: fixed.filter(({ key }) => key !== rest), rest };
}

/** Takes all amounts as entered. Of several, what is only expected follows what is due, or else the default pay way. */
export function readReceived(amounts: PayAmounts, due: number, defaultKey?: string): PayDecision {
  const rank = (key: string) => (isPaidAtOnce(key) ? Number(key === defaultKey) : 2);
  const fixed = [...amounts].flatMap(([key, amount]) => (amount ? [{ key, amount }] : []));
  return { due, fixed: fixed.sort((a, b) => rank(a.key) - rank(b.key)) };
}

/** The decision after `typed` was entered. `amounts` are those before. */
export function typeAmount(
  decision: PayDecision | undefined,
  amounts: PayAmounts,
  { due, isCredited }: DueAmount,
  typed: FixedAmount,
): PayDecision | undefined {
  const before = decision && carryOver(decision, amounts, due, typed.key);
  const fixed = [...(before?.fixed ?? []).filter(({ key }) => key !== typed.key), typed];
  const rest = before?.rest === typed.key ? undefined : before?.rest;
  // The partner is credited again once an entered refund is deleted.
  if (due < 0 && isCredited && rest === undefined && fixed.every(({ amount }) => !amount)) return undefined;
  const after: PayDecision = { due, fixed, ...(rest !== undefined && { rest }) };
  if (decision?.balanceFirst) {
    const followed = rest === undefined ? withPayer(after, decidedAmounts(after), due) : after;
    return { ...followed, balanceFirst: true };
  }
  return {
    ...after,
    ...(decision?.clear && { clear: decision.clear.filter((key) => key !== typed.key) }),
    ...(decision?.paysLeftOver && { paysLeftOver: true }),
  };
}
