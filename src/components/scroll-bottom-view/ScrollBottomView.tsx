import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { textWidth, widestWord } from '@client/base/theme/fitText';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useRef, useState } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View } from 'react-native';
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
  /** Lets the page make space for the expanded bar. */
  onChange?(unfolded: boolean): void;
}

const FOLDED = 44;
const ROW = 34;
const MOST_ROWS = 6;
const COLUMNS = 2;
const ICON = 20;
const GAP = 8;
const SUM_GAP = 4;
/** The minimum scale, for when even the unscaled sizes are too wide. */
const SMALLEST_SCALE = 0.8;

export const keyOfSum = ({ id, title }: BottomItem, index: number) =>
  id === undefined ? `idx:${index}:${title}` : `id:${id}`;

const figureOf = ({ titleValue = '' }: BottomItem) => numberUtil.toThousands(titleValue);

/** A title may wrap between words; a figure is never cut. */
const leastWidth = (item: BottomItem, { sizeAssist, sizeSum }: Theme['fonts'], scale: number) =>
  widestWord(item.title, sizeAssist * scale) + SUM_GAP + textWidth(figureOf(item), sizeSum * scale);

/** The largest scale at which the sums fit on one line. */
function useLineScale(items: readonly BottomItem[], hasIcon: boolean): number {
  const { fonts, space, fontScaleFactor } = useTheme();
  const { width } = useWindowDimensions();
  const room = width - 2 * space.hSpacingSm - (hasIcon ? ICON + GAP : 0);
  const fits = (scale: number) =>
    items.reduce((sum, item) => sum + GAP + leastWidth(item, fonts, scale), -GAP) <= room;
  return [fontScaleFactor, 1].find(fits) ?? SMALLEST_SCALE;
}

/** The sums below a list: the first few on one line, or all of them when expanded. */
export function ScrollBottomView({ items, onChange }: ScrollBottomViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fontFunScaling, fontScaleFactor } = useTheme();
  const [unfolded, setUnfolded] = useState(false);
  const shown = items.filter(({ hide }) => !hide);
  const isFoldable = shown.length > COLUMNS;
  const inLine = shown.slice(0, COLUMNS);
  const scale = useLineScale(inLine, isFoldable);
  const rows = Math.min(MOST_ROWS, Math.ceil(shown.length / COLUMNS));
  const folded = fontFunScaling(FOLDED);
  const full = folded + fontFunScaling(rows * ROW);
  const height = useRef(new Animated.Value(folded)).current;
  const isMoving = useRef(false);

  function move(toValue: number, onEnd?: () => void) {
    isMoving.current = true;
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
    if (isMoving.current) return;
    if (unfolded) {
      move(folded, () => {
        setUnfolded(false);
        onChange?.(false);
      });
    } else {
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
            <Sum key={keyOfSum(item, index)} item={item} scale={scale} isLast={index === COLUMNS - 1} />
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
            <View key={keyOfSum(item, index)} style={[styles.cell, { minHeight: fontFunScaling(ROW) }]}>
              <Sum item={item} scale={fontScaleFactor} />
            </View>
          ))}
        </ScrollView>
      )}
    </Animated.View>
  );
}

function Sum({ item, scale, isLast }: { item: BottomItem; scale: number; isLast?: boolean }) {
  const styles = useStyles(getStyles);
  const { fonts } = useTheme();
  return (
    <View style={[styles.sum, isLast && styles.last, { minWidth: leastWidth(item, fonts, scale) }]}>
      <EText disableScale numberOfLines={2} style={[styles.title, { fontSize: fonts.sizeAssist * scale }]}>
        {item.title}
      </EText>
      <EText disableScale numberOfLines={1} style={[styles.value, { fontSize: fonts.sizeSum * scale }]}>
        {figureOf(item)}
      </EText>
    </View>
  );
}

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
    title: { flexShrink: 1, color: colors.secondaryInfoColor },
    heading: { flex: 1, fontSize: fonts.sizeAssist },
    value: { flexShrink: 0, fontWeight: '600', color: colors.primaryInfoColor },
    all: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.hSpacingSm },
    cell: { width: `${100 / COLUMNS}%`, justifyContent: 'center', paddingRight: 8 },
  });
