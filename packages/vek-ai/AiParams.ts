import type { Id } from '@client/contract/session';
import { useParams } from '@client/vek-component/flow/useParams';

/** What the host passes to the assistant. */
export type AiParams = {
  /** The device code of the account. */
  zrCode?: Id;
  userId?: Id;
  shopId?: Id;
  shareToTimeline(text: string): void;
  shareToWechat(text: string): void;
  funcBuryingPoint(eventType: string, eventLabel: string): void;
};

export const useAiParams = () => useParams<AiParams>()!.bizParams!;
