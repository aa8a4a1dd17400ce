/** A partner's shared bill is opened by a code that starts with this. */
export const SELVO_CODE_PREFIX = 'SELVO:';

export type SelvoScanAction = 'navigate' | 'disabledPrompt' | 'unrecognized';

/** `enabled` is the value of the system parameter "selvo_code_enable". */
export function resolveSelvoScanAction(code: string, enabled: string | undefined): SelvoScanAction {
  if (!code.startsWith(SELVO_CODE_PREFIX)) return 'unrecognized';
  return enabled === '1' ? 'navigate' : 'disabledPrompt';
}
