import { Refusal } from './Refusal';
import type { Wording } from './wording';

/**
 * Refuses a request for a reason that the user may pass over. The client then asks, and repeats the request with
 * `msgId` among its `skipMsgIds`, which are joined by ",".
 */
export function refuseUnlessSkipped(skipMsgIds: string | undefined, msgId: string, reason: Wording) {
  if (skipMsgIds?.split(',').includes(msgId)) return;
  throw new Refusal(reason, -1, { msgId, enableSkip: 1 });
}
