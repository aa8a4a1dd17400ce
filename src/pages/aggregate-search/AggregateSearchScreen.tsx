import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { deviceInfo } from '@client/platform/device/simulator';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { ListSearchBar } from '@/components/list-search-bar/ListSearchBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { AggregateSearchStore } from './AggregateSearchStore';
import { HitCell } from './HitCell';
import { aggregateGoodsLimit } from './overviewLimit';
import { SearchHistoryView } from './SearchHistoryView';
import { SearchResults, SearchTabs } from './SearchResults';
import { useSearchInput } from './searchActions';

const AggregateSearch = observer(function AggregateSearch() {
  const store = useLocalStore<AggregateSearchStore>();
  const { t } = useTranslation();
  const { width, height } = useWindowDimensions();
  const input = useSearchInput(store);
  /** The tab that the user is typing in. It shows suggestions until the text is submitted. */
  const [typingIn, setTypingIn] = useState<string>();
  const { searchTypeOptions: options, associateSearchList: suggestions } = store;

  function submit(text?: string) {
    setTypingIn(undefined);
    input.submit(text);
  }

  function content() {
    if (!store.text) return <SearchHistoryView history={store.history} onItemClick={submit} />;
    if (typingIn !== store.type || !suggestions.length)
      return (
        <SearchResults store={store} goodsLimit={aggregateGoodsLimit(deviceInfo.isTablet, width > height)} />
      );
    return (
      <ScrollView keyboardShouldPersistTaps="handled">
        {suggestions.map((hit) => (
          <HitCell key={`${hit.type}-${hit.id}`} store={store} hit={hit} asRow />
        ))}
      </ScrollView>
    );
  }

  return (
    <HeaderPage titleItem={t('search').trim()} rightItem={t('sure')} onRightItemClick={() => submit()}>
      <ListSearchBar
        value={store.searchText}
        placeholder={store.searchPlaceHolder}
        isInitShowKbd
        filterHidden
        filterTypeProps={
          options.length
            ? {
                options,
                selectedIndex: store.searchTypeIndex,
                onSelect: (index) => store.changeSearchType(index),
              }
            : undefined
        }
        onChangeText={(text) => {
          setTypingIn(store.type);
          input.type(text);
        }}
        onSubmit={() => submit()}
      />
      <SearchTabs store={store} />
      {content()}
    </HeaderPage>
  );
});

export const AggregateSearchScreen = withLocalStore(AggregateSearch, AggregateSearchStore);
