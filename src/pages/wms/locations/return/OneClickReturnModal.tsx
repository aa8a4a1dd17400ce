/*
 * Renders the bottom sheet in which goods groups are checked, given a provider, saved as purchase
 * returns and then printed. The sheet observes the store's groups, phase and progress and keeps no
 * copy of them; its own state is just which groups are unfolded. A tap on a group either asks the
 * parent to choose a provider or unfolds its lines, depending on the group's status. The two foot
 * buttons follow one order: pending groups get a provider, the returns are generated, and printing
 * opens once no group is left to generate.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { decimalMath } from '@client/base/math/decimalMath';
import { useInsets } from '@client/base/window/useInsets';
import { Tag } from '@client/vek-component/controls/Tag';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { AppModal } from '@client/vek-component/page-modal/AppModal';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PrintNavigation } from '@/core/print/printRequest';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { OneClickReturnStore } from './OneClickReturnStore';
import { hasPendingProvider, type ReturnGroup, selectGroupsToGenerate } from './returnGroups';

/**
 * The parent owns the visibility and the provider choice. The store must already be loading or
 * loaded, since the sheet itself never calls loadAllGoods.
 */
interface OneClickReturnModalProps {
  visible: boolean;
  onClose(): void;
  navigation: PrintNavigation;
  store: OneClickReturnStore;
  onAssignProvider(group: ReturnGroup): void;
}

/**
 * Translation keys by group status. They are translated at render time, and "as const" keeps the
 * literal key types instead of widening them to string.
 */
const STATUS_TEXTS = {
  done: 'oneClickReturn.statusDone',
  fail: 'oneClickReturn.statusFail',
  pending: 'oneClickReturn.statusPending',
  idle: 'oneClickReturn.statusIdle',
} as const;

/** The sheet with the goods of each provider, which saves and prints their purchase returns. */
export const OneClickReturnModal = observer(function OneClickReturnModal(props: OneClickReturnModalProps) {
  const { visible, onClose, navigation, store } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  // Reading these fields during render is what subscribes the observer component to them. The
  // store replaces the groups array on a change, so a new status arrives here as a new array.
  const { groups, phase, progress, isBusy } = store;
  // Holds the row keys of the unfolded groups. The array is replaced rather than mutated, because
  // React compares state by reference.
  const [expanded, setExpanded] = useState<readonly string[]>([]);
  // Serves both the header's close control and the system's close request. While bills are being
  // saved or printed it does nothing, so the progress stays in view.
  const close = () => {
    if (!isBusy) onClose();
  };

  // A pending group has no provider to send goods to, so a tap goes to the provider choice instead
  // of unfolding. Other groups toggle: with ['7_0'] unfolded, a tap on '8_1' gives ['7_0', '8_1'],
  // and a second tap removes it again.
  function press(group: ReturnGroup, key: string) {
    if (isBusy) return;
    if (group.status === 'pending') props.onAssignProvider(group);
    else setExpanded(expanded.includes(key) ? expanded.filter((one) => one !== key) : [...expanded, key]);
  }

  // Failed groups count as waiting too, because everything but "done" is selected. With the
  // statuses done, fail and idle, two are waiting, and the main button offers to generate 2.
  const waiting = selectGroupsToGenerate(groups);
  // The length check matters for an empty location: nothing is waiting there either, and without
  // it the print button would be enabled with no bills.
  const isAllDone = groups.length > 0 && waiting.length === 0;
  return (
    <AppModal transparent statusBarTranslucent visible={visible} animationType="slide" onRequestClose={close}>
      <View style={styles.mask}>
        <ModalWrap title={t('oneClickReturn.modalTitle')} style={styles.sheet} onClose={close}>
          {phase === 'generating' && (
            <EText role="status" style={styles.notice}>
              {t('oneClickReturn.generating', { cur: progress.cur, count: progress.total })}
            </EText>
          )}
          {phase === 'printing' && <EText style={styles.notice}>{t('oneClickReturn.printing')}</EText>}
          {store.overflow && <EText style={styles.notice}>{t('_location.overflow')}</EText>}
          <ScrollView style={styles.list}>
            {groups.length === 0 && <EmptyView />}
            {groups.map((group, index) => {
              // The provider id alone isn't unique, since a group that is assigned provider 7
              // stays beside an existing group of 7: they become '7_0' and '7_2'. The index is
              // steady because the store changes groups in place. Assigning a provider changes the
              // key, so that row starts folded.
              const key = `${group.dwid}_${index}`;
              return (
                <ReturnGroupRow
                  key={key}
                  group={group}
                  isExpanded={group.status !== 'pending' && expanded.includes(key)}
                  onPress={() => press(group, key)}
                />
              );
            })}
          </ScrollView>
          <View style={[styles.foot, { paddingBottom: 8 + bottom }]}>
            <Button
              text={t('oneClickReturn.batchPrint')}
              disabled={isBusy || !isAllDone}
              style={styles.button}
              onPress={() => {
                // The sheet is asked to close before printing starts, as printing gets the
                // navigation and may need the screen below. printAll catches print failures
                // itself, so its promise can be dropped here.
                onClose();
                void store.printAll(navigation);
              }}
            />
            <Button
              kind="main"
              text={t('oneClickReturn.confirmGenerate', { count: waiting.length })}
              disabled={isBusy || !waiting.length || hasPendingProvider(groups)}
              style={styles.button}
              onPress={() => store.generateAll()}
            />
          </View>
        </ModalWrap>
      </View>
    </AppModal>
  );
});

interface ReturnGroupRowProps {
  group: ReturnGroup;
  isExpanded: boolean;
  onPress(): void;
}

/**
 * Needs no observer of its own: the group is a plain object that the store replaces on a change,
 * so the parent's render passes the new one down. The row decides nothing about the tap and just
 * reports it through onPress.
 */
function ReturnGroupRow({ group, isExpanded, onPress }: ReturnGroupRowProps) {
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { skus, status, errMsg } = group;
  const isPending = status === 'pending';
  // Has the same four statuses as STATUS_TEXTS. A new status needs an entry in both, or the tag
  // has no text or colour.
  const tones = {
    done: colors.greenColor,
    fail: colors.dangerColor,
    pending: colors.orangeColor,
    idle: colors.blueColor,
  };
  // Adds the absolute amounts, so lines of 3 and 2 pieces show 5. The leading 0 gives a group
  // without lines a total of 0, and decimalMath avoids the rounding noise of binary floats when
  // amounts have fractions.
  const total = decimalMath.plus(0, ...skus.map(({ invNum }) => Math.abs(invNum)));
  // Falls back to the provider's id when the name couldn't be looked up, so the row is never left
  // without a label.
  const name = isPending ? t('oneClickReturn.pendingProviderLabel') : group.dwname || group.dwid;
  return (
    <View style={styles.group}>
      <Pressable
        role="button"
        aria-expanded={isPending ? undefined : isExpanded}
        style={styles.row}
        onPress={onPress}
      >
        <View style={styles.texts}>
          <EText numberOfLines={2} style={styles.name}>
            {name}
          </EText>
          <EText style={styles.fact}>
            {`${t('oneClickReturn.skuCount', { count: skus.length })}\u00a0${t('oneClickReturn.totalNum', { count: total })}`}
          </EText>
          {status === 'fail' && errMsg ? <EText style={styles.fault}>{errMsg}</EText> : null}
        </View>
        <Tag title={t(STATUS_TEXTS[status])} color={tones[status]} />
        <IconFont
          name={isPending ? 'open' : 'unfold'}
          size={18}
          color={colors.secondaryInfoColor}
          style={isExpanded && styles.turned}
        />
      </Pressable>
      {isExpanded && (
        <View style={styles.table}>
          <TableLine
            texts={[t('styleName'), params.getColorName(), params.getSizeName(), t('oneClickReturn.colNum')]}
            isHead
          />
          {skus.map((sku) => (
            <TableLine
              key={`${sku.styleid}_${sku.colorid}_${sku.sizeid}`}
              texts={[
                sku.styleCode || sku.styleName || '-',
                sku.color || '-',
                sku.size || '-',
                String(Math.abs(sku.invNum)),
              ]}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Used for the header and the goods lines alike. Every line is a separate row view, so the columns
 * align just because both kinds use the same flex shares.
 */
function TableLine({ texts, isHead }: { texts: [string, string, string, string]; isHead?: boolean }) {
  const styles = useStyles(getStyles);
  const [code, color, size, num] = texts;
  const look = isHead ? styles.fact : styles.cell;
  return (
    <View style={styles.line}>
      <EText style={[look, styles.code]}>{code}</EText>
      <EText style={[look, styles.spec]}>{color}</EText>
      <EText style={[look, styles.spec]}>{size}</EText>
      <EText style={[look, styles.num]}>{num}</EText>
    </View>
  );
}

/**
 * The list takes the height that the notices and the foot leave within the sheet. Of a table
 * line's free width, the columns take 3, 2, 2 and 1 parts of 8. The unfold icon is flipped by a
 * negative vertical scale instead of using a second icon.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    mask: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.45)' },
    sheet: { height: '80%', width: '100%', maxWidth: 720, alignSelf: 'center' },
    notice: { padding: space.hSpacingSm, fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    list: { flex: 1 },
    group: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
    },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    fault: { fontSize: fonts.sizeAssist, color: colors.dangerColor },
    turned: { transform: [{ scaleY: -1 }] },
    table: { paddingHorizontal: space.hSpacingSm, paddingBottom: 8 },
    line: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 8 },
    cell: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    code: { flex: 3 },
    spec: { flex: 2 },
    num: { flex: 1, textAlign: 'right', fontVariant: ['tabular-nums'] },
    foot: { flexDirection: 'row', gap: 12, padding: 8, paddingHorizontal: space.hSpacingSm },
    button: { flex: 1 },
  });
