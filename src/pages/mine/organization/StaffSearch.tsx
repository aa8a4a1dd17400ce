/*
 * Searches staff by the text in the header and lists the matches under their shops. It shares the
 * store class and OrgList with the organisation page, but passes `foundSections`, so shops without
 * a match disappear and folding plays no part.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { usePageLoading } from '@/components/page-tableview/usePageLoading';
import { ShopLogo } from '../shop/ShopLogo';
import { OrganizationStore } from './OrganizationStore';
import { OrgList } from './OrgList';
import { OrgRow } from './OrgRow';
import { withListSplit } from './withListSplit';

const Search = observer(function Search() {
  const { t } = useTranslation();
  const store = useLocalStore<OrganizationStore>();
  const { refresh, search } = usePageLoading(store);
  // Loads once before anything is typed, so the page starts with all staff. `void` drops the
  // promise, since an effect may only return a cleanup function.
  useEffect(() => void refresh(), [refresh]);

  // The shop header has no press handler, key or buttons here; it only groups the rows. Its count
  // is that of the matches, so one hit in a shop of five reads as one.
  return (
    <HeaderPage
      needHomeBackItem={false}
      titleItem={
        <ListSearchBar
          filterHidden
          isInitShowKbd
          value={store.searchText}
          placeholder={t('_org.searchStaff')}
          contanierStyle={styles.search}
          testID="staff-search"
          onChangeText={search}
        />
      }
    >
      <OrgList
        store={store}
        sections={store.foundSections}
        onRefresh={refresh}
        renderListHeader={({ shopData, data }) => (
          <OrgRow
            record={shopData}
            picture={<ShopLogo shop={shopData} size={40} />}
            facts={[t('_org.staffCount', { count: data.length })]}
          />
        )}
      />
    </HeaderPage>
  );
});

/**
 * The page gets its store from withLocalStore, which must name the class that useLocalStore
 * expects.
 */
export const StaffSearch = withListSplit(withLocalStore(Search, OrganizationStore));

const styles = StyleSheet.create({ search: { flex: 1, minHeight: 44, paddingVertical: 0, paddingLeft: 0 } });
