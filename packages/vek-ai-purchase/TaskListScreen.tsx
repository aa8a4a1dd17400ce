/*
 * Lists the photographed tickets with their recognition state and lets the user stock one in or
 * delete it. The screen and its rows share one TaskListStore, supplied by withLocalStore, so a
 * deletion started in a row reloads the list that the screen observes. For a recognised ticket the
 * bill is fetched first and then handed to the host through onScanInStockPush. Gaining focus and
 * the stock-in event both read the list again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { TicketFlag, type TicketTask } from '@client/contract/scanInStorage';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { useParams } from '@client/vek-component/flow/useParams';
import { ImageView } from '@client/vek-component/image/ImageView';
import { MixScreen } from '@client/vek-component/layout/MixScreen';
import { SectionCaption } from '@client/vek-component/layout/SectionCaption';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { buryingPoint } from '@client/vek-component/tracking/buryingPoint';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AIPurchaseParams } from './aiPurchaseRoutes';
import { TaskListStore } from './TaskListStore';

/**
 * Keyed by the flag as a string; a flag without an entry gives undefined, and the row then shows
 * no tag. The colour is kept as bare channels so that one value serves both the text and its
 * tinted background: '255, 85, 0' becomes rgb(255, 85, 0) and rgba(255, 85, 0, 0.1).
 */
const STATES: Record<string, { text: TextKey; rgb: string } | undefined> = {
  [TicketFlag.recognising]: { text: 'readingTicket', rgb: '255, 85, 0' },
  [TicketFlag.recognised]: { text: 'ticketReady', rgb: '112, 194, 21' },
  [TicketFlag.failed]: { text: 'recognitionFailed', rgb: '153, 153, 153' },
  [TicketFlag.stockedIn]: { text: 'ticketReceived', rgb: '0, 122, 254' },
};

/**
 * Side of the square picture drawn by ImageView. A host that renders the picture itself receives
 * just the docId, not this size.
 */
const IMAGE_SIZE = 80;

const TaskList = observer(function TaskList() {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const store = useLocalStore<TaskListStore>();
  const isFocused = useScreenFocus();
  // Runs whenever the focus changes but reloads on gaining it, so tickets photographed in the
  // meantime appear on return.
  useEffect(() => {
    if (isFocused) void store.reload();
  }, [store, isFocused]);
  // Reloads on the event whether or not the focus changes, which the effect above would not
  // notice.
  useEvent(DeviceEventEmitter, EventTypes.PUCHASEINSUCCESS, () => void store.reload());

  return (
    <MixScreen style={styles.page}>
      <NavigationHeader alwaysShowBackItem titleItem={t('aiPurchaseList')} />
      <SectionCaption>{t('photoHistory')}</SectionCaption>
      <RefreshList
        data={store.list}
        pagination={store.pagination}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={<EmptyView />}
        renderItem={({ item }) => <TaskRow task={item} />}
      />
    </MixScreen>
  );
});

function TaskRow({ task }: { task: TicketTask }) {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const store = useLocalStore<TaskListStore>();
  // The fallback to an empty object keeps the row working without parameters: the picture then
  // comes from ImageView, and a loaded bill is handed to nobody.
  const { onScanInStockPush, renderImageView } = useParams<AIPurchaseParams>()?.bizParams ?? {};
  const { id, docId, reason, createdDate } = task;
  // Converted once, because both the lookup in STATES and the comparisons with TicketFlag below
  // need the same string form.
  const flag = String(task.flag);
  const state = STATES[flag];

  // Loads the bill before anything is opened. Without one, because the request failed or the
  // service returned no data, the host is not called and the tracking event is not sent.
  async function openPreview() {
    if (!id) return;
    const { value } = await runWithLoading(() => store.loadTicketDetail(id), { failure: 'toast' });
    if (!value) return;
    onScanInStockPush?.(value);
    buryingPoint('goPurchaseByAI');
  }

  // Nothing is deleted unless the user agrees. deleteTask waits for the list to reload as well, so
  // runWithLoading covers both the deletion and the fresh list.
  async function remove() {
    const agreed = await askToConfirm(t('confirmDeleteRecord'), {
      title: t('deleteRecord'),
      cancleTitle: t('cancelButton'),
      confirmTitle: t('confirmButton'),
    });
    if (agreed)
      await runWithLoading(() => store.deleteTask(id), {
        success: t('recordOrGoodsDeleted'),
        failure: 'toast',
      });
  }

  // The host's picture is used unless renderImageView is absent or returns null or undefined. The
  // flag decides the rest: a ticket still being read gets trailing dots, a failed one its reason,
  // and a recognised one the button that opens the bill.
  return (
    <SwipeCell resetKey={id} rightItems={[{ text: t('deleteRow'), type: 'delete', onPress: remove }]}>
      <View style={styles.row}>
        {renderImageView?.(docId) ?? <ImageView docIDs={docId} style={styles.image} />}
        <View style={styles.texts}>
          {state && (
            <EText
              style={[styles.tag, { color: `rgb(${state.rgb})`, backgroundColor: `rgba(${state.rgb}, 0.1)` }]}
            >
              {t(state.text)}
              {flag === TicketFlag.recognising && '...'}
            </EText>
          )}
          {flag === TicketFlag.failed && (
            <EText style={styles.reason}>{punctuate`${t('failureReason')}：${reason ?? ''}`}</EText>
          )}
          <EText style={styles.time}>{dateUtil.formatDateCommonSeconds(createdDate)}</EText>
        </View>
        {flag === TicketFlag.recognised && (
          <ActionButton type="outlined" title={t('stockInAiTask')} onPress={openPreview} />
        )}
      </View>
    </SwipeCell>
  );
}

/**
 * TaskList and TaskRow both look the store up with useLocalStore, so the screen has to be exported
 * with this wrapper around it.
 */
export const TaskListScreen = withLocalStore(TaskList, TaskListStore);

const getStyles = ({ colors, fonts, space, radius }: KitTheme) =>
  StyleSheet.create({
    page: { backgroundColor: colors.primaryGroupBackgroundColor },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingVertical: 12,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    image: { width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: 8 },
    texts: { flex: 1, alignItems: 'flex-start', gap: 6 },
    tag: { paddingHorizontal: 6, borderRadius: radius.radiusXs, fontSize: fonts.sizeAssist },
    reason: { fontSize: fonts.sizeAssist, color: colors.dangerColor },
    time: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
