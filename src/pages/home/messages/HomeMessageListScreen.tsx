/*
 * Lists the home messages in sections by day, with pull to refresh and loading of further pages.
 * The store supplies day groups, which are reshaped into the sections that the list expects, and
 * each message is drawn by a MessageCard. Mounting, pulling down and the retry button share one
 * refresh function, while reaching the end loads the next page. Failures of loads and likes end in
 * an alert.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import type { HomeMessage } from '@client/contract/messages';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { type ListHandle, RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { HomeMessageListStore } from './HomeMessageListStore';
import { MessageCard } from './MessageCard';
import { dayText } from './messageLayout';

/**
 * Used as a catch handler, so the promise that a card gets from onLike also resolves when the like
 * fails.
 */
const report = (error: Error) => void alertHelper.alert(error);

const HomeMessageList = observer(function HomeMessageList() {
  const store = useLocalStore<HomeMessageListStore>();
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const listViewRef = useRef<ListHandle>(null);
  const { list, refreshState, hasLoaded, hasFailed } = store;
  // The section list reads its items from a field named data. The memo keeps the same sections
  // until the store builds a new list, so a change of refreshState alone does not rebuild them.
  const sections = useMemo(
    () => list.map(({ createdDate, messageList }) => ({ createdDate, data: messageList })),
    [list],
  );
  // Scrolls up before loading, so that the new first page is seen from its start. The optional
  // call covers a list that is not mounted yet.
  const refresh = useLatestCallback(() => {
    listViewRef.current?.scrollToOffset({ offset: 0 });
    store.load(true).catch(report);
  });
  // Loads the first page on mount. The effect depends on refresh, so that function must keep its
  // identity between renders, or each new one would load again.
  useEffect(() => refresh(), [refresh]);

  // Passed to the list only after a page has loaded or failed. Before that the list gets null, so
  // the first load does not claim that there are no messages.
  const empty = hasFailed ? (
    <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={refresh} />
  ) : (
    <EmptyView emptyViewType="NODATA" />
  );
  return (
    <HeaderPage titleItem={t('_desktop.messages')}>
      <RefreshListView<HomeMessage, (typeof sections)[number]>
        mode="SectionList"
        listRef={listViewRef}
        sections={sections}
        keyExtractor={({ id }) => id}
        getItemType={({ tagOne }) => tagOne}
        renderSectionHeader={({ section }) => (
          <View style={styles.day}>
            <EText style={styles.pill}>{dayText(section.createdDate)}</EText>
          </View>
        )}
        renderItem={({ item }) => (
          <View style={pageColumn}>
            <MessageCard message={item} onLike={() => store.addLikeMsg(item).catch(report)} />
          </View>
        )}
        ListEmptyComponent={hasLoaded || hasFailed ? empty : null}
        refreshState={refreshState}
        onHeaderRefresh={refresh}
        onFooterRefresh={() => store.load(false).catch(report)}
      />
    </HeaderPage>
  );
});

export const HomeMessageListScreen = withLocalStore(HomeMessageList, HomeMessageListStore);

/**
 * overflow is hidden so that the rounded corners also clip the background of the text.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    day: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
    pill: {
      paddingVertical: 2,
      paddingHorizontal: 12,
      overflow: 'hidden',
      borderRadius: 12,
      fontSize: fonts.sizeSm,
      color: colors.secondaryInfoColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
