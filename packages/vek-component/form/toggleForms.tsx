/*
 * Offers on/off controls whose stored form is chosen by `valueType`. The stored value is read into
 * a boolean for display, and a press converts the opposite state back into the stored form. No
 * control keeps its own state, so the display changes only when the owner passes a new value. The
 * two chips share one view and differ in how they read numbers.
 */
import { hexToRGBA } from '@client/base/util/appUtils';
import { Switch, type SwitchProps } from '@client/ui/switch/Switch';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import {
  type ControlProps,
  isToggleOn,
  type ToggleType,
  type ToggleValue,
  toggleValueOf,
} from './fieldValues';

interface ToggleProps extends ControlProps<ToggleValue, ToggleValue> {
  valueType?: ToggleType;
  style?: StyleProp<ViewStyle>;
}

/**
 * With the default type, 1 shows as on and switching off reports 0. `style` comes after the
 * default alignment and can replace it.
 */
export function SwitchForm({
  value,
  onChange,
  valueType = 'number',
  style,
  ...rest
}: ToggleProps & Omit<SwitchProps, 'value' | 'onChange'>) {
  return (
    <Switch
      {...rest}
      value={isToggleOn(value, valueType)}
      style={[{ alignSelf: 'flex-end' }, style]}
      onChange={(isOn) => onChange?.(toggleValueOf(isOn, valueType))}
    />
  );
}

/** An on/off chip that follows the same rule as `SwitchForm`. */
export function CheckForm({
  value,
  onChange,
  valueType = 'number',
  ...chip
}: ToggleProps & { title: string }) {
  // Display and press use the same reading, so a stored 2 under "number" is off and a press
  // reports 1.
  const isOn = isToggleOn(value, valueType);
  return <ToggleChip {...chip} isOn={isOn} onPress={() => onChange?.(toggleValueOf(!isOn, valueType))} />;
}

interface SingleGridFormProps extends ToggleProps {
  /** One caption, or one for each state. */
  title: string | { yes: string; no: string };
}

/** An on/off chip for which any number but zero is on. A press on a number other than 1 reports 1. */
export function SingleGridForm({
  value,
  onChange,
  valueType = 'boolean',
  title,
  style,
}: SingleGridFormProps) {
  // Decides what a press reports, while `isOn` below decides the look. For the number 2, `isOn` is
  // true but this is false, so the chip looks on and the press reports 1; the next press, on 1,
  // reports 0.
  const isExactlyOn = valueType === 'boolean' ? Boolean(value) : value === toggleValueOf(true, valueType);
  // A missing number counts as 0 and is off.
  const isOn = valueType === 'number' ? Number(value ?? 0) !== 0 : isExactlyOn;
  return (
    <ToggleChip
      title={typeof title === 'string' ? title : title[isOn ? 'yes' : 'no']}
      isOn={isOn}
      style={style}
      onPress={() => onChange?.(toggleValueOf(!isExactlyOn, valueType))}
    />
  );
}

interface ToggleChipProps {
  title: string;
  isOn: boolean;
  style?: StyleProp<ViewStyle>;
  onPress(): void;
}

/**
 * `style` is applied last, so it can override the look of both states.
 */
function ToggleChip({ title, isOn, style, onPress }: ToggleChipProps) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  return (
    <Pressable
      role="checkbox"
      aria-checked={isOn}
      hitSlop={7}
      style={[styles.chip, isOn && styles.on, style]}
      onPress={onPress}
    >
      <EText numberOfLines={1} style={[styles.text, isOn && styles.onText]}>
        {title}
      </EText>
      {isOn && <IconFont name="xuanzhe" size={12} color={colors.primaryThemeColor} style={styles.tick} />}
    </Pressable>
  );
}

/**
 * The chip's minimum height of 30 plus the `hitSlop` of 7 above and below gives a touch height of
 * 44. The tick is positioned absolutely, so turning the chip on does not move the caption, and
 * `overflow` clips the tick to the rounded corner.
 */
const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    chip: {
      minHeight: 30,
      justifyContent: 'center',
      alignItems: 'center',
      paddingHorizontal: 12,
      borderRadius: radius.radiusXs,
      overflow: 'hidden',
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    on: { backgroundColor: hexToRGBA(colors.primaryThemeColor, 0.1) },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    onText: { color: colors.navKeyInfoColor },
    tick: { position: 'absolute', right: 0, bottom: 0 },
  });
