import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { validateForms } from '@/billing/save/validateForms';

/** Runs checks in their order. The first that fails shows its text, given by its key. */
export const checkForm = (
  checks: readonly (readonly [passes: () => boolean, text: string])[],
): Promise<boolean> =>
  validateForms(
    checks.map(([canNextStep, text]) => ({
      type: 'validate',
      validateConfig: { canNextStep, onResult: (passes) => passes || toast.show(i18n.t(text), 1) },
    })),
  ).catch(() => false);
