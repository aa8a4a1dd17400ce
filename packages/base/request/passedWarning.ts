import type { PassedWarning } from '@client/contract/operation';

/** `skipMsgIds` is missing or empty if there was no warning. */
export const passedWarning = (skipMsgIds: string | undefined): PassedWarning =>
  skipMsgIds ? { enableSkip: 1, skipMsgIds } : {};
