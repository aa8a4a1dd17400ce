/*
 * Renders one switch for a whole group and a round checkbox for each member. It keeps no values of
 * its own: the marks follow from the members passed in, and a press only reports the wanted value.
 * The parent has to store that value and pass the members in again before anything changes on the
 * screen.
 */
import { Switch } from '@client/ui/switch/Switch';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface Member {
  /**
   * Must be unique within the group, as it is also the React key of the row.
   */
  key: string;
  title: string;
  /**
   * A missing value counts as off, so the first press on such a member reports true.
   */
  value?: boolean;
}

interface FormEditMutiViewProps {
  title: string;
  /** The members of the group. */
  subTitle: readonly Member[];
  /**
   * Gets the wanted state for the whole group. Applying it to the members is the caller's task.
   */
  onValueClick(isOn: boolean): void;
  /** Receives the member with its new value. */
  onSubValueClick(member: Required<Member>): void;
}

/** A switch for a group, above one row per member. The switch is on while any member is. */
export function FormEditMutiView({ title, subTitle, onValueClick, onSubValueClick }: FormEditMutiViewProps) {
  const styles = useStyles(getStyles);
  // Values of false, true and undefined give an on switch. A group without members gives an off
  // one.
  const isOn = subTitle.some(({ value }) => value);
  return (
    <View>
      <FormEditCell
        arrowHidden
        warpStyle={styles.cell}
        title={title}
        titleBoxStyle={styles.title}
        value={<Switch accessibilityLabel={title} value={isOn} onChange={onValueClick} />}
      />
      {subTitle.map((member) => (
        <FormEditCell
          key={member.key}
          arrowHidden
          warpStyle={styles.cell}
          title={member.title}
          titleBoxStyle={[styles.title, styles.indented]}
          value={
            <Pressable
              role="checkbox"
              aria-checked={Boolean(member.value)}
              aria-label={member.title}
              style={styles.mark}
              onPress={() => onSubValueClick({ ...member, value: !member.value })}
            >
              <View style={styles.circle}>{member.value && <View style={styles.dot} />}</View>
            </Pressable>
          }
        />
      ))}
    </View>
  );
}

/**
 * Sizes depend on the device: on a pad a dot of 10 sits in a circle of 20, elsewhere a dot of 6 in
 * one of 14.
 */
function getStyles({ colors, space }: Theme) {
  const isPad = deviceInfoUtil.isPadSize();
  const round = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });
  // "as const" keeps the literal types. As plain strings the two values would not fit React
  // Native's style types.
  const centred = { alignItems: 'center', justifyContent: 'center' } as const;
  return StyleSheet.create({
    cell: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    title: { width: '70%' },
    indented: { paddingLeft: space.hSpacingMd },
    mark: { ...centred, width: 50, minHeight: isPad ? 45 : 50 },
    circle: { ...centred, ...round(isPad ? 20 : 14), borderWidth: 1, borderColor: colors.textEditableColor },
    dot: { ...round(isPad ? 10 : 6), backgroundColor: colors.tertiaryInfoColor },
  });
}
