import { i18n } from '@client/base/i18n/i18n';
import type { AppStore } from '@/core/app/AppStore';
import type { UserStore } from '@/core/session/UserStore';

/** What support asks for first: the client's version and the end of the tenant's number. */
export function versionLine({ isProProductMode, user }: UserStore, { appVersion }: AppStore): string {
  const { t } = i18n;
  const edition = isProProductMode ? t('proEditionPrefix') : '';
  const version = t('labelValue', { label: t('version'), value: appVersion });
  const tenant = t('labelValue', { label: t('accountNo'), value: String(user?.sn ?? '').slice(-8) });
  return `${edition}${version}  ${tenant}`;
}
