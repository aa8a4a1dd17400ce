/*
 * Builds the rows of a settings card on one shared layout: texts on the left, then a value, then a
 * control or an arrow. `SettingRow` decides whether the row can be pressed, and `CheckRow` and
 * `SwitchRow` supply their own control as its children. None of them holds the setting itself: the
 * checked or on state comes in as a prop, and changes go out through callbacks.
 */
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { Switch } from '@client/ui/switch/Switch';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import type { PropsWithChildren } from 'react';
import type { AccessibilityProps } from 'react-native';
import { Pressable, View } from 'react-native';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface SettingRowProps extends Pick<AccessibilityProps, 'role' | 'aria-checked'> {
  label: string;
  isRequired?: boolean;
  /** A second line under the label. */
  note?: string;
  value?: string;
  /**
   * Greys the label, and blocks presses if the row has an `onPress`.
   */
  disabled?: boolean;
  /** Further presses are ignored while a returned promise is pending. */
  onPress?(): unknown;
}

/** A label with a value and an arrow. Children replace the arrow. */
export function SettingRow({
  label,
  isRequired,
  note,
  value,
  disabled,
  onPress,
  children,
  ...accessibility
}: PropsWithChildren<SettingRowProps>) {
  const styles = useStyles(settingScreenStyles);
  const { colors } = useTheme();
  // The hook has to run on every render, so it comes before the early return and may receive an
  // undefined `onPress`.
  const press = useGuardedHandler(onPress, 0);
  const content = (
    <>
      <View style={styles.texts}>
        <EText style={[styles.label, disabled && styles.disabled]}>
          {label}
          {isRequired && <EText style={styles.required}>*</EText>}
        </EText>
        {note ? <EText style={styles.note}>{note}</EText> : null}
      </View>
      {value ? <EText style={styles.value}>{value}</EText> : null}
      {children ?? (onPress && <IconFont name="open" size={16} color={colors.secondaryInfoColor} />)}
    </>
  );
  // Without `onPress` the row is a plain view: it has no button role, and `role` and
  // `aria-checked` are not applied.
  if (!onPress) return <View style={styles.row}>{content}</View>;
  // `accessibility` follows the default role, so the role from `CheckRow` replaces "button".
  return (
    <Pressable
      role="button"
      {...accessibility}
      disabled={disabled}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      onPress={() => press()}
    >
      {content}
    </Pressable>
  );
}

/**
 * The whole row is the press target, and the box only mirrors `checked`. `onPress` therefore has
 * to change the value that the parent passes in.
 */
export function CheckRow({ checked, role = 'checkbox', ...row }: SettingRowProps & { checked: boolean }) {
  return (
    <SettingRow {...row} role={role} aria-checked={checked}>
      <CheckBox checked={checked} style={row.disabled && { opacity: 0.4 }} />
    </SettingRow>
  );
}

interface SwitchRowProps {
  label: string;
  isOn: boolean;
  onChange(isOn: boolean): unknown;
}

/**
 * Passes no `onPress`, so only the switch reacts to a touch. The switch repeats the label as its
 * own accessibility name.
 */
export function SwitchRow({ label, isOn, onChange }: SwitchRowProps) {
  return (
    <SettingRow label={label}>
      <Switch aria-label={label} value={isOn} onChange={onChange} />
    </SettingRow>
  );
}
