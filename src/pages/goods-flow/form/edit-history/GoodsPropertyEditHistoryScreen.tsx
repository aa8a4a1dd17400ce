/*
 * Shows past property edits as a paged list of cards, each with a small table of the values before
 * and after. withLocalStore provides one store, and both the table and its cards fetch it with
 * useLocalStore, so a card works only inside this screen. An undo runs from the card through the
 * store to the server, and the store then marks the record as revoked. A revoked card carries a
 * badge and offers no further undo.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { PropertyEditRecord } from '@client/contract/goods';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { announceGoodsChange } from '../announceGoodsChange';
import { GoodsPropertyEditHistoryStore } from './GoodsPropertyEditHistoryStore';

/**
 * Stands in for an empty value, so that a property that was filled or emptied by the edit still
 * shows both sides.
 */
const NOTHING = '–';

function EditCard({ record }: { record: PropertyEditRecord }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<GoodsPropertyEditHistoryStore>();
  const { id, opname, optime, codes, revoked } = record;

  // Shared by the swipe action and the button in the header, so both ask the same question first.
  // Declining ends here, before any request is sent.
  async function revoke() {
    if (!(await askToConfirm(t('_goodsForm.revokeQuestion')))) return;
    const { ok } = await runWithLoading(() => store.revoke(record), { success: t('undone') });
    // The rest of the app hears of the change only after the server has accepted the undo; a
    // failed one stops at the `ok` flag.
    if (ok) await announceGoodsChange();
  }

  // A plain function rather than a component, used for the heading row and for each change. An
  // edit from nothing to "Red" reads "–" and "Red". The label has no such fallback, which keeps
  // the corner of the heading row blank.
  const line = (key: string, [label, before, after]: string[]) => (
    <View key={key} style={styles.line}>
      <EText style={[styles.cell, styles.label]}>{label}</EText>
      <EText style={styles.cell}>{before || NOTHING}</EText>
      <EText style={styles.cell}>{after || NOTHING}</EText>
    </View>
  );

  return (
    <View style={styles.place}>
      <SwipeCell resetKey={id} disabled={revoked} rightItems={[{ text: t('undo'), onPress: revoke }]}>
        <View style={styles.card}>
          <View style={styles.header}>
            <EText style={[styles.operator, revoked && styles.revoked]}>{opname}</EText>
            {revoked && <EText style={styles.badge}>{t('_goodsForm.revoked')}</EText>}
            <EText style={styles.time}>{dateUtil.formatDateCommon(optime)}</EText>
            {!revoked && (
              <Pressable role="button" hitSlop={14} onPress={revoke}>
                <EText style={styles.action}>{t('undo')}</EText>
              </Pressable>
            )}
          </View>
          <EText numberOfLines={2} style={styles.codes}>
            {codes.join(', ')}
          </EText>
          {line('', ['', t('_goodsForm.before'), t('_goodsForm.after')])}
          {store.changesOf(record).map(({ key, label, before, after }) => line(key, [label, before, after]))}
        </View>
      </SwipeCell>
    </View>
  );
}

/**
 * Kept outside the screen component so that the list receives the same function on each render. A
 * row without a record draws nothing.
 */
const renderCard = ({ item }: { item: { originData?: PropertyEditRecord } }) =>
  item.originData ? <EditCard record={item.originData} /> : null;

export const GoodsPropertyEditHistoryScreen = withLocalStore(
  () => (
    <PageTableScreen<PropertyEditRecord>
      store={useLocalStore<GoodsPropertyEditHistoryStore>()}
      onRenderItemHandler={renderCard}
    />
  ),
  GoodsPropertyEditHistoryStore,
);

/**
 * The three cells of a line share the width equally through `flex: 1`, which keeps the columns
 * aligned from row to row. `overflow: 'hidden'` on `place` clips the swipe cell to the rounded
 * corners.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    place: { marginTop: 10, marginHorizontal: 10, borderRadius: 12, overflow: 'hidden' },
    card: { paddingHorizontal: 10, backgroundColor: colors.primaryBackgroundColor },
    header: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
    operator: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    revoked: { color: colors.tertiaryInfoColor },
    badge: {
      paddingHorizontal: 4,
      borderRadius: 2,
      fontSize: 11,
      color: colors.secondaryInfoColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    time: { flexGrow: 1, textAlign: 'right', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    action: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    codes: { paddingBottom: 10, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    line: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    cell: {
      flex: 1,
      padding: 4,
      textAlign: 'center',
      fontSize: fonts.sizeAssist,
      color: colors.primaryInfoColor,
    },
    label: { color: colors.secondaryInfoColor },
  });
