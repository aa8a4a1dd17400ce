/*
 * Shows the partner network page, with its tabs in place of the header title and the content of
 * the active tab below.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { useState } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { Provider } from './Provider';

/** The company's sides on the partner network. There is only that of a provider. */
export function BizDistrict() {
  const { t } = useTranslation();
  // The initialiser runs on the first render alone, so the array stays the same afterwards and its
  // titles keep the language they were made in.
  const [tabs] = useState(() => [
    { key: 'provider', item: { title: t('iamProvider') }, id: permissionMap.partnerNetwork.provider.id },
  ]);
  const [active, setActive] = useState(0);
  return (
    <HeaderPage
      titleItem={
        <TabsView
          items={tabs}
          activeItemIndex={active}
          onTabItemClick={setActive}
          animated={false}
          underlineStyle={{ height: 0 }}
        />
      }
    >
      {active === 0 && <Provider />}
    </HeaderPage>
  );
}
