import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { SortBar } from '@client/vek-component/list/SortBar';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { getNumberOfCols } from '@/components/goods-item-cell/getNumberOfCols';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { GatherFunctionStore } from './GatherFunctionStore';
import { AggrregateType, kindTitles } from './LocalSearch';
import { QuickFunctions } from './QuickFunctions';
import { SearchHistoryView } from './SearchHistoryView';
import { SearchResults, SearchTabs } from './SearchResults';
import { toastFailure, useSearchInput } from './searchActions';
import { searchStyles } from './searchStyles';

const GoodsSortBar = observer(function GoodsSortBar({ store }: { store: GatherFunctionStore }) {
  const { t } = useTranslation();
  const { priceOrder } = store;
  return (
    <SortBar
      items={[
        { key: 'default', title: t('default'), selected: !priceOrder, sortMode: 0, sortHidden: true },
        { key: 'price', title: t('price'), selected: !!priceOrder, sortMode: priceOrder === 'DESC' ? 1 : 0 },
      ]}
      onItemClick={({ key }) => {
        const next = priceOrder === 'ASC' ? 'DESC' : 'ASC';
        store.setPriceOrder(key === 'price' ? next : undefined);
        toastFailure(store.search());
      }}
    />
  );
});

const GatherFunction = observer(function GatherFunction({
  navigation,
  route: { params },
}: ScreenProps<'GatherFunction'>) {
  const store = useLocalStore<GatherFunctionStore>();
  const styles = useStyles(searchStyles);
  const { t } = useTranslation();
  const input = useSearchInput(store);
  const columns = getNumberOfCols(useWindowDimensions().width);
  useLayoutEffect(() => store.setup(params), [store, params]);
  const { isSelectSearch, isMultiple, picked } = store;

  function confirm() {
    void store.history.add(store.keyWord);
    params?.onSelectCallBack?.(store.selection);
    navigation.goBack();
  }

  const footer = isSelectSearch && (
    <FootBar followsKeyboard>
      <View style={styles.foot}>
        {params?.showMultiple && (
          <Pressable
            role="checkbox"
            aria-checked={isMultiple}
            style={styles.toggle}
            onPress={() => toastFailure(store.setMultiple(!isMultiple))}
          >
            <CheckBox checked={isMultiple} size={20} style={styles.checkBox} />
            <EText style={[styles.detail, styles.fill]}>{t('multiple')}</EText>
          </Pressable>
        )}
        <EText style={styles.link}>{`${t('selectedCountPrefix')}${picked.length}`}</EText>
        <Button
          kind="main"
          text={t('sure')}
          disabled={!picked.length}
          style={styles.confirm}
          onPress={confirm}
        />
      </View>
    </FootBar>
  );

  return (
    <HeaderPage titleItem={t('search').trim()} footer={footer}>
      <ListSearchBar
        value={store.searchText}
        placeholder={store.kinds.map((kind) => t(kindTitles[kind])).join(' / ')}
        isInitShowKbd={params?.isSelectSearch}
        filterHidden
        onChangeText={input.type}
        onSubmit={() => input.submit()}
      />
      {store.text !== '' && <SearchTabs store={store} />}
      {store.text !== '' && store.type === AggrregateType.Goods && store.engine.showsPrice && (
        <GoodsSortBar store={store} />
      )}
      <View style={styles.fill}>
        {store.text ? (
          <SearchResults
            store={store}
            picker={isSelectSearch ? store : undefined}
            // The overview reads ten goods, so a wider row must still lead to the rest.
            goodsLimit={{ shown: columns, moreAbove: Math.min(columns, 9) }}
          />
        ) : (
          <ScrollView keyboardShouldPersistTaps="handled">
            <SearchHistoryView history={store.history} onItemClick={input.submit} />
            {!isSelectSearch && <QuickFunctions />}
          </ScrollView>
        )}
      </View>
      {!isSelectSearch && (
        <Pressable
          role="button"
          aria-label={t('closeButton')}
          style={styles.close}
          onPress={() => navigation.goBack()}
        >
          <IconFont name="close" size={26} color={styles.detail.color} />
        </Pressable>
      )}
    </HeaderPage>
  );
});

export const GatherFunctionScreen = withLocalStore(GatherFunction, GatherFunctionStore);
