import { useTranslation } from '@client/base/i18n/localization';
import { useNavigation } from '@react-navigation/native';
import { PageNotice } from './PageNotice';

/** Stands for a page that is still to come: says so and offers the way back. */
export function NotBuiltScreen() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const goBack = navigation.canGoBack() ? navigation.goBack : undefined;
  return <PageNotice text={t('pageNotBuilt')} actionTitle={t('back')} onAction={goBack} />;
}
