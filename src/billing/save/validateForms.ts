import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { passesChecks } from './saveChecks';

interface ValidateStep {
  type: 'validate';
  validateConfig: {
    canNextStep(): boolean;
    /** Tells the user why, when the check fails. */
    onResult?(canNext: boolean): void;
  };
}

interface ConfirmStep {
  type: 'confirm';
  confirmConfig?: {
    /** Whether the question is due. */
    trigger(): boolean;
    /** Texts are translated. */
    getMessage(): string;
    confirmTitle?: string;
    cancelTitle?: string;
    /** Whether to go on. Also runs, with true, when the question was not due. Without it the run stops. */
    onConfirmResult?(isConfirmed: boolean): boolean;
  };
}

export type FormStep = ValidateStep | ConfirmStep;

async function passes(step: FormStep): Promise<boolean> {
  if (step.type === 'validate') {
    const { canNextStep, onResult } = step.validateConfig;
    const canNext = canNextStep();
    onResult?.(canNext);
    return canNext;
  }
  if (!step.confirmConfig) return true;
  const { trigger, getMessage, onConfirmResult, ...buttons } = step.confirmConfig;
  const { confirmTitle = i18n.t('confirm'), cancelTitle = i18n.t('cancel') } = buttons;
  const isConfirmed =
    !trigger() || (await askToConfirm(getMessage(), { confirmTitle, cancleTitle: cancelTitle }));
  return onConfirmResult?.(isConfirmed) ?? false;
}

/**
 * Runs the checks and questions before a save in order. Resolves with true when all let it go on, and rejects with
 * false at the first that stops it. The checks of `useSaveRoad` need no steps: they are plain functions.
 */
export async function validateForms(steps: readonly FormStep[] = []): Promise<true> {
  if (
    await passesChecks(
      undefined,
      steps.map((step) => () => passes(step)),
    )
  )
    return true;
  throw false;
}
