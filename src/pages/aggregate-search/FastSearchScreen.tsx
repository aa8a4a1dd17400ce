import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { observer } from 'mobx-react-lite';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { FastSearchStore } from './FastSearchStore';
import { kindTitles } from './LocalSearch';
import { SearchHistoryView } from './SearchHistoryView';
import { SearchResults } from './SearchResults';
import { useSearchInput } from './searchActions';

const FastSearch = observer(function FastSearch() {
  const store = useLocalStore<FastSearchStore>();
  const { t } = useTranslation();
  const input = useSearchInput(store, () => store.submit());
  return (
    <HeaderPage titleItem={t('search').trim()}>
      <ListSearchBar
        value={store.searchText}
        placeholder={store.kinds.map((kind) => t(kindTitles[kind])).join(' / ')}
        isInitShowKbd
        filterHidden
        onChangeText={input.type}
        onSubmit={() => input.submit()}
      />
      {store.text ? (
        <SearchResults store={store} />
      ) : (
        <SearchHistoryView history={store.history} onItemClick={input.submit} />
      )}
    </HeaderPage>
  );
});

export const FastSearchScreen = withLocalStore(FastSearch, FastSearchStore);
