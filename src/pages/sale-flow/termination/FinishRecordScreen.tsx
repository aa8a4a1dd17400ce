/*
 * Lists the ended parts of one bill and lets the user undo them, singly after a question or
 * several at once with check boxes. The kind found for the bill's type loads the records and
 * revokes them. Both ways of undoing end in revoke, which on success sends an event that makes
 * this screen, itself a listener, load its records again. The set of checked ids lives apart from
 * the loaded records, so what counts as chosen is worked out from both at each render.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { TerminationRow } from '@client/contract/owedGoods';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { Button } from '@/components/button/Button';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { endableKind } from './endableKinds';

/** The parts of a bill that were ended, which can be undone. */
export function FinishRecordScreen({ route: { params } }: ScreenProps<'FinishRecord'>) {
  const { t } = useTranslation();
  const { billId, billType } = params;
  const kind = endableKind(billType);
  const { value: records, error, reload } = useLoaded(() => kind.records(billId));
  // The list is refreshed through this subscription, as revoke does not call reload itself. The
  // event is that of saleKind even when the bill is a sale order, so the two places have to name
  // the same kind.
  useBillChanges(saleKind, reload);
  const [checked, setChecked] = useState<ReadonlySet<string>>(new Set());
  const [isBatch, setIsBatch] = useState(false);

  // Takes the given ids out first and adds them back only when checking, so the others keep their
  // state. With a and b checked, checking b and c gives a, b, c, and unchecking b gives a. A new
  // Set is made each time because React would not render again for the same, changed one.
  function check(ids: readonly string[], isChecked: boolean) {
    const others = [...checked].filter((id) => !ids.includes(id));
    setChecked(new Set(isChecked ? [...others, ...ids] : others));
  }

  async function revoke(ids: readonly string[]) {
    // With nothing chosen the user gets a hint and no request is sent.
    if (!ids.length) return toast.show(t('selectGoodsFirst'), 2);
    const options = { success: t('undone'), failure: 'toast' } as const;
    // The ids go out as one text with commas, so '4' and '7' become '4,7'. After a failure the
    // toast has told the reason, and the check boxes and choices stay for another try.
    if (!(await runWithLoading(() => kind.revoke(ids.join()), options)).ok) return;
    setIsBatch(false);
    setChecked(new Set());
    // Sent last and only after success, so that listeners load records from which the undone ones
    // are gone.
    saleKind.event.emit({ pk: billId });
  }

  // Only the button on a card asks first. The batch button calls revoke directly.
  const revokeOne = async (id: string) => {
    if (await askToConfirm(t('confirmUndoEnding'))) await revoke([id]);
  };

  // Empty while the records are loading or have failed to load, which also hides the entry to
  // batch mode.
  const ids = records?.map(({ id }) => id) ?? [];
  // Checked ids may outlive their records, for example when a colleague has undone one. If 5 and 3
  // were checked and 5 has left the list, only 3 is counted and sent. Use this and not the checked
  // set for anything that goes to the service.
  const chosen = ids.filter((id) => checked.has(id));
  return (
    <HeaderPage
      titleItem={t('endedItems')}
      rightItem={
        !isBatch &&
        ids.length > 0 && (
          <HeaderWord
            text={t('undoSeveral')}
            testID="finish_record_batch_revoke_entry_btn"
            onPress={() => setIsBatch(true)}
          />
        )
      }
    >
      {records ? (
        <FlatList
          data={records}
          keyExtractor={({ id }) => id}
          ListEmptyComponent={<EmptyView />}
          renderItem={({ item }) => (
            <RecordCard
              record={item}
              isChecked={isBatch ? checked.has(item.id) : undefined}
              onPress={() => check([item.id], !checked.has(item.id))}
              onRevoke={() => revokeOne(item.id)}
            />
          )}
        />
      ) : (
        <LoadStatus error={error} onRetry={reload} />
      )}
      {isBatch && (
        <CheckBar
          count={chosen.length}
          isAllChecked={chosen.length === ids.length}
          onCheckAll={() => check(ids, chosen.length < ids.length)}
          checkAllTestID="finish_record_select_all_btn"
          actions={[
            {
              title: t('undo'),
              testID: 'finish_record_batch_revoke_submit_btn',
              run: () => revoke(chosen),
            },
            {
              title: t('cancelButton'),
              testID: 'finish_record_batch_cancel_btn',
              // Only the boxes are hidden. The checked ids are kept and show again when batch mode
              // is next opened.
              run: () => setIsBatch(false),
            },
          ]}
        />
      )}
    </HeaderPage>
  );
}

interface RecordCardProps {
  record: TerminationRow;
  /** Unset while the check boxes are hidden. A press checks the record all the same. */
  isChecked?: boolean;
  /**
   * Turns the record's check over, based on the state at the last render.
   */
  onPress(): void;
  onRevoke(): unknown;
}

/**
 * An unset isChecked differs from false here: unset gives a plain button without a box, false
 * gives an empty check box. The role for screen readers follows the same distinction.
 */
function RecordCard({ record, isChecked, onPress, onRevoke }: RecordCardProps) {
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  const styles = useStyles(getStyles);
  return (
    <View style={styles.card}>
      <Pressable
        role={isChecked === undefined ? 'button' : 'checkbox'}
        aria-checked={isChecked}
        style={styles.row}
        onPress={onPress}
      >
        {isChecked !== undefined && <CheckBox checked={isChecked} />}
        <View style={styles.style}>
          <StyleHead
            picture={{ docIDs: record.fileid, isFetch: true }}
            code={record.stylecode}
            name={record.stylename}
            facts={[
              punctuate`${params.getColorName()}：${record.colorname}`,
              punctuate`${params.getSizeName()}：${record.sizename}`,
            ]}
          />
        </View>
        <EText style={styles.ended}>{`${t('endedPrefix')}${record.cancelnum || 0}`}</EText>
      </Pressable>
      <DividerLineH />
      <View style={styles.row}>
        <EText style={styles.facts}>
          {punctuate`${t('operator')}：${record.opName}\n${t('processedAt')}：${record.prodate}`}
        </EText>
        <Button kind="delete" text={t('undoEnding')} testID="finish_record_revoke_btn" onPress={onRevoke} />
      </View>
    </View>
  );
}

/**
 * The row style serves both the upper and the lower half of a card. In each half one child has
 * flex 1 and takes the free width, which pushes the ended quantity or the undo button to the far
 * side.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    row: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    style: { flex: 1 },
    ended: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.dangerColor },
    facts: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
