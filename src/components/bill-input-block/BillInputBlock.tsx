/*
 * Wraps the popover keyboard input in a small rounded block, for values typed inside a bill. Other
 * props pass through to the input, while its text style and confirm handler are exposed as
 * `labelStyle` and `onValueChange`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import {
  PopoverKeyboardInputItem,
  type PopoverKeyboardInputItemProps,
} from '@client/vek-component/number-keys/PopoverKeyboardInputItem';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * The two omitted props are set by the component itself, so a caller can't pass them and have them
 * silently replaced.
 */
interface BillInputBlockProps extends Omit<PopoverKeyboardInputItemProps, 'valueStyle' | 'confirmHandlerOk'> {
  labelStyle?: StyleProp<TextStyle>;
  contanierStyle?: StyleProp<ViewStyle>;
  /** Receives numeric text, or "" for an emptied field. */
  onValueChange?(value: string): void;
}

/** A compact value of a bill that is typed on the popover keys. */
export function BillInputBlock({ labelStyle, contanierStyle, onValueChange, ...props }: BillInputBlockProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The props are spread first so that the merged hint and styles after them win. A caller's hint
  // is kept even when it is "", and the translated default applies when none is given. In each
  // style array the caller's entry comes last and overrides the block's own.
  return (
    <View style={[styles.block, contanierStyle]}>
      <PopoverKeyboardInputItem
        {...props}
        hint={props.hint ?? `${t('input').trim()}...`}
        valueStyle={[styles.label, labelStyle]}
        fromViewStyle={[styles.area, props.fromViewStyle]}
        confirmHandlerOk={onValueChange}
      />
    </View>
  );
}

const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    block: {
      minHeight: 24,
      flexGrow: 0,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryBackgroundColor,
    },
    area: { flexGrow: 1, paddingHorizontal: space.hSpacingXs },
    label: { fontWeight: '500' },
  });
