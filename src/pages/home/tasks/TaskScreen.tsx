/*
 * Shows the user's open tasks in sections, under a banner with the number of open kinds. Tasks
 * creates the load callback and hands it to CountUpdates, which calls it on focus and on bill
 * changes, and to TaskList, which calls it for a pull or a retry. The store holds the result, and
 * TaskList observes it. TaskTab and TaskView wrap the same screen in different headers.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { PullControl } from '@client/vek-component/refresh-list/PullControl';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { HomeCard } from '../functions/HomeCard';
import { TaskCell } from './TaskCell';
import { TaskScreenStore } from './TaskScreenStore';

/**
 * The narrowest a cell may get before a column is dropped; on a window narrower than this the
 * single column simply takes the full width.
 */
const LEAST_CELL_WIDTH = 380;

type LoadTasks = (isPulled?: boolean) => void;

/** Loads the counts whenever the page is shown. Renders nothing; see `FigureUpdates`. */
function CountUpdates({ load }: { load: LoadTasks }) {
  // Almost any other page can change a count.
  const isFocused = useScreenFocus();
  useFocusEffect(isFocused, load);
  // In the desktop display mode the tab keeps the focus beside a bill.
  useBillChanges(saleKind, () => {
    // Changes that arrive while the page is out of focus are skipped, since the counts are loaded
    // anyway when it is shown again.
    if (isFocused) load();
  });
  return null;
}

function Tasks() {
  const store = useLocalStore<TaskScreenStore>();
  // Memoised so that the effect in CountUpdates gets the same function on every render of the same
  // store.
  const load = useCallback<LoadTasks>(
    (isPulled) => {
      // The store has already noted the failure when it rethrows. Catching it here shows the
      // message and keeps the promise from being rejected unhandled.
      store.load({ isPulled }).catch((error: Error) => toast.show(error.message));
    },
    [store],
  );
  // CountUpdates is a sibling of the list, so a change of focus re-renders that empty component
  // and not the cells.
  return (
    <>
      <CountUpdates load={load} />
      <TaskList store={store} load={load} />
    </>
  );
}

const TaskList = observer(function TaskList({ store, load }: { store: TaskScreenStore; load: LoadTasks }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // A width of 800 gives floor(800 / 380) = 2 columns of 50% each. A width of 300 gives 0, which
  // Math.max raises to 1 so that the division for the cell width below stays valid.
  const columns = Math.max(1, Math.floor(useWindowDimensions().width / LEAST_CELL_WIDTH));

  // This has to come first: the items depend on permissions and parameters and exist before any
  // answer, so an empty list means that nothing is permitted, not that loading is still under way.
  if (!store.items.length) return <NoPermissionView />;
  // The spinner and the failure view appear only as long as no answer has ever arrived. A later
  // failure leaves the list with its earlier counts in place.
  if (!store.backlog) {
    if (!store.hasFailed) return <ActivityIndicator style={styles.page} />;
    // The arrow function keeps whatever the view passes to its handler from being taken for
    // isPulled. The retry clears hasFailed, which brings the spinner back.
    return <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={() => load()} />;
  }
  // Counts the kinds of task with something left, not the single entries: counts of 5, 0 and 2
  // give 2.
  const open = store.items.filter(({ count }) => count > 0).length;
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={styles.content}
      refreshControl={<PullControl refreshing={store.headerRefreshing} onRefresh={() => load(true)} />}
    >
      <View style={styles.banner}>
        <IconFont name={open ? 'bell' : 'check'} size={28} color={styles.bannerText.color} />
        <EText style={styles.bannerText}>
          {open ? t('_task.open', { count: open }) : t('_task.allDone')}
        </EText>
      </View>
      {store.sections.map(({ title, items }) => (
        <HomeCard key={title} title={t(title)}>
          <View style={styles.cells}>
            {items.map((item) => (
              <View key={item.key} style={{ width: `${100 / columns}%` }}>
                <TaskCell item={item} />
              </View>
            ))}
          </View>
        </HomeCard>
      ))}
    </ScrollView>
  );
});

/** What waits for the user, without a header. */
const TaskScreen = withLocalStore(Tasks, TaskScreenStore);

export function TaskTab() {
  const { t } = useTranslation();
  return (
    <>
      <NavigationHeader leftItemHidden titleItem={t('task')} />
      <TaskScreen />
    </>
  );
}

export function TaskView() {
  const { t } = useTranslation();
  return (
    <HeaderPage statusBarStyle="dark-content" titleItem={t('toDoTasks')}>
      <TaskScreen />
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: { paddingBottom: 8 },
    banner: {
      minHeight: 64,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: 24,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    bannerText: { flex: 1, fontSize: fonts.sizeSum, fontWeight: '600', color: colors.navKeyInfoColor },
    cells: { flexDirection: 'row', flexWrap: 'wrap' },
  });
