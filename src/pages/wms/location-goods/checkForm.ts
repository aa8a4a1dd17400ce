import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { validateForms } from '@/billing/save/validateForms';

/** Runs checks in their order. The first that fails shows its text, given by its key. */
export const checkForm = (
  checks: readonly (readonly [passes: () => boolean, text: TextKey])[],
): Promise<boolean> =>
  validateForms(
    checks.map(([canNextStep, text]) => ({
      type: 'validate',
      validateConfig: { canNextStep, onResult: (passes) => passes || toast.show(i18n.t(text), 1) },
    })),
  ).catch(() => false);
