import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { Tabs } from '@client/vek-component/tabs/Tabs';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Keyboard, ScrollView, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow, SettingRow } from '@/components/setting-rows/SettingRow';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { openScanner } from '@/core/scan/openScanner';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { candidateTexts } from './finderTexts';
import { LostAndFoundFindStore } from './LostAndFoundFindStore';

const LIGHT_TEXTS = { calling: '_finder.calling', success: '_finder.lit', failed: '_finder.dark' } as const;

type Navigation = ScreenProps<'LostAndFoundFind'>['navigation'];

const LostAndFoundFind = observer(function LostAndFoundFind({ navigation }: ScreenProps<'LostAndFoundFind'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<LostAndFoundFindStore>();
  const [isByOrder, setByOrder] = useState(false);
  const { items, candidates, orderBills, selectedTags, messages } = store;
  function handleCode(code: string) {
    Keyboard.dismiss();
    return store.handleSearch(code);
  }
  useScannerCodes(handleCode);

  async function search() {
    await (isByOrder ? store.handleOrderSearch() : store.handleManualSearch(store.keyword));
    Keyboard.dismiss();
  }

  return (
    <HeaderPage
      titleItem={t('_finder.find')}
      rightItem={<HeaderIcon name="scan" label={t('_scan.title')} onPress={() => openScanner(handleCode)} />}
      footer={
        orderBills && (
          <FootBar underForm>
            <Button
              kind="main"
              text={t('_finder.lightTags', { count: String(selectedTags.size) })}
              disabled={!selectedTags.size || store.isBusy}
              onPress={() => store.handleOrderCall()}
            />
          </FootBar>
        )
      }
    >
      <Tabs
        data={[
          { key: 'parcel', title: t('_finder.audit') },
          { key: 'order', title: t('lostAndFound_order_no') },
        ]}
        style={styles.tabs}
        onItemClick={(index) => setByOrder(index === 1)}
      />
      <ListSearchBar
        key={isByOrder ? 'order' : 'parcel'}
        filterHidden
        // An order's number may be scanned from a paper.
        codesLeaveField={!isByOrder}
        value={isByOrder ? store.orderKeyword : store.keyword}
        placeholder={t(isByOrder ? 'lostAndFound_order_placeholder' : '_finder.search')}
        onChangeText={(text) => (isByOrder ? store.setOrderKeyword(text) : store.setKeyword(text))}
        onSubmit={search}
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        {messages.map((message) => (
          <EText key={message} style={styles.message}>
            {message}
          </EText>
        ))}
        <SettingCard>
          {items.map(({ tagCode, pickingBillNo, clientName }) => {
            const light = store.lights.get(tagCode);
            return (
              <SettingRow
                key={tagCode}
                label={tagCode}
                note={[`#${pickingBillNo || '-'}`, clientName].filter(Boolean).join('\n')}
                value={light && t(LIGHT_TEXTS[light])}
              />
            );
          })}
        </SettingCard>
        <SettingCard>
          {candidates?.rows.map((candidate) => (
            <SettingRow
              key={candidate.candidateKey}
              {...candidateTexts(candidate)}
              onPress={() => store.handleManualSearch(candidates.keyword, candidate.candidateKey)}
            />
          ))}
        </SettingCard>
        {orderBills?.map((bill) => {
          const { pickingBillId, pickingBillNo, clientName, orderNos, remark, tagCodes } = bill;
          const isWhole = store.isWholeSelected(bill);
          const facts = [
            clientName,
            orderNos && punctuate`${t('lostAndFound_order_no')}：${orderNos}`,
            remark && punctuate`${t('remark')}：${remark}`,
          ];
          return (
            <SettingCard key={pickingBillId}>
              <SettingRow
                label={`${t('lostAndFound_match_PICKING_BILL_NO')} ${pickingBillNo || '-'}`}
                note={facts.filter(Boolean).join('\n')}
              >
                <Button
                  kind="word"
                  text={t(isWhole ? 'lostAndFound_order_unselect_all' : 'lostAndFound_order_select_all')}
                  onPress={() => store.toggleBill(bill)}
                />
              </SettingRow>
              {tagCodes.map((tagCode) => (
                <CheckRow
                  key={tagCode}
                  label={tagCode}
                  checked={selectedTags.has(tagCode)}
                  onPress={() => store.toggleTag(tagCode)}
                />
              ))}
            </SettingCard>
          );
        })}
        {!items.length && !candidates && !orderBills && <OtherPages navigation={navigation} />}
      </ScrollView>
    </HeaderPage>
  );
});

/** What the page offers before anything was found. */
function OtherPages({ navigation }: { navigation: Navigation }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <>
      <EText style={styles.message}>{t('_finder.start')}</EText>
      <SettingCard>
        <SettingRow label={t('_finder.bind')} onPress={() => navigation.navigate('LostAndFoundBind')} />
        <SettingRow label={t('_finder.tags')} onPress={() => navigation.navigate('LostAndFoundTagList')} />
        <SettingRow label={t('_finder.history')} onPress={() => navigation.navigate('LostAndFoundHistory')} />
      </SettingCard>
    </>
  );
}

export const LostAndFoundFindScreen = withLocalStore(LostAndFoundFind, LostAndFoundFindStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    tabs: { backgroundColor: colors.primaryBackgroundColor },
    column: { width: '100%', maxWidth: 720, alignSelf: 'center', paddingBottom: space.vSpacingMd },
    message: {
      marginTop: space.hSpacingSm,
      marginHorizontal: 2 * space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
