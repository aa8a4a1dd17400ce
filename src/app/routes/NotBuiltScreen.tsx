import { useTranslation } from '@client/base/i18n/localization';
import { PageNotice } from './PageNotice';
import { useWayBack } from './useWayBack';

/** Placeholder for a page that is not built yet, with a back button. */
export function NotBuiltScreen() {
  const { t } = useTranslation();
  return <PageNotice text={t('pageNotBuilt')} actionTitle={t('back')} onAction={useWayBack()} />;
}
