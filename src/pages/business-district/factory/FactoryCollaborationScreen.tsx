import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useEffect, useState } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import { factoryHomeUrl, serverOriginOf } from '@/pages/goods-flow/detail/factoryUrls';
import { WebPageView } from '@/pages/web-view/WebPageView';

/** The page of the factories' web application, which acts for the user against the company's own server. */
export function FactoryCollaborationScreen({ navigation, route }: ScreenProps<'FactoryCollaboration'>) {
  const { t } = useTranslation();
  const { user, basicDictModel } = useGlobalData(UserStore);
  const [url] = useState(() => {
    const address = factoryHomeUrl(basicDictModel.factoryErpUrl ?? '', user!);
    kwlog(`FactoryCollaboration serverUrl: ${serverOriginOf(user!)}`);
    kwlog(`FactoryCollaboration url: ${address.replace(/(&sessionId=)[^&]*/, '$1***')}`);
    return address;
  });
  const completeHandler = route.params?.completeHandler;
  // Intended: it runs each time that the page loses the focus, also to a page above it.
  useEffect(() => navigation.addListener('blur', () => completeHandler?.()), [navigation, completeHandler]);

  return (
    <HeaderPage titleItem={t('collaboration')}>
      <WebPageView url={url} />
    </HeaderPage>
  );
}
