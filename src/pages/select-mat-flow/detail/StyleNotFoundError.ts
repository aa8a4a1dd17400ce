import { i18n } from '@client/base/i18n/i18n';

/** The style is not in the local database. */
export class StyleNotFoundError extends Error {
  override readonly name = 'StyleNotFoundError';
  readonly code = -99;

  constructor() {
    super(i18n.t('goodsNotOnDevice'));
  }
}
