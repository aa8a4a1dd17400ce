import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { deviceInfo } from '@client/platform/device';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, ScrollView } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useStyles } from '@/theme/withPropsStyles';
import { AggregateSearchStore } from './AggregateSearchStore';
import { HitCell } from './HitCell';
import { aggregateGoodsLimit } from './overviewLimit';
import { SearchHistoryView } from './SearchHistoryView';
import { SearchResults, SearchTabs } from './SearchResults';
import { useSearchInput } from './searchActions';
import { searchStyles } from './searchStyles';

const AggregateSearch = observer(function AggregateSearch() {
  const store = useLocalStore<AggregateSearchStore>();
  const styles = useStyles(searchStyles);
  const { t } = useTranslation();
  const { width, height } = useWindowDimensions();
  const input = useSearchInput(store);
  /** Suggestions show until the text is submitted or another tab is chosen. */
  const [isTyping, setTyping] = useState(false);
  const { searchTypeOptions: options, associateSearchList: suggestions } = store;

  function submit(text?: string) {
    setTyping(false);
    input.submit(text);
  }

  function content() {
    if (!store.text) return <SearchHistoryView history={store.history} onItemClick={submit} />;
    if (!isTyping || !suggestions.length)
      return (
        <SearchResults store={store} goodsLimit={aggregateGoodsLimit(deviceInfo.isTablet, width > height)} />
      );
    return (
      <ScrollView keyboardShouldPersistTaps="handled">
        {suggestions.map((hit) => (
          <HitCell key={`${hit.type}-${hit.id}`} store={store} hit={hit} asRow />
        ))}
        <Pressable role="button" style={styles.row} onPress={() => submit()}>
          <IconFont name="search" size={18} color={styles.link.color} />
          <EText style={styles.link}>{t('_search.allResults')}</EText>
        </Pressable>
      </ScrollView>
    );
  }

  return (
    <HeaderPage titleItem={t('search').trim()}>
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
          setTyping(true);
          input.type(text);
        }}
        onSubmit={() => submit()}
      />
      <SearchTabs store={store} onChange={() => setTyping(false)} />
      {content()}
    </HeaderPage>
  );
});

export const AggregateSearchScreen = withLocalStore(AggregateSearch, AggregateSearchStore);
