import { useTranslation } from '@client/base/i18n/localization';
import { PageNotice } from './PageNotice';
import { useWayBack } from './useWayBack';

/** Stands for a page that is still to come: says so and offers the way back. */
export function NotBuiltScreen() {
  const { t } = useTranslation();
  return <PageNotice text={t('pageNotBuilt')} actionTitle={t('back')} onAction={useWayBack()} />;
}
