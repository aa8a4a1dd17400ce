/*
 * Lets the user find lendings with samples still out, choose lines and quantities, and register
 * them as returned. The state lives in the store: the handlers change it there and then call load,
 * because the setters fetch nothing themselves. The first page is loaded on mounting, and the
 * shown rows are reloaded when lendings change elsewhere in the app. The list and the bar at the
 * foot work on the same choice, so checking all, registering and clearing act on what the list
 * shows.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { SortBar } from '@client/vek-component/list/SortBar';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { sampleLendingKind } from '@/billing/kinds/sampleLending';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LentHeadView } from './LentHeadView';
import { SampleClothingReturnBillStore } from './SampleClothingReturnBillStore';

const SampleClothingReturnRegister = observer(function SampleClothingReturnRegister({
  navigation,
}: ScreenProps<'SampleClothingReturnRegister'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SampleClothingReturnBillStore>();
  const styles = useStyles(getStyles);
  const bizParams = useGlobalData(BizParamsStore);
  // These three are readonly fields that are never replaced. The search text, the sort items and
  // the switch do change, so they are read from the store during rendering, where the observer
  // notices them.
  const { bills, choice, filterStore } = store;
  // load() starts again at the first page, and load(false) fetches the next. Errors end in an
  // alert here, which lets the callers drop the promise. Without useCallback the function would be
  // new in each render, and the effect below would load each time.
  const load = useCallback(
    (refresh = true) => store.load(refresh).catch((error: Error) => alertHelper.alert(error)),
    [store],
  );
  useEffect(() => {
    void load();
  }, [load]);
  useBillChanges(
    sampleLendingKind,
    () => {
      // Before the first request there are no rows to bring up to date, so a change is ignored
      // then.
      if (bills.wasRequested) bills.reloadShown().catch(alertHelper.alert);
    },
    { sendsBills: true },
  );

  // The text has to be set first, because load reads the query from the store at once. Nothing
  // delays the request, so each change of the text starts one.
  function search(text: string) {
    store.setSearchText(text);
    void load();
  }

  // When all lines are checked, the choice handles the tap without a request. Otherwise all
  // lendings are loaded first, so that those on pages the user has not reached are checked as
  // well.
  const checkAll = () => (choice.checkedAll ? choice.checkAll() : runWithLoading(() => store.loadAll()));

  async function save() {
    // Looks at the quantities above 0, not at the check marks, so after clearing this stops before
    // a request is sent.
    if (!store.checkGroupData.length) return toast.show(t('_lending.chooseGoods'));
    // The success text depends on store.save resolving, which it also does when an earlier attempt
    // turns out to be stored.
    await runWithLoading(() => store.save(), { success: t('operateSuccess') });
  }

  // Works on the store alone, without a request or a question to the user.
  function clear() {
    store.clearCount();
    toast.success(t('quantitiesCleared'));
  }

  // Leaving goes through askBeforeLeaving, which is given the store with its hasChanges and
  // mayBeStored. A refused quantity is explained as more than was lent if some line is too high,
  // with another text otherwise. The empty view is held back while a refresh runs, so "nothing
  // out" does not flash up before the answer. After an error it offers a retry instead.
  return (
    <HeaderPage
      titleItem={t('registerSampleReturn')}
      onGoBack={askBeforeLeaving(store)}
      rightItem={t('loanRecords')}
      onRightItemClick={() => navigation.navigate('SampleClothingRecordList')}
      footer={
        <CheckBar
          count={choice.checkedTotalNum}
          isAllChecked={choice.checkedAll}
          onCheckAll={() => void checkAll()}
          checkAllTestID="register-all"
          actions={[
            { title: t('registerSampleReturn'), testID: 'register', run: save },
            { title: t('clear'), run: clear },
          ]}
        />
      }
    >
      <ListSearchBar
        value={store.searchText}
        placeholder={t('billNoOrCustomerHint')}
        filterCount={filterStore.describeFilters().length}
        onChangeText={search}
        onFilterClick={() =>
          showFilterDrawer({ store: filterStore, navigation, onConfirm: () => void load() })
        }
      />
      <SortBar
        items={store.sortItems}
        onItemClick={(item) => {
          // Comes before load, which takes the sort from the store as it stands at that moment.
          store.onSortItemClick(item);
          void load();
        }}
      >
        <Pressable
          role="switch"
          aria-checked={store.showOtherSpu}
          style={styles.switch}
          onPress={() => store.toggleOtherSpu()}
        >
          <EText style={store.showOtherSpu ? styles.on : styles.off}>{t('goods')}</EText>
        </Pressable>
      </SortBar>
      <LineChoiceList
        choice={choice}
        titles={{
          colorName: bizParams.getColorName(),
          sizeName: bizParams.getSizeName(),
          invNum: t('lentQuantity'),
          num: t('samplesStillOut'),
        }}
        renderHead={(head) => <LentHeadView {...head} />}
        lineProps={({ sku }) => ({
          textAttr: { colorName: sku.color, sizeName: sku.size, invNum: sku.totalNum, num: sku.restNum },
          remark: sku.remark,
        })}
        onRefused={({ tooHigh }) => toast.show(t(tooHigh.length ? 'returnedMoreThanLent' : 'numCompare0'))}
        refreshState={bills.refreshState}
        onHeaderRefresh={() => void load()}
        onFooterRefresh={() => void load(false)}
        ListEmptyComponent={
          bills.refreshState === RefreshState.HeaderRefreshing ? null : (
            <EmptyView
              {...(bills.error
                ? {
                    emptyViewType: 'FAILED',
                    actionTitle: t('retry'),
                    onActionHandler: () => void load(),
                  }
                : { desc: t('_lending.nothingOut') })}
            />
          )
        }
      />
    </HeaderPage>
  );
});

/**
 * The store belongs to this screen through withLocalStore, and useLocalStore above returns it.
 */
export const SampleClothingReturnRegisterScreen = withLocalStore(
  SampleClothingReturnRegister,
  SampleClothingReturnBillStore,
);

/**
 * Both states of the switch share one font size, so toggling it changes only the colour and moves
 * nothing.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    switch: { minHeight: 40, justifyContent: 'center', paddingHorizontal: space.hSpacingSm },
    on: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    off: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
