/** The fields that repeat a refused call once the user has accepted its warnings, if there were any. */
export const passedWarning = (skipMsgIds: string | undefined): { enableSkip?: 1; skipMsgIds?: string } =>
  skipMsgIds ? { enableSkip: 1, skipMsgIds } : {};
