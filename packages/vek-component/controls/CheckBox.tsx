import { useTheme } from '@client/base/theme/theme';
import type { StyleProp, ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';

interface CheckBoxProps {
  /** "mixed": some, but not all, of the row's children are checked. */
  checked?: boolean | 'mixed';
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** The check mark of a row. The pressable parent must set the accessibility role and state. */
export function CheckBox({ checked = false, size = 20, style }: CheckBoxProps) {
  const { colors } = useTheme();
  return (
    <IconFont
      name={checked === 'mixed' ? 'checkboxMixed' : checked ? 'checkboxChecked' : 'checkboxUncheck'}
      color={checked ? [colors.primaryThemeColor, '#ffffff'] : '#cccccc'}
      size={size}
      style={style}
    />
  );
}
