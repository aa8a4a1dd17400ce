/*
 * Renders the print tasks in two channels, Bluetooth and cloud, from one `TaskListStore` that
 * `PrintTaskView` creates and keeps. The view hands the store its current props at each render,
 * mounts it in an effect and shows the tab of the active channel. Both tabs are mobx observers:
 * they read the store and redraw when it changes. User actions go back to the store, except the
 * Bluetooth retry and clear actions, which go straight to the print service.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles } from '@client/base/theme/theme';
import type { CloudTaskRow } from '@client/contract/printTasks';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { TaskState } from '../sdk/constants';
import { summarizePrintTasks } from '../sdk/printTaskBadge';
import { sceneNameOf } from '../service/modelRules';
import { type PrintBleSvc, printBleSvc } from '../service/PrintBleSvc';
import type { ListedTask } from '../service/types';
import { canReprintCloudTask, cloudRowKey, cloudStateOf, filterCloudRowsBySub } from './cloudRows';
import { SummaryBar } from './SummaryBar';
import { TaskCard } from './TaskCard';
import { type TaskListProps, TaskListStore } from './TaskListStore';
import { TaskTabs } from './TaskTabs';
import { getTaskStyles } from './taskStyles';
import {
  batchText,
  cloudFactsText,
  cloudFailReasonText,
  cloudTitle,
  formatCloudTaskTime,
  printTaskEmptyText,
  resolveCloudEmptyText,
  resolvePrintTaskEmptyScope,
} from './taskTexts';

type TabProps = { store: TaskListStore };

/**
 * Counts both channels for `overallCount`, so the empty text can tell an empty channel from a
 * device without any task.
 */
const emptyScopeOf = ({ allTask, cloudRows }: TaskListStore, channelCount: number) =>
  resolvePrintTaskEmptyScope({ overallCount: allTask.length + cloudRows.length, channelCount });

/**
 * The key of a sub-tab is also its index in `subTabs` and the `selectedIndex` of the store, so the
 * three must keep the same order. The second count comes from `faileList`, which includes waiting
 * and printing tasks and can therefore be higher than `failed` in the summary bar.
 */
const BleTab = observer(function BleTab({ store }: TabProps) {
  const { t } = useTranslation();
  const { service, allTask, selectedIndex, taskList } = store;
  const { pending, failed } = summarizePrintTasks(allTask);
  const subTabs = [
    { key: 0, label: t('_print.list.all'), count: allTask.length },
    { key: 1, label: t('_print.list.failed'), count: store.faileList.length },
    { key: 2, label: t('_print.list.printed'), count: store.successList.length },
  ];
  const emptyText = printTaskEmptyText(
    emptyScopeOf(store, allTask.length),
    subTabs[selectedIndex]?.label ?? '',
  );

  // A retry is offered just for a failed task of scene 1. The scene id may be a number or a
  // string, so it is compared as text: 1 and '1' both match.
  const renderItem = ({ item }: { item: ListedTask }) => (
    <TaskCard
      title={sceneNameOf(item.sceneId) ?? ''}
      subtitle={batchText(item)}
      time={item.printDate}
      state={item.state}
      retry={
        item.state === TaskState.fail && String(item.sceneId) === '1'
          ? {
              title: t('_print.task.printAgain'),
              reason: item.stateMsg,
              onPress: () => void service.retryPrintTask(item),
            }
          : undefined
      }
    />
  );

  return (
    <>
      <TaskTabs items={subTabs} active={selectedIndex} onPress={(key) => store.tabsActiveIndexChanged(key)} />
      <RefreshListView
        data={taskList}
        // The service changes a task in place.
        extraData={allTask}
        keyExtractor={(_, index) => String(index)}
        renderItem={renderItem}
        ListEmptyComponent={<EmptyView desc={emptyText} />}
      />
      <SummaryBar
        unfinished={pending}
        failed={failed}
        retryCount={failed}
        onRetry={service.reTryPrint}
        onClear={service.cancelReTryPrint}
      />
    </>
  );
});

/**
 * The list calls `renderItem` outside the render of `CloudTab`, so the card is an observer of its
 * own. That way it redraws when its row starts or ends a reprint, although the row object stays
 * the same.
 */
const CloudCard = observer(function CloudCard({ store, row }: TabProps & { row: CloudTaskRow }) {
  const isBusy = store.isReprinting(row);
  const retry = {
    title: isBusy ? store.texts.retrying : store.texts.retry,
    reason: cloudFailReasonText(row),
    isBusy,
    // `retryCloudTask` ignores a row that is already being sent, so a quick second press does no
    // harm.
    onPress: () => void store.retryCloudTask(row),
  };
  return (
    <TaskCard
      title={cloudTitle(row)}
      facts={cloudFactsText(row)}
      time={formatCloudTaskTime(row.createdDate)}
      state={cloudStateOf(row)}
      retry={canReprintCloudTask(row) ? retry : undefined}
    />
  );
});

/**
 * Shows the loaded cloud rows. The sub-tab counts are taken from these rows, while the summary bar
 * shows the figures of `cloudSummary`, so the two can differ when the server has more tasks than
 * one page holds.
 */
const CloudTab = observer(function CloudTab({ store, cloudPending }: TabProps & { cloudPending?: boolean }) {
  const styles = useStyles(getTaskStyles);
  const { t } = useTranslation();
  const { texts, props, cloudRows, cloudSub, cloudSummary, cloudLoading, cloudError, backlogTip } = store;
  const labels = { all: t('_print.list.all'), fail: t('_print.list.failed') };
  const subTabs = (['all', 'fail'] as const).map((key) => ({
    key,
    label: labels[key],
    count: filterCloudRowsBySub(cloudRows, key).length,
  }));
  // During a full load an empty list says that it is loading instead of claiming that there are no
  // tasks.
  const emptyText = cloudLoading
    ? texts.loading
    : resolveCloudEmptyText(emptyScopeOf(store, cloudRows.length), labels[cloudSub], cloudPending);

  // The refresh spinner needs rows to stand above; without rows the loading text takes its place.
  // A pull calls `loadCloudTasks` without `silent`, which also restarts polling that had stopped.
  // Without `cloudTaskReprint` the retry count is 0, which hides the button, and without
  // `cloudTaskClear` the clear button is hidden.
  return (
    <>
      {backlogTip ? (
        <View style={styles.backlog}>
          <EText numberOfLines={2} style={styles.fact}>
            {backlogTip}
          </EText>
          <ActionButton
            type="outlined"
            title={texts.backlogConfirm}
            buttonStyle={styles.end}
            onPress={() => store.confirmBacklog()}
          />
        </View>
      ) : null}
      {cloudError ? <EText style={[styles.danger, styles.error]}>{cloudError}</EText> : null}
      <TaskTabs items={subTabs} active={cloudSub} onPress={(key) => store.switchCloudSub(key)} />
      <EText style={styles.note}>{t('_print.list.deliveredTip')}</EText>
      <RefreshListView
        data={filterCloudRowsBySub(cloudRows, cloudSub)}
        keyExtractor={cloudRowKey}
        renderItem={({ item }) => <CloudCard store={store} row={item} />}
        refreshState={cloudLoading && cloudRows.length ? RefreshState.HeaderRefreshing : RefreshState.Idle}
        onHeaderRefresh={() => store.loadCloudTasks()}
        ListEmptyComponent={<EmptyView desc={emptyText} />}
      />
      <SummaryBar
        unfinished={cloudSummary.unfinishedCount}
        failed={cloudSummary.failCount}
        retryCount={props.cloudTaskReprint ? store.batchRetryIds.length : 0}
        onRetry={() => store.retryAllCloudFailed()}
        onClear={props.cloudTaskClear && (() => store.clearCloudFailed())}
      />
    </>
  );
});

/** The Bluetooth and the cloud print tasks of this device. It needs a parent with a height. */
export const PrintTaskView = observer(function PrintTaskView(
  props: TaskListProps & { service?: PrintBleSvc },
) {
  const { service = printBleSvc, showTabs = true, cloudPending } = props;
  const styles = useStyles(getTaskStyles);
  // The initializer runs once, so a different `service` in a later render has no effect.
  const [store] = useState(() => new TaskListStore(service, props));
  // Assigned during render, before the tabs read it, so that texts and callbacks are the current
  // ones. `props` is not observable, so this triggers no further render.
  store.props = props;
  // The store ignores changes until it is mounted, and its timer and listener must end with the
  // view.
  useEffect(() => {
    store.mount();
    return () => store.unmount();
  }, [store]);

  const { activeTab, texts } = store;
  const tabs = [
    { key: 'ble', label: texts.bleTabTitle, count: store.allTask.length },
    { key: 'cloud', label: texts.cloudTabTitle, count: store.cloudTotal },
  ] as const;
  // The inactive tab is not rendered. Its chosen sub-tab survives a switch because it is kept in
  // the store.
  return (
    <View style={styles.page}>
      {showTabs && (
        <TaskTabs isPrimary items={tabs} active={activeTab} onPress={(key) => store.switchTab(key)} />
      )}
      {activeTab === 'ble' ? (
        <BleTab store={store} />
      ) : (
        <CloudTab store={store} cloudPending={cloudPending} />
      )}
    </View>
  );
});
