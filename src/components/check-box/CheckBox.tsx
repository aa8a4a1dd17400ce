import { IconFont } from '@client/vek-component/icon/IconFont';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface CheckBoxProps {
  checked?: boolean;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** The mark of a row that can be checked; what takes the press carries the role and the state. */
export function CheckBox({ checked = false, size = 20, style }: CheckBoxProps) {
  const { colors } = useTheme();
  return (
    <IconFont
      name={checked ? 'checkboxChecked' : 'checkboxUncheck'}
      color={checked ? [colors.primaryThemeColor, '#ffffff'] : '#cccccc'}
      size={size}
      style={style}
    />
  );
}
