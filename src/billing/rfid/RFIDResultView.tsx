/*
 * Draws the sheet in which the user reads tags, looks through the result and confirms it. The
 * state lives in the `RFIDResultStore` it is given: buttons call the store, and the observers
 * redraw when `scanState` or `result` changes. Mounting opens the store and unmounting closes it.
 * Leaving by the close button asks first if goods would be lost, while a successful confirmation
 * dismisses the sheet directly.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useLayerGuard } from '@client/base/dialogs/useLayerGuard';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Keyboard, Pressable, View } from 'react-native';
import { Button, type ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { NoticeBar, NoticeColor } from '@/components/rfid/NoticeBar';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { showSheet } from '@/components/rfid/showSheet';
import { mayBindTags } from '@/core/rfid/mayBindTags';
import { ScanStateType } from '@/core/rfid/ScanStateType';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatsParams } from '../goods/pickingParams';
import { GoodsChoice } from './GoodsChoice';
import { ReaderPanel, ReaderSettings } from './ReaderPanel';
import type { RFIDResultStore } from './RFIDResultStore';
import { showWarnings } from './showWarnings';
import { TagLists } from './TagLists';

const PANEL_WIDTH = 420;

interface Props {
  store: RFIDResultStore;
  /** Closes the sheet and resolves when it is gone. */
  dismiss(): Promise<void>;
}

/**
 * Shows at most one general notice, the first case that fits, and below it the number of filtered
 * tags if there are any.
 */
const StatusBar = observer(function StatusBar({ store }: Pick<Props, 'store'>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isSingleMode, props, result } = store;
  const { filteredCount, warnings } = result;
  const isOver = store.scanState === ScanStateType.end;
  // In single mode the notice cannot be pressed, even when it counts warnings.
  const onPress = warnings.length && !isSingleMode ? () => showWarnings(store) : undefined;

  function status() {
    // Outside single mode the general notice gives way to the one about filtered tags, and a
    // finished delivery shows none.
    if (!isSingleMode && (filteredCount > 0 || (isOver && props.isDeliver))) return null;
    const color = colors.primaryThemeColor;
    // Comes before the "complete" notice, so that with a tunnel or in counting mode open warnings
    // are not hidden behind a success message. In other modes a finished scan shows as complete,
    // and pressing it still opens the warnings.
    if (warnings.length && (isSingleMode || store.tunnel || props.isCheck)) {
      const text = t('tagsToCheck', { name: warnings.length });
      return <NoticeBar text={text} color={color} icon="warning" onPress={onPress} />;
    }
    if (isOver)
      return (
        <NoticeBar text={t('scanComplete')} color={NoticeColor.success} icon="check" onPress={onPress} />
      );
    if (store.reader.isTimedOut && !isSingleMode)
      return <NoticeBar text={t('noNewTags')} color={color} icon="warning" />;
    return <NoticeBar text={t('bringTagsCloseToReader')} color={color} icon="scan" />;
  }

  return (
    <>
      {status()}
      {filteredCount > 0 && (
        <NoticeBar
          text={t('scanFilteredUniCodeTip', { name: filteredCount })}
          color={colors.priceColor}
          icon="warning"
        />
      )}
    </>
  );
});

const CountingRow = observer(function CountingRow({ store }: Pick<Props, 'store'>) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  // The choice is fixed once reading starts, since tags are judged against the chosen goods.
  const mayChoose = store.scanState === ScanStateType.wait;

  function choose() {
    // Built on the press, so the list opens with the goods that are chosen at that moment.
    const params: SelectMatsParams = {
      mode: 'multiChoose',
      checkedIds: store.checkedIds,
      onChoose(goods) {
        Keyboard.dismiss();
        store.chooseGoods(goods);
      },
    };
    showSheet(<GoodsChoice isSheet navigation={store.props.navigation} params={params} />, 'bottom');
  }

  return (
    <Pressable role="button" disabled={!mayChoose} style={styles.row} onPress={choose}>
      <View style={styles.fill}>
        <EText style={styles.name}>{t('goodsToCount')}</EText>
        {store.countsText ? <EText style={styles.fact}>{store.countsText}</EText> : null}
      </View>
      {mayChoose && <IconFont name="open" size={16} color={styles.fact.color} />}
    </Pressable>
  );
});

const WarningView = observer(function WarningView({ store, dismiss }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const { warnings } = store.result;
  // Tags without `goods` are bound to nothing and can be linked. The other warnings concern goods
  // that are not being counted, and linking would not help them.
  const unbound = warnings.filter(({ goods }) => !goods).map(({ epc }) => epc);

  async function bind() {
    if (!mayBindTags()) return;
    // The sheet holds the reader until it unmounts, so the page for binding is opened after it has
    // gone.
    await dismiss();
    store.props.navigation.navigate('RFIDBind', { scanData: unbound });
  }

  const name = warnings.length;
  // With 5 warnings that are all unbound, the notice speaks of 5 unbound tags. With 3 of 5 unbound
  // it speaks of 5 tags to check, and a second text below gives the 3.
  const text = unbound.length === name ? t('scanrfidTip', { name }) : t('tagsToCheck', { name });
  return (
    <>
      <NoticeBar text={text} color={NoticeColor.warning} icon="warning" onPress={() => showWarnings(store)} />
      <View style={styles.centre}>
        <IconFont name="rfid" size={72} color={NoticeColor.warning} />
        {unbound.length > 0 && (
          <>
            {unbound.length < name && (
              <EText style={[styles.name, styles.centred]}>
                {t('scanrfidTip', { name: unbound.length })}
              </EText>
            )}
            <EText style={[styles.text, styles.centred]}>{t('tagsNotLinked')}</EText>
            <Button kind="delete" text={t('linkToGoods')} onPress={bind} />
          </>
        )}
      </View>
      <View style={styles.padded}>
        <Button kind="main" text={t('continueWithoutThem')} onPress={() => store.endReview()} />
      </View>
    </>
  );
});

const BottomBar = observer(function BottomBar({ store, dismiss }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const figure = (value: number) => (
    <EText style={[styles.figure, { color: styles.fault.color }]}>{String(value)}</EText>
  );

  const buttons: ButtonProps[] = [];
  // In single mode goods are added piece by piece, so there is no button that would drop them all.
  if (!store.isSingleMode) buttons.push({ text: t('retryScan'), onPress: () => store.retryScan() });
  // With a tunnel the result can be confirmed even when no goods were found.
  if (store.spuCount > 0 || store.tunnel) {
    // The sheet closes only if `confirm` succeeded. After a failure it stays open with the goods
    // read, so the user can try again.
    const onPress = async () => (await store.confirm()) && dismiss();
    buttons.push({ kind: 'main', text: t('confirmScannedTags'), testID: 'rfid_confirm', onPress });
  }
  // Goods that are not on the bill replace the totals with a notice, but they do not take the
  // confirm button away.
  return (
    <View style={styles.padded}>
      {store.unMatchCount > 0 ? (
        <EText style={styles.fault}>{t('goodsNotOnBill')}</EText>
      ) : (
        <EText style={styles.fact}>
          {punctuate`${t('styleCount')}：`}
          {figure(store.spuCount)}
          {'    '}
          {punctuate`${t('totalNum')}：`}
          {figure(store.skuCount)}
        </EText>
      )}
      {buttons.length > 0 && <ButtonRow buttons={buttons} />}
    </View>
  );
});

/** The sheet that reads tags for a bill. It holds the reader while it is mounted. */
export const RFIDResultView = observer(function RFIDResultView({
  isHorizontal,
  ...props
}: Props & { isHorizontal: boolean }) {
  const { store, dismiss } = props;
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const { width, height } = useWindowDimensions();
  const { scanState, isSingleMode } = store;
  const isOver = scanState === ScanStateType.end;

  // The cleanup releases the reader and the timers however the sheet goes away, so no other code
  // has to call `close`.
  useEffect(() => {
    store.open();
    return () => store.close();
  }, [store]);

  // Asks only when `holdsGoods` says that something would be lost; an untouched sheet closes at
  // once.
  const cancel = () =>
    store.holdsGoods ? alertHelper.alertConfirm(t('leaveWithoutSaving'), dismiss) : dismiss();
  // The guard gets the same function as the close button, so both ways out ask the same question.
  useLayerGuard(cancel);

  // There are three layouts. Open warnings after a finished check take the whole sheet until the
  // user goes on or links the tags. While reading, the reader's panel is shown, in single mode
  // together with the lists and the bottom bar. At the end the panel goes and the lists and the
  // bar remain.
  return (
    <ModalWrap
      safeArea
      title={store.props.isWant ? t('scanRfidTags') : `${t('scanRfidTags')} (${t('goodsReturn')})`}
      leftNode={<HeaderWord text={t('closeButton')} testID="rfid_close" onPress={cancel} />}
      style={isHorizontal ? { width: Math.min(width, PANEL_WIDTH), height } : { width, height: 0.9 * height }}
    >
      {scanState === ScanStateType.waring ? (
        <WarningView {...props} />
      ) : (
        <>
          <ReaderSettings store={store} />
          <StatusBar store={store} />
          {store.countsChosenGoods && <CountingRow store={store} />}
          {!isOver && <ReaderPanel store={store} />}
          {isSingleMode && (
            <View style={styles.row}>
              <EText style={styles.name}>{t('goods')}</EText>
            </View>
          )}
          {(isOver || isSingleMode) && (
            <>
              <View style={styles.fill}>
                <TagLists store={store} />
              </View>
              <BottomBar {...props} />
            </>
          )}
        </>
      )}
    </ModalWrap>
  );
});
