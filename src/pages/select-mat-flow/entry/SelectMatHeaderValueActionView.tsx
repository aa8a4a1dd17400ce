/*
 * Renders a captioned value in one of two forms, chosen by `usePoperKeyBoard`: an input block that
 * reports typed text, or a button that reports a tap. Both share the box, the value style and the
 * arrow at the right edge. The component keeps no state, so the value shown changes only when the
 * parent passes a new one.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { BillInputBlock } from '@/components/bill-input-block/BillInputBlock';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ValueActionProps {
  label: string;
  value: string | number;
  disabled?: boolean;
  /** The value is typed on the popover keys and goes to `onChange`. Otherwise a tap calls `onClick`. */
  usePoperKeyBoard?: boolean;
  /**
   * Used only by the button form; the typed form ignores it, just as the button form ignores
   * `onChange`.
   */
  onClick?(): void;
  onChange?(value: string): void;
  testID: string;
}

/** A value of the style header that the user chooses or types. */
export function SelectMatHeaderValueActionView({
  label,
  value,
  disabled,
  testID,
  ...props
}: ValueActionProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // A disabled value has no arrow. The arrow lies over the right end of the control and takes no
  // touches itself, so a tap on it still reaches the control below.
  const arrow = !disabled && (
    <View style={styles.arrow}>
      <IconFont name="open" size={14} color={colors.secondaryInfoColor} />
    </View>
  );
  return (
    <View style={props.usePoperKeyBoard ? styles.typed : styles.chosen}>
      <EText numberOfLines={1} style={styles.label}>
        {label}
      </EText>
      {props.usePoperKeyBoard ? (
        <View>
          <BillInputBlock
            {...{ value, disabled, testID }}
            accessibilityLabel={label}
            isNegative={false}
            placement="bottom"
            labelStyle={styles.value}
            contanierStyle={styles.box}
            fromViewStyle={styles.area}
            onValueChange={props.onChange}
          />
          {arrow}
        </View>
      ) : (
        <Pressable
          {...{ disabled, testID }}
          role="button"
          hitSlop={6}
          style={({ pressed }) => [styles.box, styles.area, pressed && styles.pressed]}
          onPress={props.onClick}
        >
          <EText numberOfLines={1} style={styles.value}>
            {value}
          </EText>
          {arrow}
        </Pressable>
      )}
    </View>
  );
}

/**
 * The right padding of `area` equals the arrow's width of 20, so a long value is cut before it
 * runs under the arrow. The flex values share a row: a chosen box beside two typed ones gets 3 of
 * 7 parts and each typed one 2 of 7, until a `maxWidth` stops them.
 */
const getStyles = ({ colors, fonts, radius, isPadLayout }: Theme) =>
  StyleSheet.create({
    typed: { flex: 2, maxWidth: isPadLayout() ? 120 : 100, gap: 2 },
    chosen: { flex: 3, maxWidth: 180, gap: 2 },
    label: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    box: {
      minHeight: 32,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    area: { paddingLeft: 8, paddingRight: 20, alignItems: 'flex-start', justifyContent: 'center' },
    value: { maxWidth: '100%', fontSize: fonts.font14, fontWeight: '600', color: colors.dangerColor },
    arrow: {
      position: 'absolute',
      top: 0,
      right: 0,
      bottom: 0,
      width: 20,
      justifyContent: 'center',
      pointerEvents: 'none',
    },
    pressed: { opacity: 0.7 },
  });
