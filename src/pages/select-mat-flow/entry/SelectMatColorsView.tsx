/*
 * Lists the colours of a style as chips, below a heading with a switch for picking several at
 * once. The parent owns the selection and the switch: the view only reports presses and changes,
 * and gets the new state back through its props. Each chip works out its own badge from its
 * section, and it is memoized so that a key press redraws only the chips whose props changed.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ColorSection, Sections } from '../detail/colorSections';
import { sectionTotals } from '../detail/sectionViews';
import { RepeatTag } from './RepeatTag';

interface SelectMatColorsViewProps {
  items?: Sections;
  colorPropName?: string;
  invHidden?: boolean;
  /** With it, `getGoodsStyle` tells which colours the customer has bought before. */
  isSpuColor?: boolean;
  getGoodsStyle?(section: ColorSection): boolean;
  /** Must be stable, or every chip re-renders on each key press. */
  onItemClick(section: ColorSection, index: number): void;
  mutipleEnable: boolean;
  onMutipleSwitchChanged(value: boolean): void;
  /** The chips do not scroll, because the page does. */
  isUnlimited?: boolean;
}

/**
 * Counted in characters of the string. A name of 15 is shown whole, while one of 16 is cut to its
 * first 15 and three dots.
 */
const LONGEST_NAME = 15;

/** One chip per colour, with its stock and the quantity picked of it. */
export function SelectMatColorsView({
  items = [],
  invHidden,
  onItemClick,
  ...props
}: SelectMatColorsViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // `getGoodsStyle` is called here and only its boolean result goes to the chip. A parent may
  // therefore pass a new function on each render without defeating `memo`.
  const chips = items.map((section, index) => (
    <ColorChip
      key={section.sid}
      {...{ section, index, invHidden, onItemClick }}
      isRepeat={Boolean(props.isSpuColor && props.getGoodsStyle?.(section))}
    />
  ));
  // The chips scroll within a height of 120, unless `isUnlimited` lets the list grow to its full
  // height.
  return (
    <View style={styles.view}>
      <View style={styles.heading}>
        <EText style={styles.title}>
          {props.colorPropName ?? t('color')}
          {!invHidden && <EText style={styles.small}>{` /${t('stock')}`}</EText>}
        </EText>
        <LabelledSwitch
          label={t('multiple')}
          value={props.mutipleEnable}
          onChange={props.onMutipleSwitchChanged}
        />
      </View>
      <ScrollView style={!props.isUnlimited && styles.limited} contentContainerStyle={styles.chips}>
        {chips}
      </ScrollView>
    </View>
  );
}

interface ColorChipProps extends Pick<SelectMatColorsViewProps, 'invHidden' | 'onItemClick'> {
  section: ColorSection;
  index: number;
  isRepeat: boolean;
}

/**
 * `memo` compares the props by identity, and the chip is no observer. A changed quantity or
 * selection must therefore arrive as a new `section` object, because a section changed in place
 * would leave the old badge on the screen.
 */
const ColorChip = memo(function ColorChip({
  section,
  index,
  invHidden,
  isRepeat,
  onItemClick,
}: ColorChipProps) {
  const styles = useStyles(getStyles);
  const { name, isSelected, colorInvNum = 0 } = section;
  // Rounded before it is compared with 0, so a sum that rounds to nothing shows no badge. A
  // negative sum, from returned pieces, does show one.
  const picked = numberUtil.toFixed(sectionTotals(section).num, getNumRound());
  // The `hitSlop` of 5 on each side fills the gap of 10 between two chips, so their touch areas
  // meet without overlapping. The badge comes after the repeat tag because both sit in the same
  // corner, and the later one is drawn on top.
  return (
    <Pressable
      role="button"
      aria-pressed={isSelected}
      testID={`color_${section.sid}`}
      hitSlop={5}
      style={[styles.chip, isSelected && styles.selectedChip]}
      onPress={() => onItemClick(section, index)}
    >
      <EText style={[styles.name, isSelected && styles.selectedName]}>
        {name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)}...` : name}
        {!invHidden && (
          <EText style={[styles.small, isSelected && styles.selectedName]}>{` /${colorInvNum}`}</EText>
        )}
      </EText>
      {isRepeat && <RepeatTag style={styles.corner} />}
      {picked !== 0 && (
        <EText disableScale style={[styles.corner, styles.badge]}>
          {picked}
        </EText>
      )}
    </Pressable>
  );
});

/**
 * `corner` reaches 8 above its chip. The vertical padding of 8 in `chips` keeps the first row's
 * badges from being cut off by the scroll view, and the gap of 10 keeps the badges of lower rows
 * clear of the chips above.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    view: { backgroundColor: colors.primaryBackgroundColor },
    heading: {
      minHeight: 40,
      paddingLeft: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    small: { fontSize: fonts.sizeSm, fontWeight: '400', color: colors.secondaryInfoColor },
    limited: { maxHeight: 120 },
    chips: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      gap: 10,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    chip: {
      minHeight: 34,
      minWidth: 64,
      paddingHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    selectedChip: { backgroundColor: colors.primaryThemeColor },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.secondaryInfoColor },
    selectedName: { color: colors.depthBgInfoColor },
    corner: { position: 'absolute', top: -8, right: -5 },
    badge: {
      minWidth: 18,
      paddingHorizontal: 4,
      borderRadius: 9,
      borderWidth: 1,
      borderColor: colors.primaryThemeColor,
      overflow: 'hidden',
      textAlign: 'center',
      fontSize: fonts.sizeSm,
      fontWeight: '700',
      color: colors.primaryThemeColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
