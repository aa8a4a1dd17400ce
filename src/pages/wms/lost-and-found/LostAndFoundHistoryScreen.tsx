import { injectable, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { BindingStatus } from '@client/contract/itemFinder';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { openScanner } from '@/core/scan/openScanner';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { refuseScan } from '../picking-goods/refuseScan';
import { FinderList } from './FinderList';
import { AuditListStore, BindingLogStore, ScanLogStore } from './finderLists';
import { firstAndCount, formatMultiValue } from './finderTexts';

const TABS = ['log', 'audit', 'scan'] as const;
type HistoryTab = (typeof TABS)[number];

/** The first tab, unless another one is named. */
export const resolveInitialTab = (params?: { initialTab?: string }): HistoryTab =>
  TABS.find((tab) => tab === params?.initialTab) ?? 'log';

@injectable()
class HistoryStore {
  constructor(
    readonly log: BindingLogStore,
    readonly audit: AuditListStore,
    readonly scan: ScanLogStore,
  ) {}
}

const LostAndFoundHistory = observer(function LostAndFoundHistory({
  route: { params },
}: ScreenProps<'LostAndFoundHistory'>) {
  const { t } = useTranslation();
  const { log, audit, scan } = useLocalStore<HistoryStore>();
  const [tab, setTab] = useState(() => resolveInitialTab(params));
  useLayoutEffect(() => {
    if (params?.tagCode) log.setSearchKey(params.tagCode);
  }, [log, params]);

  function handleCode(code: string) {
    if (tab === 'log') void log.searchCode(code);
    if (tab === 'audit') void audit.searchCode(code);
    if (tab === 'scan') refuseScan(t('nothingFoundForCode'));
  }
  useScannerCodes(handleCode);

  const isFiltered = tab === 'audit' && Boolean(audit.searchKey || audit.scanCode);
  return (
    <HeaderPage
      titleItem={t('_finder.history')}
      rightItem={
        <View style={{ flexDirection: 'row' }}>
          {isFiltered && <HeaderIcon name="close" label={t('clear')} onPress={() => audit.clear()} />}
          {tab !== 'scan' && (
            <HeaderIcon name="scan" label={t('_scan.title')} onPress={() => openScanner(handleCode)} />
          )}
        </View>
      }
    >
      <TabsView
        items={TABS.map((key) => ({ key, item: { title: t(`_finder.${key}`) } }))}
        activeItemIndex={TABS.indexOf(tab)}
        onTabItemClick={(index) => setTab(TABS[index] ?? 'log')}
      />
      {tab === 'log' && (
        <FinderList
          hasPeriod
          store={log}
          keyOf={({ id }) => id}
          renderRow={({ tagCode, pickingBillNo, bindingStatus, staffName, optime }) => (
            <SettingRow
              label={tagCode}
              note={joinTexts([`#${pickingBillNo || '-'}`, joinTexts([staffName, optime], '  ')], '\n')}
              value={t(bindingStatus === BindingStatus.bound ? 'link' : 'unlinkTag')}
            />
          )}
        />
      )}
      {tab === 'audit' && <AuditList store={audit} />}
      {tab === 'scan' && (
        <FinderList
          hasPeriod
          store={scan}
          saveKey={ListFilterSaveKey.LostAndFoundScanList}
          keyOf={({ id }) => id}
          renderRow={({ scanCode, tagCodes, pickingBillNos, staffName, optime }) => (
            <SettingRow
              label={scanCode}
              note={joinTexts(
                [formatMultiValue(pickingBillNos, 'all'), joinTexts([staffName, optime], '  ')],
                '\n',
              )}
              value={firstAndCount(tagCodes)}
            />
          )}
        />
      )}
    </HeaderPage>
  );
});

/** The parcels with a tag, and whether somebody has looked for them. */
const AuditList = observer(function AuditList({ store }: { store: AuditListStore }) {
  const { t } = useTranslation();
  const found = [
    { isFound: null, title: t('lostAndFound_audit_all') },
    { isFound: 0, title: t('lostAndFound_audit_unfound') },
    { isFound: 1, title: t('lostAndFound_audit_found') },
  ] as const;
  return (
    <FinderList
      hasPeriod
      store={store}
      saveKey={ListFilterSaveKey.LostAndFoundAuditList}
      keyOf={({ id }) => id}
      renderRow={({ tagCode, pickingBillNos, clientNames, isFound, staffName, optime }) => (
        <SettingRow
          label={firstAndCount(pickingBillNos)}
          note={joinTexts(
            [joinTexts([tagCode, firstAndCount(clientNames)], '  '), joinTexts([staffName, optime], '  ')],
            '\n',
          )}
          value={t(isFound ? 'lostAndFound_audit_found' : 'lostAndFound_audit_unfound')}
        />
      )}
    >
      <View style={{ paddingHorizontal: 12, paddingVertical: 4 }}>
        <OptionChips
          options={found.map(({ isFound, title }, value) => ({
            value,
            title,
            checked: isFound === store.isFound,
          }))}
          onPress={(index) => store.setFound(found[index]?.isFound ?? null)}
        />
      </View>
    </FinderList>
  );
});

export const LostAndFoundHistoryScreen = withLocalStore(LostAndFoundHistory, HistoryStore);
