import { EventBus } from '@client/base/events/EventBus';
import type { RecordChanged } from '@client/base/events/eventMaps';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { BillType } from '../BillType';
import { allKinds, kindOf } from './allKinds';
import type { BillEffect, BillKind } from './defineKind';
import { type MoneyBillKind, moneyBillKinds } from './moneyBillKinds';

function isChangedBy(
  subject: BillKind | MoneyBillKind | BillEffect,
  kind: BillKind | MoneyBillKind,
): boolean {
  const isGoodsBill = 'type' in kind;
  if (subject === 'accounts' && isGoodsBill) return Boolean(kind.hasPayments);
  if (typeof subject === 'string') return kind.changes.includes(subject);
  if (!isGoodsBill || !('type' in subject)) return kind === subject;
  const { serverType, deliveredBy, detail } = subject;
  // Ending a part of any bill emits the change event of sales bills.
  const isPartEnded = detail?.finish !== undefined && kind.type === BillType.Sale;
  return isPartEnded || [serverType, kindOf(deliveredBy)?.serverType].includes(kind.serverType);
}

/**
 * Calls `reload` when a bill of the kind is saved or disabled, or one that delivers its goods; or, for an effect, when
 * any kind of bill with that effect is. Also after any change whose outcome is unknown.
 *
 * A page that `sendsBills` made from what it lists is called after a refused change instead, because the refusal often
 * means that its list is outdated. After a lost response its input has to stay as it was sent, so that a second attempt is
 * recognised. `reload` must keep what the user has entered.
 */
export function useBillChanges(
  subject: BillKind | MoneyBillKind | BillEffect,
  reload: (change: RecordChanged) => void,
  { sendsBills = false } = {},
): void {
  const latest = useRef(reload);
  useLayoutEffect(() => {
    latest.current = reload;
  });
  useEffect(() => {
    const events = [...allKinds, ...moneyBillKinds].flatMap((kind) =>
      kind.event && isChangedBy(subject, kind) ? [[kind.event.name, kind.event] as const] : [],
    );
    // Several kinds may share one event.
    const subscriptions = [...new Map(events).values()].map((event) =>
      event.addListener((change) => latest.current(change)),
    );
    const failure = sendsBills ? 'ChangeRefused' : 'ChangeWithoutAnswer';
    subscriptions.push(EventBus.addListener(failure, () => latest.current(undefined)));
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [subject, sendsBills]);
}
