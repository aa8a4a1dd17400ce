/*
 * Offers the types of proposed quantity in a drop-down and saves the one chosen. The choice stays
 * a draft in local state until it is confirmed; only then does it go to the `save` function of the
 * caller. The sheet closes by itself after a successful save, and closing it in any other way
 * drops the draft.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { ReplenishType } from '@client/contract/replenish';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { FootBar } from '@/components/foot-bar/FootBar';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface ReplenishSettingModalProps {
  /** A `ReplenishType`. */
  value: string;
  /**
   * Has to reject on failure, because a fulfilled promise counts as saved and closes the sheet.
   */
  save(value: string): Promise<unknown>;
  onClose(): void;
}

/** Chooses which quantity is proposed for goods to buy again, for the whole business. */
export function ReplenishSettingModal({ value, save, onClose }: ReplenishSettingModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Takes `value` only as the starting point; a later change of the prop does not replace the
  // user's draft.
  const [chosen, setChosen] = useState(value);
  // The drop-down reports an index into this array, so the order shown and the order used for the
  // lookup are the same. An index outside it leaves the choice as it was.
  const types = [
    { type: ReplenishType.none, title: t('_param.none') },
    { type: ReplenishType.shortage, title: t('_replenish.shortage') },
    { type: ReplenishType.owed, title: t('owedGoods') },
  ];

  // Saves even if the choice was not changed.
  async function confirm() {
    const { ok } = await runWithLoading(() => save(chosen), { success: t('recordSaved') });
    // On failure the sheet stays open with the draft, so the user can confirm again.
    if (ok) onClose();
  }

  return (
    <ModalWrap title={t('settings')} onClose={onClose}>
      <View style={styles.row}>
        <EText style={styles.label}>{t('_replenish.proposal')}</EText>
        <DropDownList
          items={types}
          label={t('_replenish.proposal')}
          dropdownExtStyle={styles.choices}
          onItemClickAtIndex={(index) => setChosen(types[index]?.type ?? chosen)}
          contentView={
            <View style={styles.value}>
              <EText style={styles.text}>{types.find(({ type }) => type === chosen)?.title}</EText>
              <IconFont name="unfold" size={16} color={colors.secondaryInfoColor} />
            </View>
          }
        />
      </View>
      <FootBar>
        <Button kind="main" text={t('sure')} onPress={confirm} />
      </FootBar>
    </ModalWrap>
  );
}

/**
 * The minimum height of 200 keeps room inside the sheet for the open list; the row's own content
 * needs far less.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    // The list of choices opens below the row.
    row: {
      minHeight: 200,
      flexDirection: 'row',
      alignItems: 'flex-start',
      justifyContent: 'space-between',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
    },
    label: { flexShrink: 1, paddingVertical: 12, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    value: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    choices: { minHeight: 0, width: 180 },
  });
