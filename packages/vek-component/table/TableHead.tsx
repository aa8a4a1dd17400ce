/*
 * Renders a column title with an optional sort arrow, inside the same cell component that the body
 * uses, so both share padding and alignment. With a press handler the cell is wrapped in a button
 * that reports its selected state; otherwise it is returned bare. It keeps no sort state of its
 * own.
 */
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { TableCell } from './TableCell';
import type { Align } from './tableLayout';

const ARROWS = { up: 'sortBarArrowUp', down: 'sortBarArrowDown', both: 'sort' } as const;

interface TableHeadProps {
  title?: string;
  align?: Align;
  selected?: boolean;
  /**
   * Independent of `selected`: the arrow sets the icon's shape, while `selected` sets the colour
   * of title and icon together.
   */
  arrow?: keyof typeof ARROWS;
  style?: StyleProp<ViewStyle>;
  onPress?(): void;
}

/** A column's title. Above figures the arrow comes first, so that the title ends where they do. */
export function TableHead({ title, align = 'left', selected, arrow, style, onPress }: TableHeadProps) {
  const styles = useKitStyles(getStyles);
  const { colors, fontFunScaling } = useKitTheme();
  const color = selected ? colors.navKeyInfoColor : colors.secondaryInfoColor;
  const cell = (
    <TableCell align={align} style={style}>
      <View style={[styles.title, align === 'right' && styles.reversed]}>
        <EText numberOfLines={2} style={[styles.text, { color, textAlign: align }]}>
          {title}
        </EText>
        {arrow && <IconFont name={ARROWS[arrow]} size={fontFunScaling(11)} color={color} />}
      </View>
    </TableCell>
  );
  // Without a handler there is no button role, so the title is not announced as something to
  // press.
  if (!onPress) return cell;
  return (
    <Pressable
      role="button"
      aria-pressed={Boolean(selected)}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      onPress={onPress}
    >
      {cell}
    </Pressable>
  );
}

/**
 * The text may shrink but the icon does not, so a long title wraps or is cut before it pushes the
 * arrow out.
 */
const getStyles = ({ fonts }: KitTheme) =>
  StyleSheet.create({
    button: { flexGrow: 1 },
    pressed: { opacity: 0.7 },
    title: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 2 },
    reversed: { flexDirection: 'row-reverse' },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist },
  });
