/*
 * Lists what is owed, line by line, and turns typed quantities or marked lines into changes for a
 * sales bill. OweEditorStore holds the bills, the search and the entries; the component draws them
 * and passes presses on. Confirming, clearing marked lines and clearing everything each get their
 * lines from the store and end in handOver. From there the lines go to the caller's
 * completeHandler or to a new sales bill form.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import type { BillLine } from '@/billing/lines/billLine';
import { Button } from '@/components/button/Button';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { pictureOf } from '../sale-deliver/pictureOf';
import { OwedBillHead } from './OwedBillHead';
import { OweEditorStore } from './OweEditorStore';

/**
 * In milliseconds. Each keystroke starts the wait again, so three letters typed quickly cause one
 * load, not three.
 */
const TYPING_PAUSE = 500;

/**
 * useLocalStore finds its store because the export below wraps this component in withLocalStore.
 * The observer wrapper draws it again when store values that it read change.
 */
const OweEditor = observer(function OweEditor({ navigation, route: { params } }: ScreenProps<'OweEditor'>) {
  const { t } = useTranslation();
  const bizParams = useGlobalData(BizParamsStore);
  const styles = useStyles(getStyles);
  const store = useLocalStore<OweEditorStore>();
  // Kept in a ref, so that the timer outlives a redraw and the next keystroke can still cancel it.
  const typing = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The store's choice depends on batchMode: one object holds typed quantities, another the marks.
  // The handlers below thus act on the entries of the current mode.
  const { bills, choice, batchMode } = store;
  // Errors end in an alert here, so callers need not await the result. The search timer calls it
  // with no argument and relies on the default for a full refresh; the list's footer passes false.
  const load = (refresh = true) => store.load(refresh).catch(alertHelper.alert);

  // Opens the store again if the params change. The cleanup cancels a waiting search, so that it
  // does not start a load after the page is gone.
  useEffect(() => {
    void runWithLoading(() => store.open(params));
    return () => clearTimeout(typing.current);
  }, [store, params]);

  // Changes to sales bills alter what is owed. The store reloads what is shown, and first drops
  // the entries if noteNewBill was called.
  useBillChanges(saleKind, () => void store.reloadShown().catch(alertHelper.alert));

  // The text reaches the store at once, so that the field shows it; only the load waits. The load
  // reads the text when it runs, so it uses the latest one.
  function search(text: string) {
    store.setSearchText(text);
    clearTimeout(typing.current);
    typing.current = setTimeout(load, TYPING_PAUSE);
  }

  /** Returns the changes to the bill that asked for them, or puts them on a new one. */
  function handOver(changedSkus: BillLine[]) {
    if (params.completeHandler) {
      params.completeHandler({ changedSkus, pageNo: bills.pageNo });
      navigation.goBack();
    } else {
      // Noted before the form opens, so that the next reload drops the entries. Without it, they
      // would stay on this page although the new bill has taken them.
      store.noteNewBill();
      navigation.navigate('SaleBillForm', {
        skus: changedSkus,
        isPicked: true,
        oweEdit: true,
        customerItem: store.customer,
      });
    }
  }

  // Takes changes from all loaded lines, also those that the present search hides. A line with 5
  // owed that was typed down to 3 is handed over with num -2.
  function save() {
    const lines = store.collectChangedSkus();
    // A caller that holds changes must also hear that none are left.
    if (lines.length || params.completeHandler) handOver(lines);
    else toast.show(t('_deliver.nothingChanged'), 2);
  }

  // The count is the number of pieces that the marks take away, so 0 means that there is nothing
  // to clear. The question names the marked pieces only, but the lines handed over also include
  // quantities edited before batch mode.
  async function clearChosen() {
    if (!store.batchClearNum) return toast.show(t('selectGoodsFirst'), 2);
    if (await askToConfirm(store.buildBatchClearMessage())) handOver(store.batchChangedSkus);
  }

  // Fetches the owed lines afresh instead of using the loaded rows, so that neither the search
  // text nor the dates narrow what is cleared. The customer, the bill number and the shop limits
  // still apply.
  async function clearAll() {
    const failure = (error: Error) => {
      kwlog(`OweEditor clearAll fetch failed: ${error.message}`);
      toast.show(t('sale_owe_clear_all_fetch_failed'), 2);
    };
    // A failed fetch must not look like an empty result, so it has its own message, and ok ends
    // the run before the lines are read.
    const { ok, value: lines } = await runWithLoading(() => store.linesToClearAll(), { failure });
    if (!ok) return;
    if (!lines.length) return toast.show(t('sale_owe_clear_all_empty'), 2);
    const options = { title: t('sale_owe_clear_all') };
    // For a line that is both cleared and edited, the cleared version wins. Edits on other lines
    // go along: one with 0 owed that was raised to 2 is not among the cleared lines and is still
    // handed over as +2.
    if (await askToConfirm(store.buildClearAllMessage(lines), options))
      handOver(store.withOtherChanges(lines));
  }

  // In batch mode the check bar replaces the confirm button, and a press on a line switches its
  // mark, provided that something is owed on it. The date filter is hidden for a single bill,
  // since the store then sends no dates. An empty list shows nothing before or during a refresh, a
  // retry after an error, and the empty text only after a load that succeeded.
  return (
    <HeaderPage
      titleItem={params.dwName || t('owedQuantity')}
      onGoBack={askBeforeLeaving(store)}
      rightItem={t(batchMode ? 'cancel' : 'batchActions')}
      onRightItemClick={() => store.setBatchMode(!batchMode)}
      footer={
        !batchMode && (
          <FootBar>
            <Button kind="main" text={t('confirm')} onPress={save} />
          </FootBar>
        )
      }
    >
      <ListSearchBar
        filterHidden
        showDate={!params.billNo}
        showAllDate
        date={store.date}
        value={store.searchText}
        placeholder={t('searchGoodsOrCustomer')}
        onChangeText={search}
        onDateChange={(date) => {
          // Must come before the load, which reads the dates from the store.
          store.setDate(date);
          void load();
        }}
      />
      <View style={styles.sums}>
        <View style={styles.list}>
          <EText style={styles.sum}>{punctuate`${t('owedQuantity')}：${store.totalOwingNum}`}</EText>
          <EText style={styles.sum}>{punctuate`${t('changeToPrefix')}：${store.newTotalOwingNum}`}</EText>
        </View>
        {store.mayClearAll && <Button kind="delete" text={t('sale_owe_clear_all')} onPress={clearAll} />}
      </View>
      <View style={styles.list}>
        <LineChoiceList
          // The rows keep their own state, which belongs to one mode.
          key={String(batchMode)}
          choice={choice}
          titles={{
            colorName: bizParams.getColorName(),
            sizeName: bizParams.getSizeName(),
            invNum: t('_list._tag.sale').trim(),
            num: t('_list._tag.owe'),
          }}
          renderHead={({ bill, style }) =>
            style ? (
              <StyleHead
                picture={pictureOf(style)}
                code={style.code}
                name={style.name}
                facts={[
                  `${t('_list._tag.sale')}${style.salesNum || 0}`,
                  `${t('deliveredPrefix')}${style.deliverNum || 0} / ${t('owedGoodsPrefix')}${style.owingNum || 0}`,
                  ...(style.locationName && style.locationName !== t('default')
                    ? [`${t('storagePositionPrefix')}${style.locationName}`]
                    : []),
                ]}
              />
            ) : (
              <OwedBillHead bill={bill} />
            )
          }
          lineProps={({ style, sku }) => ({
            textAttr: {
              colorName: sku.colorName || style.name,
              sizeName: sku.sizeName,
              invNum: sku.salesNum,
              num: sku.owingNum,
            },
            remark: sku.remark,
          })}
          onPressTexts={
            batchMode
              ? (line) => line && choice.canCheck(line) && choice.check([line], !choice.isChecked(line))
              : undefined
          }
          onRefused={({ tooLow }) => tooLow.length > 0 && toast.show(t('owedQuantityBelowZero'), 2)}
          refreshState={bills.refreshState}
          onHeaderRefresh={() => void load()}
          onFooterRefresh={() => void load(false)}
          ListEmptyComponent={
            bills.refreshState === RefreshState.HeaderRefreshing ||
            !bills.wasRequested ? null : bills.error ? (
              <LoadStatus error={bills.error} onRetry={() => void load()} />
            ) : (
              <EmptyView desc={t('sale_owe_clear_all_empty')} />
            )
          }
        />
      </View>
      {batchMode && (
        <CheckBar
          count={store.batchClearNum}
          isAllChecked={choice.checkedAll}
          onCheckAll={() => choice.checkAll()}
          actions={[{ title: t('_deliver.clearOwed'), run: clearChosen }]}
        />
      )}
    </HeaderPage>
  );
});

/** Changes what a customer is owed, bill by bill. */
export const OweEditorScreen = withLocalStore(OweEditor, OweEditorStore);

/**
 * The tabular digits all have the same width, so the sums do not shift sideways while quantities
 * are typed.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    list: { flex: 1 },
    sums: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 16,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    sum: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
  });
