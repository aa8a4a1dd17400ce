/*
 * Draws an icon button as wide as the action column, with its label given to screen readers
 * because no text is visible.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { Pressable } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { getStyles } from './contentStyles';

interface RowButtonProps {
  icon: GlyphName;
  label: string;
  testID: string;
  onPress(): void;
}

/**
 * The handler is called without the press event, so a function with optional parameters does not
 * receive it by accident.
 */
export function RowButton({ icon, label, testID, onPress }: RowButtonProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      aria-label={label}
      testID={testID}
      style={styles.action}
      onPress={() => onPress()}
    >
      <IconFont name={icon} size={18} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}
