/*
 * Shows a partner's bill with its header, tabs, lines and export bar, all reading one
 * SelvoMatchStore that belongs to this screen. The route's code is opened in the store, the cards
 * send their actions back to it, and the export bar passes on the chosen bill type. A rescan opens
 * another bill in the same store without leaving the page. Each part is an observer of its own, so
 * a change redraws the parts that read it.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { Tag } from '@client/vek-component/controls/Tag';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RecycledList } from '@client/vek-component/list/RecycledList';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { askBeforeLeaving, askToDropChanges } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { SelvoDetailCard } from './SelvoDetailCard';
import { SelvoMatchStore, type SelvoTab } from './SelvoMatchStore';

/**
 * The order here is the order on screen, and the tab view works with positions, so active tab and
 * pressed tab are both looked up in this array. count names the field of stats shown after the
 * text: with pend at 4, the pending tab's title ends in 4.
 */
const tabs: { key: SelvoTab; text: TextKey; count: 'kept' | 'pend' | 'removed' }[] = [
  { key: 'all', text: 'selvoTabAll', count: 'kept' },
  { key: 'pending', text: 'selvoTabPending', count: 'pend' },
  { key: 'removed', text: 'selvoStatusRemoved', count: 'removed' },
];

/** Whose bill it is, and what is not taken over from it. */
const BillHead = observer(function BillHead({ store }: { store: SelvoMatchStore }) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // src may be missing, and the empty object then leaves both fields undefined instead of failing.
  const { compName, billno } = store.src ?? {};
  return (
    <View style={styles.head}>
      <View style={styles.partner}>
        <EText numberOfLines={1} style={styles.company}>
          {compName}
        </EText>
        <Tag size="small" title={t('selvoBadgeText')} color={colors.navKeyInfoColor} />
      </View>
      <EText style={styles.fact}>
        {joinTexts(
          [billno && `#${billno}`, t('oneClickReturn.totalNum', { count: store.stats.allPcs })],
          ' · ',
        )}
      </EText>
      {store.hasSkippedCharges && <EText style={styles.fact}>{t('selvoSpecialSkipped')}</EText>}
    </View>
  );
});

/**
 * Shows exactly one of three things: an error with a retry, the loading state, or the list. The
 * error is tested first, so it hides any lines that are still in the store.
 */
const Lines = observer(function Lines({ store }: { store: SelvoMatchStore }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // Read once here and handed to the cards as a plain flag, which keeps the permission lookup out
  // of each row.
  const canCreateGoods = useGlobalData(PermissionSvc).hasPermission(permissionMap.goodsManage.add.id);
  const { removed, errorKey } = store;
  if (errorKey) {
    return (
      <EmptyView
        emptyViewType="FAILED"
        desc={t(errorKey)}
        actionTitle={t('retry')}
        onActionHandler={() => store.load()}
      />
    );
  }
  if (store.loading) return <LoadStatus onRetry={() => store.load()} />;
  // Removal lives in a set beside the details, so extraData tells the list that its rows depend on
  // that too. openSheet is handed over as it is, which keeps the cards' memo effective and
  // requires that it works without being called on the store.
  return (
    <RecycledList
      data={store.shownDetails}
      extraData={removed}
      keyExtractor={({ rowKey }) => rowKey}
      contentContainerStyle={styles.rows}
      ListEmptyComponent={<EmptyView />}
      renderItem={({ item }) => (
        <SelvoDetailCard
          detail={item}
          removed={removed.has(item.rowKey)}
          canCreateGoods={canCreateGoods}
          onAction={store.openSheet}
        />
      )}
    />
  );
});

/**
 * Asks for the kind of bill and starts the export. Button text, hint and permission to go on come
 * together from exportGate, so they describe the same state.
 */
const ExportBar = observer(function ExportBar({ store }: { store: SelvoMatchStore }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // The button is also disabled while store.committing is set, which prevents a second export
  // during a running one.
  const { canExport, primaryTextKey, primaryTextParams, hintKey } = store.exportGate;

  function chooseBill() {
    // With no bill type to offer, a toast explains why instead of opening an empty list.
    if (!store.billTypeOptions.length) return toast.show(t('noPermissionToSave'));
    ModalSelectList.show({
      title: t('selvoExportSelect'),
      datas: store.billTypeOptions.map(({ key, labelI18nKey }) => ({
        title: t(labelI18nKey),
        checked: key === store.lastSelectedBillTypeKey,
        data: key,
      })),
      // The list may be confirmed without a choice; chosen is then undefined and nothing is
      // exported. Otherwise the key goes to the store, which also gets the last used key back as
      // the checked entry next time it is offered.
      onConfirm({ items: [chosen] }) {
        if (chosen) void store.chooseBillType(chosen.data);
      },
    });
  }

  return (
    <FootBar underForm>
      <Button
        kind="main"
        text={t(primaryTextKey, primaryTextParams)}
        disabled={!canExport || store.committing}
        onPress={chooseBill}
      />
      {hintKey && <EText style={styles.hint}>{t(hintKey)}</EText>}
    </FootBar>
  );
});

/** The lines of a partner's bill, to be matched to own goods and exported to an own bill. */
function SelvoMatch({ route, navigation }: ScreenProps<'SelvoMatch'>) {
  const store = useLocalStore<SelvoMatchStore>();
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const { code } = route.params;
  const isFocused = useScreenFocus();

  // Runs at the first display and whenever the route's code changes. Neither call waits for the
  // other, so the bill does not depend on the remembered bill type being read.
  useEffect(() => {
    void store.loadLastBillType();
    void store.open(code);
  }, [store, code]);
  // Runs when the screen gains focus, so a relation selection that was left for another page can
  // be opened again on return. It also runs at the first display if the screen is focused then.
  useEffect(() => {
    if (isFocused) store.consumeRelSelectReopen();
  }, [store, isFocused]);

  // Handed to the scan page as its callback. The question comes before open, because opening
  // replaces the current bill; a refusal leaves everything as it was. The route keeps its first
  // code, so the effect above does not open a bill a second time.
  async function openNext(next: string) {
    if (await askToDropChanges(store)) await store.open(next);
  }

  // Head, tabs and export bar need src and appear with it. Lines is drawn even without it, since
  // it also shows loading and errors.
  const { activeTab, stats, src } = store;
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('selvoTitle')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={
          <HeaderIcon
            name="scan"
            label={t('retryScan')}
            onPress={() => navigation.navigate('MixScan', { onSelvoRescan: openNext })}
          />
        }
      />
      {src && <BillHead store={store} />}
      {src && (
        <TabsView
          items={tabs.map(({ key, text, count }) => ({ key, item: { title: `${t(text)} ${stats[count]}` } }))}
          activeItemIndex={tabs.findIndex(({ key }) => key === activeTab)}
          onTabItemClick={(index) => store.setActiveTab(tabs[index]!.key)}
        />
      )}
      <View style={styles.body}>
        <Lines store={store} />
      </View>
      {src && <ExportBar store={store} />}
    </View>
  );
}

/**
 * withLocalStore is the outer wrapper because useLocalStore needs the store to be provided before
 * the page renders. observer is inside, around the component that reads it.
 */
export const SelvoMatchScreen = withLocalStore(observer(SelvoMatch), SelvoMatchStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    head: {
      gap: 4,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    partner: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    company: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    body: { flex: 1 },
    rows: { ...pageColumn, paddingBottom: 8 },
    hint: {
      marginTop: 6,
      textAlign: 'center',
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
