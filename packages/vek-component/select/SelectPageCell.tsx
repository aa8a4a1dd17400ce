import { hexToRGBA } from '@client/base/util/appUtils';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { CheckBox } from '../controls/CheckBox';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

interface SelectPageCellProps<Data> {
  data: Data;
  isSelected?: boolean;
  showCheckbox?: boolean;
  /** Rendered before the name. */
  icon?: ReactNode;
  minHeight?: number;
  onItemClick?(data: Data): void;
}

export function SelectPageCell<Data extends { name: string }>(props: SelectPageCellProps<Data>) {
  const { data, isSelected = false, showCheckbox, icon, minHeight = 45, onItemClick } = props;
  const styles = useKitStyles(getStyles);
  const hasCheckbox = showCheckbox === true;
  return (
    <Pressable
      role={hasCheckbox ? 'checkbox' : 'radio'}
      aria-checked={isSelected}
      style={[styles.row, { minHeight }, isSelected && styles.chosen]}
      onPress={() => onItemClick?.(data)}
    >
      {hasCheckbox && <CheckBox checked={isSelected} size={18} />}
      {icon}
      <EText numberOfLines={2} style={[styles.name, isSelected && styles.chosenName]}>
        {data.name}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    chosen: { backgroundColor: hexToRGBA(colors.primaryThemeColor, 0.1) },
    name: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    chosenName: { fontWeight: '600' },
  });
