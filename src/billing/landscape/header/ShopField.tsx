/*
 * Draws a shop item as one pressable row of icon, title and value. It neither opens a picker nor
 * changes the item; the parent decides what a press does.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type BillFormItem, itemText } from '../../items/billFormItem';
import { getStyles } from './headerStyles';

interface ShopFieldProps {
  /**
   * An item without text shows its placeholder in the prompt colour, and a disabled one ignores
   * presses.
   */
  item: BillFormItem;
  /**
   * Gets no argument, so the parent has to bind the item, as `CustomerInfo` does for each shop.
   */
  onPress(): void;
}

/** One shop of a bill. */
export const ShopField = observer(function ShopField({ item, onPress }: ShopFieldProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      testID={`item_${item.key}`}
      disabled={item.disabled}
      style={styles.control}
      onPress={onPress}
    >
      <IconFont name="shop" size={18} color={colors.secondaryInfoColor} />
      <EText style={styles.fact}>{item.title}</EText>
      <EText numberOfLines={1} style={[styles.value, !itemText(item) && styles.prompt]}>
        {itemText(item) || item.placeholder}
      </EText>
    </Pressable>
  );
});
