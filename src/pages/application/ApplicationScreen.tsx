import { useTranslation } from '@client/base/i18n/localization';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { OfferedFunctions } from '@/pages/home/functions/OfferedFunctions';

/** The main tab that leads to every function. */
export function ApplicationScreen() {
  const { t } = useTranslation();
  return (
    <>
      <NavigationHeader
        leftItemHidden
        titleItem={t('apps')}
        rightItem={t('search').trim()}
        onRightItemClick={() => master_navigate('AggregateSearch')}
      />
      <OfferedFunctions />
    </>
  );
}
