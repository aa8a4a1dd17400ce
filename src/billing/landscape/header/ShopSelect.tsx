/*
 * Draws a shop item like `ShopField`, but opens the `ShopSelect` picker panel by itself when
 * pressed. The panel's rows go straight to `onChange`.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable } from 'react-native';
import { showPickerPanel } from '@/components/entity-picker/openEntityPicker';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type BillFormItem, itemText } from '../../items/billFormItem';
import { getStyles } from './headerStyles';

interface ShopSelectProps {
  /**
   * Without an item nothing is drawn, so a caller can pass the result of a lookup as it is.
   */
  item: BillFormItem | undefined;
  /**
   * The item is not changed here: the caller has to store the chosen shop before its name can
   * appear.
   */
  onChange(shops: PickerRow[]): void;
}

/** One shop of a bill between shops. */
export const ShopSelect = observer(function ShopSelect({ item, onChange }: ShopSelectProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Stays below the hooks, since React needs the same hooks on each render, with or without an
  // item.
  if (!item) return null;
  return (
    <Pressable
      role="button"
      disabled={item.disabled}
      style={styles.control}
      onPress={() => showPickerPanel('ShopSelect', { completeHanlder: onChange })}
    >
      <IconFont name="shop" size={18} color={colors.secondaryInfoColor} />
      <EText style={styles.fact}>{item.title}</EText>
      <EText numberOfLines={1} style={[styles.value, !itemText(item) && styles.prompt]}>
        {itemText(item) || item.placeholder}
      </EText>
    </Pressable>
  );
});
