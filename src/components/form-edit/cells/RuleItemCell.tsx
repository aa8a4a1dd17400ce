/*
 * Renders a row that opens `RuleSelect` when it is tapped. The choice's `val` is stored as both
 * the displayed and the sent value, but the row shows its `desc` as a subtitle instead. The value
 * side holds just the arrow, with the placeholder beside it while there is no value.
 */
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { ValueText } from '@client/vek-component/form-edit-cell/ValueText';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Keyboard, StyleSheet } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { type CommissionRule, sameValue } from '../formItem';
import { RuleSelect } from '../RuleSelect';
import type { FormCellProps } from './FormCellProps';

/** The kind of a staff commission, described under its title. */
export function RuleItemCell({ item, store }: FormCellProps) {
  const { colors, isPadLayout } = useTheme();

  function open() {
    Keyboard.dismiss();
    // An unset `paramValue` may be an empty string, which is passed as undefined so that the
    // selector gets either a rule or nothing.
    RuleSelect.show({
      defaultValue: (item.paramValue || undefined) as CommissionRule | undefined,
      callback(chosen) {
        // Description and value are set in one update, so the subtitle always belongs to the
        // stored rule.
        store.updateItemPropsForKey(item.key, { subTitle: chosen.desc, ...sameValue(chosen.val) });
        // Receives the whole choice, not just `val`, and is called after the store update.
        item.onSelected?.(chosen);
        RuleSelect.hide();
      },
    });
  }

  return (
    <FormEditCell
      title={item.title}
      subTitle={item.subTitle}
      subTitleStlye={{ color: '#666666' }}
      // The description also uses the space of the placeholder.
      titleBoxStyle={item.subTitle ? [styles.titles, { width: isPadLayout() ? 300 : 250 }] : undefined}
      isRequired={item.isRequired}
      disabled={item.disabled}
      arrowHidden
      value={
        <>
          {!item.value && <ValueText text="" placeholder={item.placeholder} style={{ textAlign: 'right' }} />}
          <IconFont name="youjiantou" size={20} color={colors.arrowBackgroundColor} />
        </>
      }
      onItemClick={open}
    />
  );
}

const styles = StyleSheet.create({
  titles: { flexDirection: 'column', flexWrap: 'nowrap', alignItems: 'flex-start', justifyContent: 'center' },
});
