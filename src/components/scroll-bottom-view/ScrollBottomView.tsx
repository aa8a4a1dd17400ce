import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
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
  /** The page makes room for the unfolded bar. */
  onChange?(unfolded: boolean): void;
}

const FOLDED = 44;
const ROW = 34;
const MOST_ROWS = 6;
const COLUMNS = 2;

export const keyOfSum = ({ id, title }: BottomItem, index: number) =>
  id === undefined ? `idx:${index}:${title}` : `id:${id}`;

/** The sums under a list: the first ones in a line, all of them once it is unfolded. */
export function ScrollBottomView({ items, onChange }: ScrollBottomViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fontFunScaling } = useTheme();
  const [unfolded, setUnfolded] = useState(false);
  const shown = items.filter(({ hide }) => !hide);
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
        disabled={shown.length <= COLUMNS}
        style={[styles.line, { height: folded }]}
        onPress={toggle}
      >
        {unfolded ? (
          <EText style={[styles.title, styles.heading]}>{t('total')}</EText>
        ) : (
          shown
            .slice(0, COLUMNS)
            .map((item, index) => (
              <Sum key={keyOfSum(item, index)} item={item} isLast={index === COLUMNS - 1} />
            ))
        )}
        {shown.length > COLUMNS && (
          <View style={!unfolded && styles.up}>
            <IconFont name="unfold" size={20} color={colors.secondaryInfoColor} />
          </View>
        )}
      </Pressable>
      {unfolded && (
        <ScrollView contentContainerStyle={styles.all}>
          {shown.map((item, index) => (
            <View key={keyOfSum(item, index)} style={[styles.cell, { minHeight: fontFunScaling(ROW) }]}>
              <Sum item={item} />
            </View>
          ))}
        </ScrollView>
      )}
    </Animated.View>
  );
}

function Sum({ item, isLast }: { item: BottomItem; isLast?: boolean }) {
  const styles = useStyles(getStyles);
  return (
    <View style={[styles.sum, isLast && styles.last]}>
      <EText numberOfLines={2} style={styles.title}>
        {item.title}
      </EText>
      <EText numberOfLines={1} style={styles.value}>
        {numberUtil.toThousands(item.titleValue ?? '')}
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
    line: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: space.hSpacingSm },
    up: { transform: [{ scaleY: -1 }] },
    sum: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
    last: { justifyContent: 'flex-end' },
    title: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    heading: { flex: 1 },
    value: { flexShrink: 0, fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
    all: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.hSpacingSm },
    cell: { width: `${100 / COLUMNS}%`, justifyContent: 'center', paddingRight: 8 },
  });
