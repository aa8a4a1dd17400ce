import { Refusal } from './Refusal';
import { inLanguage, type Language, type Wording } from './wording';

/**
 * Refuses a request for reasons that the user may pass over, if there are any. The client then asks, and repeats the
 * request with `msgId` among its `skipMsgIds`, which are joined by ",". The answer passes over every reason with this
 * `msgId`, so a request must name them all at once.
 */
export function refuseUnlessSkipped(skipMsgIds: string | undefined, msgId: string, ...reasons: Wording[]) {
  if (!reasons.length || skipMsgIds?.split(',').includes(msgId)) return;
  const textIn = (language: Language) =>
    [...new Set(reasons.map((reason) => inLanguage(reason, language)))].join('\n');
  throw new Refusal([textIn('zh'), textIn('en')], -1, { msgId, enableSkip: 1 });
}
