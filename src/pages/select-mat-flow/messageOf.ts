import { i18n } from '@client/base/i18n/i18n';

export const messageOf = (error: unknown): string =>
  (error instanceof Error && error.message) || i18n.t('failure');
