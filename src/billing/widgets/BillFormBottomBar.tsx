import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Button, type ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface SumItem {
  title: string;
  value: string | number;
  titleTextStyle?: StyleProp<TextStyle>;
  valueTextStyle?: StyleProp<TextStyle>;
}

/** A press handler that returns a promise keeps its button busy until the promise settles. */
export interface BillFormBottomBarProps {
  /** One line of sums per group. */
  items?: readonly (readonly SumItem[])[];
  leftComponent?: ReactNode;
  confirmTitle?: string;
  onConfimClick?(): unknown;
  /** The main button is hidden when either is false. */
  showConfirm?: boolean;
  isShowAdd?: boolean;
  isShowFinished?: boolean;
  finishTitle?: string;
  onFinishConfimClick?(): unknown;
  /** The second finish button is shown when it has a title. */
  secondFinishTitle?: string;
  onsecondFinishConfimClick?(): unknown;
  secondFinishStyle?: StyleProp<ViewStyle>;
  secondFinishTextStyle?: StyleProp<TextStyle>;
  /** Several buttons stand beside the sums instead of below them. */
  isPad?: boolean;
}

/** The last button is the accent one. */
function buttonsOf(props: BillFormBottomBarProps): ButtonProps[] {
  const { showConfirm = true, isShowAdd = true } = props;
  const buttons = [
    {
      text: props.secondFinishTitle ?? '',
      onPress: props.onsecondFinishConfimClick,
      style: props.secondFinishStyle,
      textStyle: props.secondFinishTextStyle,
    },
    { text: (props.isShowFinished && props.finishTitle) || '', onPress: props.onFinishConfimClick },
    { text: (showConfirm && isShowAdd && props.confirmTitle) || '', onPress: props.onConfimClick },
  ].filter(({ text }) => text);
  return buttons.map((button, index) => ({
    ...button,
    kind: index === buttons.length - 1 ? 'main' : 'second',
  }));
}

/** The sums and the buttons at the foot of a bill form or a goods picker. */
export function BillFormBottomBar(props: BillFormBottomBarProps) {
  const styles = useStyles(getStyles);
  const buttons = buttonsOf(props);
  const isStacked = buttons.length > 1 && !props.isPad;
  return (
    <FootBar>
      <View style={[styles.row, isStacked && styles.shortRow]}>
        {props.leftComponent}
        <SumGroups items={props.items} />
        {!isStacked &&
          buttons.map((button) => (
            <Button key={button.text} {...button} style={[styles.button, button.style]} />
          ))}
      </View>
      {isStacked && <ButtonRow buttons={buttons} />}
    </FootBar>
  );
}

export function SumGroups({ items = [] }: Pick<BillFormBottomBarProps, 'items'>) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.sums}>
      {items.map((group, line) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a group has no identity but its position
        <View key={line} style={styles.group}>
          {group.map(({ title, value, titleTextStyle, valueTextStyle }, position) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a title may contain a changing figure
            <View key={position} style={styles.item}>
              <EText style={[styles.title, titleTextStyle]}>{title}</EText>
              <EText style={[styles.value, valueTextStyle]}>{value}</EText>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
    shortRow: { minHeight: 0, marginBottom: 8 },
    sums: { flex: 1 },
    group: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
    item: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
    title: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
    value: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    button: { minWidth: 128 },
  });
