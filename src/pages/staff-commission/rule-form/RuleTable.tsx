/*
 * Draws the table of a commission rule and hands each edit to the form's store, which owns the
 * rows. `RuleTable` lays out the head, a `Row` per entry and the add button; a `Row` looks up its
 * entry by index and reports typed text, blurs and removals under that index. The store answers
 * with new rows, and the observers render again. An upper bound stays plain text while it is typed
 * and is checked on blur or by the store's own actions.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { TableType } from '@client/vek-commission/rules/ruleTable';
import { noteReplacedInput } from '@client/vek-component/form-edit-cell/replacedInput';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { Keyboard, Pressable, StyleSheet, type TextInput, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { StaffCommissionRuleConfigFormStore } from './StaffCommissionRuleConfigFormStore';
import { showPeriodPicker } from './showPeriodPicker';

interface RuleTableProps {
  store: StaffCommissionRuleConfigFormStore;
}

/**
 * Counts characters, not digits: a decimal point or a sign takes up one of the 12 as well.
 */
const LONGEST_FIGURE = 12;

/** The editable tiers or items of a rule. */
export const RuleTable = observer(function RuleTable({ store }: RuleTableProps) {
  const styles = useStyles(getStyles);
  const { ruleConfigHeadData, ruleConfigDetails, currentTableType } = store;
  // Without a table type, as before a schema is applied, neither the head nor the add button
  // appears.
  if (!currentTableType) return null;
  // The second title also names the figure inputs for screen readers, followed by the row number
  // from 1.
  const [itemTitle, figureTitle] = ruleConfigHeadData;
  return (
    <View style={styles.card}>
      <View style={[styles.row, styles.head]}>
        <EText style={[styles.item, styles.title]}>{itemTitle}</EText>
        <EText style={[styles.figure, styles.title, styles.right]}>{figureTitle}</EText>
        <View style={styles.action} />
      </View>
      {ruleConfigDetails.map(({ textItem, dateStart }, index) => (
        // Tiers are only added and removed at the end, so their position identifies them.
        <Row key={dateStart ?? textItem?.val ?? index} store={store} index={index} />
      ))}
      {store.showAddRangeBtn && <AddButton store={store} />}
    </View>
  );
});

/**
 * Takes the index rather than the entry, because the setters of the store address rows by position
 * and replace the entry on each edit.
 */
const Row = observer(function Row({ store, index }: RuleTableProps & { index: number }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const boundInput = useRef<TextInput>(null);
  const figureInput = useRef<TextInput>(null);
  const row = store.ruleConfigDetails[index];
  // After a removal this component may render once more before its parent drops it. Its index is
  // then past the end, and reading the bounds of a missing entry would throw.
  if (!row) return null;
  // The numeric keyboard does not restrict the text, as pasted input can hold anything, so the
  // handlers pass it on unparsed. `as const` keeps 'numeric' a literal type, which the prop
  // demands.
  const input = { keyboardType: 'numeric', selectTextOnFocus: true, maxLength: LONGEST_FIGURE } as const;

  return (
    <View style={styles.row}>
      {store.currentTableType === 'numRange' ? (
        <View style={[styles.item, styles.range]}>
          <EText style={[styles.text, styles.lowerBound]}>{row.rangeLow}</EText>
          <EText style={styles.text}>-</EText>
          <ETextInput
            {...input}
            ref={boundInput}
            aria-label={`${t('staffCommission.upperBound')} ${index + 1}`}
            value={String(row.rangeHigh ?? '')}
            returnKeyType="next"
            submitBehavior="submit"
            style={[styles.text, styles.input, styles.upperBound]}
            onChangeText={(text) => store.setRangeHigh(index, text)}
            onSubmitEditing={() => figureInput.current?.focus()}
            onBlur={() => {
              // False means that the store put another bound in place of the typed one, so the way
              // back to this input is passed on. If a button's action settled the bound before
              // this blur, no typed tier is left, the result is true and nothing is reported
              // twice.
              if (!store.settleRangeHigh()) noteReplacedInput(() => boundInput.current?.focus());
            }}
          />
        </View>
      ) : (
        <EText style={[styles.item, styles.text]}>{row.textItem?.name}</EText>
      )}
      <View style={styles.figure}>
        <ETextInput
          {...input}
          ref={figureInput}
          aria-label={`${store.ruleConfigHeadData[1]} ${index + 1}`}
          value={String(row.percent ?? '')}
          style={[styles.text, styles.input]}
          onChangeText={(text) => store.setPercent(index, text)}
        />
      </View>
      <View style={styles.action}>
        {store.canRemove(index) && (
          <HeaderIcon
            name="delete"
            label={t('delete')}
            color={colors.secondaryInfoColor}
            onPress={() => store.removeRuleConfigDetail(index)}
          />
        )}
      </View>
    </View>
  );
});

const AddButton = observer(function AddButton({ store }: RuleTableProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const type = store.currentTableType;
  // Tiers have no entry here, so their button falls back to the text for adding an interval.
  const texts: Partial<Record<TableType, string>> = {
    class: t('selectOne', { name: t('class') }),
    brand: t('selectOne', { name: t('brand') }),
    date: t('selectOne', { name: t('date') }),
    provider: t('_customer.chooseProvider'),
  };

  function add() {
    // Dismissing the keyboard takes the focus from the input, whose blur settles a typed bound.
    // `addRuleConfigDetail` settles it too; whichever comes second finds nothing left to do.
    Keyboard.dismiss();
    // Periods need their own path: `addRuleConfigDetail` has no case for dates and would add
    // nothing. `addPeriod` refuses an overlapping period.
    if (type === 'date') showPeriodPicker((period) => store.addPeriod(period));
    else store.addRuleConfigDetail();
  }

  return (
    <Pressable role="button" style={styles.add} onPress={add}>
      <IconFont name="add" size={18} color={styles.addText.color} />
      <EText style={styles.addText}>{(type && texts[type]) ?? t('staffCommission.addInterval')}</EText>
    </Pressable>
  );
});

/**
 * Head and rows use the same shares of 7, 3 and 2, so their columns line up; the empty action view
 * in the head keeps the place of the delete button. Within a tier, `minWidth: 0` lets the input
 * shrink instead of pushing the figure aside.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: { backgroundColor: colors.primaryBackgroundColor },
    row: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 6,
      paddingLeft: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    head: { minHeight: 36 },
    // A tier holds two figures, which do not fit into a third of a phone's width.
    item: { flex: 7 },
    figure: { flex: 3 },
    action: { flex: 2, minWidth: 44, alignItems: 'center' },
    title: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    right: { textAlign: 'right' },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    range: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    lowerBound: { flex: 4 },
    upperBound: { flex: 5, minWidth: 0 },
    input: {
      minHeight: 44,
      paddingHorizontal: 8,
      textAlign: 'right',
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
    },
    add: {
      minHeight: 44,
      margin: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      borderWidth: 1,
      borderStyle: 'dashed',
      borderColor: colors.primaryThemeColor,
      borderRadius: radius.radiusSm,
    },
    addText: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
