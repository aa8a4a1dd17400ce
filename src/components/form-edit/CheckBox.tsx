import { IconFont } from '@client/vek-component/icon/IconFont';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface CheckBoxProps {
  checked: boolean;
  style?: StyleProp<ViewStyle>;
  size?: number;
}

/** The mark of a row that can be ticked; the row takes the press. */
export function CheckBox({ checked, style, size = 20 }: CheckBoxProps) {
  const { colors } = useTheme();
  return (
    <IconFont
      name={checked ? 'checkboxChecked' : 'checkboxUncheck'}
      color={checked ? [colors.primaryThemeColor, '#ffffff'] : '#ccc'}
      size={size}
      style={style}
    />
  );
}
