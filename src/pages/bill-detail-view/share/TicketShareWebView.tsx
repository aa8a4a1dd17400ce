import { container } from '@client/base/container/storeContainer';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import type { BillRecord } from '@client/contract/bills';
import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { type TicketBill, TicketShareStore } from './TicketShareStore';

interface TicketShareWebViewProps extends TicketBill {
  /** Set it to share now. */
  visible: boolean;
  /** Called when the share has ended, however it ended. The owner clears `visible` in it. */
  reset(): void;
  /** `refresh` loads the ticket again, ahead of a share. */
  ref?: Ref<{ refresh(): Promise<void> }>;
}

/** Prepares a bill's ticket, and shares it as a card when it becomes `visible`. It renders nothing. */
export function TicketShareWebView({ billType, pk, visible, ref, ...props }: TicketShareWebViewProps) {
  const [store] = useState(() => container.resolve(TicketShareStore));
  const reset = useLatestCallback(props.reset);
  const onGetBillInfo = useLatestCallback((bill: BillRecord) => props.onGetBillInfo?.(bill));
  const refresh = useLatestCallback(async () => {
    if (!(await store.refresh())) reset();
  });
  useImperativeHandle(ref, () => ({ refresh }), [refresh]);

  // The three effects run in this order, so a view that is mounted visible shares without waiting for `refresh`.
  useEffect(() => {
    store.setBill(pk ? { billType, pk, onGetBillInfo } : undefined);
    return () => store.setBill(undefined);
  }, [store, billType, pk, onGetBillInfo]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another bill starts another share
  useEffect(() => {
    if (visible) store.share().then((hasEnded) => hasEnded && reset());
  }, [store, visible, billType, pk, reset]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another bill has another ticket
  useEffect(() => void refresh(), [refresh, billType, pk]);

  return null;
}
