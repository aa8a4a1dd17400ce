/*
 * Shows sums in a bar that expands with an animation. Hidden items are dropped first; the rest
 * decide whether the bar can expand, how high it gets and whether titles stand beside or above
 * their figures. That layout is measured on the folded line and then used for the expanded rows
 * too. `toggle` orders the animation, the state and the message to the page, so that there is
 * space whenever rows are visible.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { textWidth } from '@client/base/theme/fitText';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { FitText } from '@client/vek-component/text/FitText';
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, PixelRatio, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface BottomItem {
  id?: string | number;
  title: string;
  titleValue?: string | number;
  hide?: boolean;
}

interface ScrollBottomViewProps {
  items: readonly BottomItem[];
  /** Lets the page make space for the expanded bar. Keep the function stable. */
  onChange?(unfolded: boolean): void;
}

/**
 * The least height of the folded line, before font scaling. When expanded, the same line holds the
 * heading.
 */
const FOLDED = 44;
/** A title above its figure, at the system's standard text size. */
const STACKED = 40;
/**
 * The height of an expanded row whose titles stand beside the figures.
 */
const ROW = 34;
/**
 * Further rows are reached by scrolling.
 */
const MOST_ROWS = 6;
/**
 * Counts both the sums on the folded line and the cells of an expanded row.
 */
const COLUMNS = 2;
const ICON = 20;
const GAP = 8;
const SUM_GAP = 4;

/**
 * Without an id the index keeps two sums of the same title apart, as in `idx:0:Total` and
 * `idx:1:Total`. Given ids must be unique.
 */
export const keyOfSum = ({ id, title }: BottomItem, index: number) =>
  id === undefined ? `idx:${index}:${title}` : `id:${id}`;

/**
 * Used for measuring as well as for drawing, so both work with the same text.
 */
const figureOf = ({ titleValue = '' }: BottomItem) => numberUtil.toThousands(titleValue);

/** The width for the sums of one line. */
function useRoom(hasIcon: boolean): number {
  const { space } = useTheme();
  const { width } = useWindowDimensions();
  // With a width of 400, a spacing of 12 and the icon, 400 - 24 - 28 leaves 348.
  return width - 2 * space.hSpacingSm - (hasIcon ? ICON + GAP : 0);
}

/** Whether the sums fit on one line with each title beside its figure. */
function useFitsInLine(items: readonly BottomItem[], room: number): boolean {
  const { fonts, fontFunScaling } = useTheme();
  const widthOf = (item: BottomItem) =>
    fontFunScaling(textWidth(item.title, fonts.sizeAssist) + textWidth(figureOf(item), fonts.sizeSum)) +
    SUM_GAP;
  // Starting at -GAP leaves one gap fewer than there are sums: widths of 100 and 120 need -8 + 108
  // + 128 = 228.
  return items.reduce((sum, item) => sum + GAP + widthOf(item), -GAP) <= room;
}

/** The sums below a list: the first few on one line, or all of them when expanded. */
export function ScrollBottomView({ items, onChange }: ScrollBottomViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fontFunScaling } = useTheme();
  const [unfolded, setUnfolded] = useState(false);
  const shown = items.filter(({ hide }) => !hide);
  // With two sums or fewer the line shows them all, so it gets no icon and ignores presses.
  const isFoldable = shown.length > COLUMNS;
  const inLine = shown.slice(0, COLUMNS);
  const room = useRoom(isFoldable);
  const stacked = !useFitsInLine(inLine, room);
  // Half of the room without the gap: 348 gives 170. Undefined tells `Sum` to put the title beside
  // the figure.
  const titleRoom = stacked ? (room - GAP) / COLUMNS : undefined;
  // Five sums make 3 rows. Fifteen would make 8, which is cut to 6.
  const rows = Math.min(MOST_ROWS, Math.ceil(shown.length / COLUMNS));
  // Stacked texts need more height as the system's font grows: a scale of 1 gives 44, since 40 is
  // less, and 1.5 gives 60.
  const lineHeight = Math.max(FOLDED, STACKED * PixelRatio.getFontScale());
  const rowHeight = stacked ? lineHeight : ROW;
  const folded = fontFunScaling(lineHeight);
  // The heading line stays above the rows. Five sums beside their titles add 3 * 34 = 102 before
  // scaling.
  const full = folded + fontFunScaling(rows * rowHeight);
  // Kept in a ref so that a render during the animation goes on with the same value.
  const height = useRef(new Animated.Value(folded)).current;
  const isMoving = useRef(false);

  // Gives the page its space back when the bar unmounts. The cleanup also runs when `onChange`
  // changes, so an unstable function would report a folded bar while it is expanded.
  useEffect(() => () => onChange?.(false), [onChange]);

  function move(toValue: number, onEnd?: () => void) {
    isMoving.current = true;
    // The native driver cannot animate a height, so this runs in JavaScript.
    Animated.timing(height, {
      toValue,
      duration: 300,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: false,
    }).start(() => {
      isMoving.current = false;
      onEnd?.();
    });
  }

  function toggle() {
    // A press during the animation is dropped. Otherwise the end of a folding could hide the rows
    // of a bar that is expanding again.
    if (isMoving.current) return;
    if (unfolded) {
      // The rows stay mounted until the bar has closed, and only then does the page take its space
      // back.
      move(folded, () => {
        setUnfolded(false);
        onChange?.(false);
      });
    } else {
      // The other way round: the page makes space and the rows are mounted before the bar grows
      // over them.
      onChange?.(true);
      setUnfolded(true);
      move(full);
    }
  }

  return (
    <Animated.View style={[styles.bar, { height }]}>
      <Pressable
        role="button"
        aria-expanded={unfolded}
        disabled={!isFoldable}
        style={[styles.line, { height: folded }]}
        onPress={toggle}
      >
        {unfolded ? (
          <EText style={[styles.title, styles.heading]}>{t('total')}</EText>
        ) : (
          inLine.map((item, index) => (
            <Sum
              key={keyOfSum(item, index)}
              item={item}
              titleRoom={titleRoom}
              isLast={index === COLUMNS - 1}
            />
          ))
        )}
        {isFoldable && (
          <View style={!unfolded && styles.up}>
            <IconFont name="unfold" size={ICON} color={colors.secondaryInfoColor} />
          </View>
        )}
      </Pressable>
      {unfolded && (
        <ScrollView contentContainerStyle={styles.all}>
          {shown.map((item, index) => (
            <View key={keyOfSum(item, index)} style={[styles.cell, { minHeight: fontFunScaling(rowHeight) }]}>
              <Sum item={item} titleRoom={titleRoom} />
            </View>
          ))}
        </ScrollView>
      )}
    </Animated.View>
  );
}

interface SumProps {
  item: BottomItem;
  /** Puts the title above the figure, where it has this width. */
  titleRoom?: number;
  /**
   * Aligns the second sum of the folded line to the right edge. Expanded cells do not set it.
   */
  isLast?: boolean;
}

function Sum({ item, titleRoom, isLast }: SumProps) {
  const styles = useStyles(getStyles);
  const { fonts } = useTheme();
  const value = <EText style={styles.value}>{figureOf(item)}</EText>;
  if (titleRoom === undefined) {
    return (
      <View style={[styles.sum, isLast && styles.last]}>
        <EText numberOfLines={2} style={styles.title}>
          {item.title}
        </EText>
        {value}
      </View>
    );
  }
  // The title is held to one line of `titleRoom`, with a smaller font size to fall back on.
  return (
    <View style={[styles.stacked, isLast && styles.lastStacked]}>
      <FitText
        numberOfLines={1}
        width={titleRoom}
        sizes={[fonts.sizeAssist, fonts.sizeIcontext]}
        style={styles.title}
      >
        {item.title}
      </FitText>
      {value}
    </View>
  );
}

/**
 * `overflow` clips the rows while the height moves, and `up` flips the icon of the folded bar.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    bar: {
      overflow: 'hidden',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    line: { flexDirection: 'row', alignItems: 'center', gap: GAP, paddingHorizontal: space.hSpacingSm },
    up: { transform: [{ scaleY: -1 }] },
    sum: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: SUM_GAP },
    last: { justifyContent: 'flex-end' },
    stacked: { flexGrow: 1, flexShrink: 1 },
    lastStacked: { alignItems: 'flex-end' },
    title: { flexShrink: 1, maxWidth: '100%', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    heading: { flex: 1 },
    value: { flexShrink: 0, fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
    all: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.hSpacingSm },
    cell: { width: `${100 / COLUMNS}%`, justifyContent: 'center', paddingRight: 8 },
  });
