import { useTranslation } from '@client/base/i18n/localization';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import { clearKey, DELETE_KEY, hideKey, type KeyValue, type NumberRules } from './numberText';
import { useHardwareKeys } from './useHardwareKeys';

export interface KeyboardProps extends NumberRules {
  /** The keys of the left block, three per row. */
  npItems?: readonly KeyValue[];
  /** "small": the keys fill the panel. "middle": they have a fixed size. */
  size?: 'small' | 'middle';
  /** Puts the keys in two long rows, for a phone that is held sideways. */
  isLow?: boolean;
  /** The hide key takes the place of the clear key. */
  renderDismissIcon?: boolean;
  /** Also called for a shaded key. */
  onItemClick?(item: KeyValue): void;
  onConfirm?(): void;
  /** Tab on a computer's keyboard, if it does not do the same as the confirm key. */
  onTab?(): void;
  /** Hands the typed value over and closes the keys, without going on to the next input. */
  onLeave?(): void;
  /**
   * Called before a key that may be the first of a scanned code. The function it returns takes back what has been
   * typed since. Without it, scanned codes are typed like other text.
   */
  keepText?(): () => void;
  confirmText?: string;
  confirmTextStyle?: StyleProp<TextStyle>;
  /** Replaces the content of the confirm key. */
  renderConfirm?(): ReactNode;
  confirmStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

const KEYS: readonly KeyValue[] = [1, 2, 3, 4, 5, 6, 7, 8, 9, 0, '.', '-'];

export const PANEL_COLOR = '#f8f8f8';

/** The number keys. It only reports presses: `numberText` has the editing rules. */
export function Keyboard({ npItems = KEYS, isNegative = true, isPrecision = true, ...props }: KeyboardProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  useHardwareKeys(props);
  const isFixed = props.size === 'middle';
  const { isLow } = props;

  const key = (value: KeyValue, style: StyleProp<ViewStyle>, content: ReactNode, label?: string) => (
    <Pressable
      key={value}
      role="button"
      aria-label={label}
      testID={`key_${value}`}
      hitSlop={isFixed ? 2 : 5}
      style={({ pressed }) => [styles.key, style, isFixed && styles.fixed, pressed && styles.pressed]}
      onPress={() => props.onItemClick?.(value)}
    >
      {content}
    </Pressable>
  );
  const iconKey = (value: KeyValue, icon: 'erase' | 'unfold', label: string) =>
    key(
      value,
      isLow && styles.third,
      <IconFont name={icon} size={24} color={colors.primaryInfoColor} />,
      label,
    );

  return (
    <View style={[styles.panel, isFixed && styles.fixedPanel, props.style]}>
      <View style={styles.block}>
        {npItems.map((item) => {
          const isShaded = (item === '-' && !isNegative) || (item === '.' && !isPrecision);
          return key(
            item,
            [!isFixed && (isLow ? styles.sixth : styles.third), isShaded && styles.shaded],
            <EText disableScale style={[styles.digit, isShaded && styles.shadedDigit]}>
              {item}
            </EText>,
          );
        })}
      </View>
      <View style={[styles.column, isLow && styles.lowColumn]}>
        {iconKey(DELETE_KEY, 'erase', t('delete'))}
        {props.renderDismissIcon
          ? iconKey(hideKey(), 'unfold', hideKey())
          : key(
              clearKey(),
              undefined,
              <EText disableScale numberOfLines={2} style={styles.word}>
                {clearKey()}
              </EText>,
            )}
        <Pressable
          role="button"
          testID="key_confirm"
          style={({ pressed }) => [
            styles.key,
            styles.confirm,
            isFixed && [styles.fixed, styles.fixedConfirm],
            isLow && styles.lowConfirm,
            props.confirmStyle,
            pressed && styles.pressedConfirm,
          ]}
          onPress={() => props.onConfirm?.()}
        >
          {props.renderConfirm?.() ?? (
            <EText disableScale numberOfLines={2} style={[styles.confirmText, props.confirmTextStyle]}>
              {props.confirmText ?? t('confirm').trim()}
            </EText>
          )}
        </Pressable>
      </View>
    </View>
  );
}

Keyboard.height = 224;
Keyboard.lowHeight = 116;

const FIXED_KEY = { width: 84, height: 57, margin: 2, borderRadius: 4 };

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    panel: { flexDirection: 'row', padding: 2, userSelect: 'none' },
    fixedPanel: { width: 4 * (FIXED_KEY.width + 2 * FIXED_KEY.margin) + 4 },
    block: { width: '75%', flexDirection: 'row', flexWrap: 'wrap' },
    column: { width: '25%' },
    key: {
      height: 44,
      margin: 5,
      borderRadius: 5,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primaryBackgroundColor,
    },
    sixth: { flexBasis: '14%', flexGrow: 1 },
    lowColumn: { flexDirection: 'row', flexWrap: 'wrap' },
    lowConfirm: { height: 44, flexBasis: '80%', flexGrow: 1 },
    third: { flexBasis: '25%', flexGrow: 1 },
    fixed: FIXED_KEY,
    shaded: { backgroundColor: PANEL_COLOR },
    pressed: { backgroundColor: colors.unableBackgroundColor },
    digit: { fontSize: 18, fontWeight: '700', color: colors.primaryInfoColor },
    shadedDigit: { color: colors.tertiaryInfoColor },
    word: { fontSize: 14, textAlign: 'center', color: colors.primaryInfoColor },
    confirm: { height: 98, backgroundColor: colors.primaryThemeColor },
    fixedConfirm: { height: 118 },
    pressedConfirm: { opacity: 0.8 },
    confirmText: { fontSize: 15, fontWeight: '700', textAlign: 'center', color: colors.depthBgInfoColor },
  });
