/*
 * Draws two kinds of control for the bar above a list: one opens its own drop-down of titles, the
 * other only reports a press so that the caller can open something itself. Both use the same box
 * style and the same label, which keeps them alike. The label turns bold and changes colour once
 * the value differs from the default.
 */
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface BarChoiceProps {
  titles: readonly string[];
  /** The first title is the default, which also stands for -1. */
  index: number;
  testID: string;
  onOpen?(): void;
  onSelect(index: number): void;
}

/** A drop-down in the bar above a list. */
export function BarChoice({ titles, index, testID, onOpen, onSelect }: BarChoiceProps) {
  const styles = useStyles(getStyles);
  // With an index of -1 the label shows `titles[0]`, since `Math.max(0, -1)` is 0, and stays plain
  // because -1 is not above 0. An index of 2 shows `titles[2]` in bold.
  return (
    <DropDownBase
      options={titles}
      testID={testID}
      style={styles.choice}
      dropdownStyle={styles.options}
      onSelect={onSelect}
      onDropdownWillShow={() => {
        // The caller hears of the opening first; the answer is true whether or not `onOpen` was
        // given.
        onOpen?.();
        return true;
      }}
    >
      <Label title={titles[Math.max(0, index)]} isChosen={index > 0} />
    </DropDownBase>
  );
}

interface LabelProps {
  title?: string;
  /** The value differs from the default. */
  isChosen: boolean;
}

/** Looks like `BarChoice`, for a choice that opens a picker of its own. */
export function BarPicker({ onPress, testID, ...label }: LabelProps & { testID: string; onPress(): void }) {
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" testID={testID} style={styles.choice} onPress={onPress}>
      <Label {...label} />
    </Pressable>
  );
}

function Label({ title, isChosen }: LabelProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <>
      <EText numberOfLines={1} style={[styles.title, isChosen && styles.chosen]}>
        {title}
      </EText>
      <IconFont name="unfold" size={14} color={colors.secondaryInfoColor} />
    </>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    choice: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 2 },
    options: { minWidth: 240 },
    title: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    chosen: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
