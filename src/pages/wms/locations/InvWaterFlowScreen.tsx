/*
 * Shows the stock movements of locations as a searchable, filterable list, optionally narrowed to
 * the location named in the route parameters. The screen passes that location to its local store,
 * and the shared bill list then works from the store, while this code only decides how a movement
 * is worded.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import { useState } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { LocationBillList } from '../location-goods/lists/LocationBillList';
import { LocationBillRow } from '../location-goods/lists/LocationBillRow';
import { InvWaterFlowStore } from './InvWaterFlowStore';

function InvWaterFlow({ route }: ScreenProps<'VAVUzo_InvWaterFlow'>) {
  const { t } = useTranslation();
  const store = useLocalStore<InvWaterFlowStore>();
  // Before the first render, since the filter starts with the location.
  useState(() => {
    // Route parameters may be absent altogether; without an id the store gets no location and the
    // list starts unfiltered. The state initializer runs once per mount, so later changes of the
    // parameters have no effect here.
    const { locatId, locatName = '' } = route.params ?? {};
    if (locatId) store.setLocation({ id: locatId, name: locatName });
  });
  // Incoming pieces get an explicit sign: 5 is shown as "+5", while -3 and 0 stay as they are.
  return (
    <LocationBillList
      store={store}
      title={t('_warehouse.movements')}
      saveKey={ListFilterSaveKey.WMSInvWaterFlowList}
      searchPlaceholder={t('_location.searchFlow')}
      renderRow={({ styleCode, color, size, num, locatName, billTypeName, billNo, optime, opStaffName }) => (
        <LocationBillRow
          title={joinTexts([styleCode, color, size])}
          num={num > 0 ? `+${num}` : num}
          facts={[
            joinTexts([locatName, joinTexts([billTypeName, billNo])], '  '),
            joinTexts([optime, opStaffName], '  '),
          ]}
        />
      )}
    />
  );
}

export const InvWaterFlowScreen = withLocalStore(InvWaterFlow, InvWaterFlowStore);
