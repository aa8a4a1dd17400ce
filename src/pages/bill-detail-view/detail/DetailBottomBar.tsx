/*
 * Draws the bar at the foot of the bill page, with icon buttons on the left and text buttons on
 * the right. The caller decides which buttons exist and in what order; a press is reported as the
 * button's key through the single `onPress`. With no buttons on either side the bar is not
 * rendered.
 */
import { fitText } from '@client/base/theme/fitText';
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillButton } from './billButtons';

/**
 * `satisfies` checks that each value is a known glyph name yet keeps the exact keys, from which
 * `IconKey` is derived. A new icon button therefore starts with an entry here.
 */
const ICONS = { more: 'more', remark: 'edit', logistics: 'truck' } satisfies Record<string, GlyphName>;

type IconKey = keyof typeof ICONS;
/**
 * Print and share have no icon, so the types admit them only among the right-hand buttons.
 */
type BarKey = IconKey | 'print' | 'share';

interface DetailBottomBarProps {
  btns: readonly BillButton<IconKey>[];
  rightBtns: readonly BillButton<BarKey>[];
  onPress(key: BarKey): void;
}

/**
 * The key is part of the test id, so 'print' becomes 'bill_detail_print_btn' and renaming a key
 * changes the id.
 */
const testIdOf = (key: string) => `bill_detail_${key}_btn`;

export function DetailBottomBar({ btns, rightBtns, onPress }: DetailBottomBarProps) {
  const { colors, isPadLayout } = useTheme();
  const styles = useStyles(getStyles);
  // Must stay below the hooks, which have to run in the same order on each render.
  if (!btns.length && !rightBtns.length) return null;
  // Gives the right-hand buttons one common size, the smallest that any title needs: fits of 15
  // and 13 make both 13. Without such buttons `Math.min` returns Infinity, but then no button uses
  // it.
  const textSize = Math.min(
    ...rightBtns.map(({ title }) => fitText(title, isPadLayout() ? 120 : 80, [15, 13]).fontSize),
  );
  return (
    <FootBar>
      <View style={styles.bar}>
        <View style={styles.icons}>
          {btns.map(({ key, title }) => (
            <ThrottleButton
              key={key}
              testID={testIdOf(key)}
              style={[styles.icon, title.includes(' ') && styles.wrapping]}
              onPress={() => onPress(key)}
            >
              <IconFont name={ICONS[key]} size={20} color={colors.primaryInfoColor} />
              <EText disableScale numberOfLines={2} style={styles.caption}>
                {title}
              </EText>
            </ThrottleButton>
          ))}
        </View>
        <View style={styles.buttons}>
          {rightBtns.map(({ key, title }) => (
            <Button
              key={key}
              kind={key === 'print' ? 'second' : 'main'}
              text={title}
              textSize={textSize}
              testID={testIdOf(key)}
              style={styles.button}
              onPress={() => onPress(key)}
            />
          ))}
        </View>
      </View>
    </FootBar>
  );
}

/**
 * `wrapping` is applied to titles with a space: on a phone the 72 limit makes a long caption break
 * into its two permitted lines, while the pad layout sets no limit.
 */
const getStyles = ({ colors, fonts, isPadLayout }: Theme) =>
  StyleSheet.create({
    // On a small phone the buttons get a line of their own.
    bar: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
    icons: { flexGrow: 1, flexDirection: 'row', marginLeft: -8 },
    buttons: { marginLeft: 'auto', flexDirection: 'row', gap: 6 },
    icon: {
      minWidth: isPadLayout() ? 72 : 44,
      minHeight: 44,
      paddingHorizontal: 4,
      paddingTop: 3,
      alignItems: 'center',
    },
    wrapping: { maxWidth: isPadLayout() ? undefined : 72 },
    caption: { textAlign: 'center', fontSize: fonts.sizeIcontext, color: colors.secondaryInfoColor },
    button: { minWidth: isPadLayout() ? 120 : 64, paddingHorizontal: 8 },
  });
