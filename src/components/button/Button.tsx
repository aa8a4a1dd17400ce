/*
 * Provides the app's standard button, whose look follows from its kind. `ThrottleButton` handles
 * repeated presses and the busy state, and passes that state down to the label. The label is drawn
 * at a fixed size when `textSize` is given; otherwise it is fitted to the width measured at
 * layout. `ButtonRow` uses the fixed size to give adjacent buttons one font size, and shares the
 * padding and size constants exported here.
 */
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { EText } from '@client/vek-component/text/EText';
import { FitText } from '@client/vek-component/text/FitText';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** A page has one main button. Others are outlined, or plain text for rare actions. */
export type ButtonKind = 'main' | 'second' | 'word' | 'delete';

export interface ButtonProps {
  text: string;
  /** A promise keeps the button busy until it settles. */
  onPress?(): unknown;
  kind?: ButtonKind;
  disabled?: boolean;
  /** Forces the busy state, independently of `onPress`. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Font sizes to try for a long text. */
  sizes?: readonly number[];
  /** A fixed font size, so that adjacent buttons match. */
  textSize?: number;
  testID?: string;
}

/** Smaller white text on the accent colour is hard to read. */
export const MAIN_SIZES = [17, 15];

/**
 * Horizontal padding on each side. It is subtracted twice from a measured width to get the room
 * for text, so a button 130 wide leaves 98. A `style` that changes the padding would make that
 * figure wrong.
 */
export const BUTTON_PADDING = 16;

const DOUBLE_PRESS_MS = 1000;

export function Button({ kind = 'second', disabled = false, ...props }: ButtonProps) {
  const styles = useStyles(getStyles);
  // Infinite until the first layout, so the label starts out with unlimited room and is fitted
  // again once the real width is known.
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  // Later entries win: the disabled colour replaces that of the kind, and the caller's style
  // replaces both. The spinner takes its colour from this same list, so it matches the label it
  // stands in for.
  const textStyle = [styles.text, styles[`${kind}Text`], disabled && styles.disabledText, props.textStyle];

  // `onPress` returns the caller's result, since a promise has to reach `ThrottleButton` to keep
  // the button busy. While busy the label turns transparent instead of being removed, so the
  // button keeps its size.
  return (
    <ThrottleButton
      accessibilityLabel={props.text}
      disabled={disabled}
      busy={props.busy}
      interval={DOUBLE_PRESS_MS}
      waitsForNotice={kind === 'main'}
      spinnerColor={StyleSheet.flatten<TextStyle>(textStyle).color}
      testID={props.testID}
      hitSlop={4}
      style={[styles.box, styles[kind], disabled && styles.disabled, props.style]}
      onPress={() => props.onPress?.()}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width - 2 * BUTTON_PADDING)}
    >
      {({ busy }) =>
        props.textSize ? (
          <EText
            disableScale
            numberOfLines={2}
            style={[textStyle, { fontSize: props.textSize }, busy && styles.hidden]}
          >
            {props.text}
          </EText>
        ) : (
          <FitText
            width={width}
            widensBox
            isBold={kind === 'main'}
            sizes={props.sizes ?? (kind === 'main' ? MAIN_SIZES : undefined)}
            style={[textStyle, busy && styles.hidden]}
          >
            {props.text}
          </FitText>
        )
      }
    </ThrottleButton>
  );
}

/**
 * `styles[kind]` and `${kind}Text` are looked up by name, so each `ButtonKind` needs both entries,
 * even an empty one such as `word`.
 */
const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    box: {
      minHeight: 44,
      paddingHorizontal: BUTTON_PADDING,
      paddingVertical: 4,
      borderRadius: radius.radiusSm,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
    },
    main: { backgroundColor: colors.primaryThemeColor },
    second: {
      backgroundColor: colors.primaryBackgroundColor,
      borderWidth: 1,
      borderColor: colors.borderColor,
    },
    word: {},
    delete: {},
    disabled: { backgroundColor: colors.unableBackgroundColor, borderColor: colors.unableBackgroundColor },
    text: { textAlign: 'center' },
    mainText: { color: colors.depthBgInfoColor, fontWeight: '700' },
    secondText: { color: colors.primaryInfoColor },
    wordText: { color: colors.navKeyInfoColor },
    deleteText: { color: colors.dangerColor },
    disabledText: { color: colors.secondaryInfoColor },
    hidden: { opacity: 0 },
  });
