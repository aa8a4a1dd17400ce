import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { LineCounter } from './LineCounter';

/** A check of a save: something must have been counted. */
export function checkCounted({ hasCounts }: LineCounter): boolean {
  if (!hasCounts) toast.show(i18n.t('nothingCountedYet'));
  return hasCounts;
}
