import { i18n } from '@client/base/i18n/i18n';

/** The bill was saved, or is being saved, while a code for it was looked up. */
export class BillClosedError extends Error {
  constructor() {
    super(i18n.t('scanTooEarly'));
  }
}
