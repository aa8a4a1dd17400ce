/*
 * Shows owed lines with editable quantities, and either delivers them or puts them on the wait
 * list. The page's store holds the lines, the quantities and the note; the component adds just the
 * time of the last tap. Route params go into the store, which loads the lines, and taps, typing
 * and scans then change quantities there. Both ways of sending pass through the same check first.
 * Which head stands on top and which one heads the groups depends on whether the page is of a
 * customer or of a style.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { sumField } from '@client/base/math/sumField';
import type { OwedLine } from '@client/contract/owedGoods';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import type { BillLine } from '@/billing/lines/billLine';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { useBookedScans } from '@/billing/scan/useBookedScans';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SmartScannerStore } from '@/core/scan/SmartScannerStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CustomerLink } from './CustomerLink';
import { DeliveryFoot } from './DeliveryFoot';
import { deliverAndShow } from './deliverAndShow';
import { NoteField } from './NoteField';
import { SaleDeliverDetailStore } from './SaleDeliverDetailStore';

/**
 * Two presses count as a double tap if they are less than this many milliseconds apart: 299 does,
 * 300 doesn't.
 */
const DOUBLE_TAP_MS = 300;

const DeliverDetailPage = observer(function DeliverDetailPage({
  navigation,
  route: { params },
}: ScreenProps<'SaleDeliverDetail'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const store = useLocalStore<SaleDeliverDetailStore>();
  const { currConnScanner } = useGlobalData(SmartScannerStore);
  const { choice, isOfCustomer, dwxx, balance, lines, openScanDistribute } = store;
  // A ref, because the time must outlast a render without causing one. At 0 it lies so far back
  // that the next press counts as a first tap.
  const lastTap = useRef(0);

  useEffect(() => {
    // The order matters. `setParam` assigns the params before its first `await`, so `load`, called
    // right after it, already sends the new ones. Swapped, `load` would ask with the params from
    // before.
    void runWithLoading(() => Promise.all([store.setParam(params), store.load()]));
  }, [store, params]);

  useBillChanges(
    'stock',
    () => {
      // Until the first load is done there is nothing to refresh, and that load is already under
      // way. Nobody awaits this reload, so its errors are caught here and shown.
      if (store.hasLoaded) store.load().catch(alertHelper.alert);
    },
    { sendsBills: true },
  );

  useBookedScans(async (code) => {
    // Where quantities aren't counted by scanning, the code is answered with feedback and leaves
    // the quantities as they are.
    if (!openScanDistribute) return scanFeedback.notCounted();
    try {
      // The success feedback waits for the store to count the piece. An unknown code, goods that
      // aren't owed and a full line all make `handleBarCode` throw, and the user gets that message
      // through `failed`.
      scanFeedback.added(toScannedLine(await store.handleBarCode(code)));
    } catch (error) {
      scanFeedback.failed(error as Error);
    }
  });

  /** A double tap on a line fills in all that it owes. */
  function press(line?: OwedLine) {
    const now = Date.now();
    if (now - lastTap.current < DOUBLE_TAP_MS) {
      // Intended: a double tap on the column titles fills the whole page.
      store.fill(line);
      // Clearing the time makes a third quick tap start anew. Taps at 1000, 1200 and 1300 ms fill
      // once, at 1200; the one at 1300 is a first tap again.
      lastTap.current = 0;
    } else lastTap.current = now;
  }

  // Guards both `deliver` and `setAside`, and tells the user what is lacking. The second check is
  // needed because lines start out checked: where quantities start at 0, lines can be chosen
  // although nothing has been counted yet.
  function isReady(): boolean {
    if (!choice.chosen.length) toast.show(t('selectGoodsFirst'), 2);
    else if (choice.checkedTotalNum <= 0) toast.show(t('enterDeliveryQuantityFirst'), 2);
    else return true;
    return false;
  }

  async function deliver() {
    if (!isReady()) return;
    // The save is given as a callback that takes the passed warnings, and `store.save` merges them
    // into the request.
    await deliverAndShow((passed) => store.save(passed), navigation);
  }

  async function setAside() {
    if (!isReady()) return;
    const { ok } = await runWithLoading(() => store.saveToWaitDeliver());
    // After a failure the user stays on the page with the quantities still in place.
    if (!ok) return;
    // The first callback uses `replace`, so that going back from the list doesn't return to this
    // page, whose goods are already set aside. The other one leaves the page if there is a screen
    // to go back to.
    alertHelper.alertConfirm(
      t('viewDeliveryListAfterAdding'),
      () => navigation.replace('SaleWaitDeliverList', {}),
      () => navigation.canGoBack() && navigation.goBack(),
    );
  }

  function connectScanner() {
    if (!currConnScanner)
      alertHelper.alertConfirm(t('connectScannerNow'), () => navigation.navigate('SmartScanner'));
  }

  // Total sold and total still owed of the given lines. Lines with 5 and 3 sold, of which 2 and 3
  // are owed, give 8 and 5. It serves the whole page as well as a single group.
  const summaryOf = (part: readonly OwedLine[]) =>
    `${t('_list._tag.sale')}${sumField(part, 'totalNum')} / ${t('owedGoodsPrefix')}${sumField(part, 'restNum')}`;
  const styleHead = (line: OwedLine, part: readonly OwedLine[]) => (
    <StyleHead
      picture={{ docIDs: line.styleFileId, isFetch: true }}
      code={line.styleCode}
      name={line.styleName}
      facts={[summaryOf(part)]}
    />
  );
  const customerHead = (id: string | undefined, name: string, facts: string) => (
    <CustomerLink id={id} name={name}>
      <EText style={styles.name}>{name}</EText>
      <EText style={styles.facts}>{facts}</EText>
    </CustomerLink>
  );
  // The sign is told by the word, so the amount itself is shown without it: -120 reads as a debt
  // of 120. Zero counts as a balance.
  const debtOf = (amount: number) =>
    ` · ${amount < 0 ? t('debt') : t('balance')} ${store.bizParamsStore.moneyText(Math.abs(amount))}`;

  // The head needs a first line, so it is left out while there are none. The empty text waits for
  // `hasLoaded`; otherwise the page would claim that nothing is owed while the request is still
  // running. A balance of 0 is shown, a missing one is not.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('sendGoods')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={
          openScanDistribute && (
            <HeaderIcon
              name="saomaqiang"
              label={t('_scan.title')}
              color={currConnScanner ? colors.navKeyInfoColor : undefined}
              onPress={connectScanner}
            />
          )
        }
      />
      {lines[0] && (
        <View style={styles.head}>
          {isOfCustomer
            ? customerHead(
                dwxx?.id,
                dwxx?.name ?? lines[0].dwName,
                `${summaryOf(lines)}${balance === undefined ? '' : debtOf(balance)}`,
              )
            : styleHead(lines[0], lines)}
          {isOfCustomer && (
            <NoteField value={store.saleBillRemark} onChangeText={(text) => store.setRemark(text)} />
          )}
        </View>
      )}
      <LineChoiceList
        choice={choice}
        titles={{
          colorName: store.bizParamsStore.getColorName(),
          sizeName: store.bizParamsStore.getSizeName(),
          invNum: `${t('_list._tag.owe')} / ${t('_deliver.deliveredColumn')}`,
          num: `${t('soldOnBill')} / ${t('stock')}`,
          pickableNum: t('owedGoodsDate'),
        }}
        renderHead={(head) =>
          isOfCustomer
            ? styleHead(head, head.lines)
            : customerHead(head.dwId, head.dwName, summaryOf(head.lines))
        }
        lineProps={(line) => ({
          textAttr: {
            colorName: line.color,
            sizeName: line.size,
            invNum: `${line.restNum} / ${line.deliverNum ?? ''}`,
            num: `${line.totalNum} / ${line.invNum ?? ''}`,
            pickableNum: line.proDate?.slice(5, 10) ?? '',
          },
          remark: line.salesDetailRemark,
        })}
        onPressTexts={press}
        ListEmptyComponent={store.hasLoaded ? <EmptyView desc={t('_deliver.noGoods')} /> : null}
      />
      <DeliveryFoot
        choice={choice}
        sent={choice.checkedTotalNum}
        onSetAside={store.bizParamsStore.isShowDistribute() ? setAside : undefined}
        onDeliver={store.mayDeliver ? deliver : undefined}
      />
    </View>
  );
});

/**
 * Puts an owed line into the shape of a bill line for the scan feedback. `num` is 1, since a scan
 * counts one piece, whatever the line owes.
 */
const toScannedLine = (line: OwedLine): BillLine => ({
  mat_propdres_styleid: line.styleId,
  mat_propdres_style_name: line.styleName,
  mat_propdres_colorid: line.colorId,
  show_mat_propdres_colorid: line.color,
  mat_propdres_sizeid: line.sizeId,
  show_mat_propdres_sizeid: line.size,
  num: 1,
});

/** Delivers or sets aside what one customer is owed, or what is owed of one style. */
export const SaleDeliverDetailScreen = withLocalStore(DeliverDetailPage, SaleDeliverDetailStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    head: {
      gap: 4,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
