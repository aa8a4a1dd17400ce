/*
 * Draws functions as grids of icon cells inside a card, either one grid or one per labelled
 * section. Both cards hand their props to the same inner grid, which adds badges or check boxes
 * depending on which callbacks and flags are set. The grid keeps no state: it reports presses
 * through the callbacks and asks the caller what is checked. Names of neighbouring grids are
 * passed along so that separate grids settle on a common text size.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { HomeFunction } from '@/core/params/catalogues';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { FunctionCell, useCellLayout } from './FunctionCell';
import { FUNCTION_ICON_SIZE, FunctionIcon } from './FunctionIcon';
import { HomeCard } from './HomeCard';

/** `undefined` is an empty slot. */
type Slot = HomeFunction | undefined;

/**
 * Empty slots vanish from the result: a function, an empty slot and another function give two
 * names.
 */
export const namesOf = (slots: readonly Slot[]): string[] => slots.flatMap((slot) => slot?.name ?? []);

/**
 * Options common to both cards. `onCancelClick` is not among them, so the card with sections has
 * no remove badges.
 */
interface GridProps {
  /** The names that share a font size with those of this grid. */
  neighbours?: readonly string[];
  /**
   * Runs for filled slots only; the cell of an empty slot is disabled.
   */
  onItemClick?(item: HomeFunction): void;
  /** Shows an add badge on every slot. */
  onAddClick?(item: HomeFunction): void;
  /** Shows a check box on every slot, checked where `checkedJudge` returns true. */
  checkMode?: boolean;
  /**
   * Called during render for each filled slot, even without `checkMode`, so it should be quick and
   * free of side effects.
   */
  checkedJudge?(item: HomeFunction): boolean;
}

interface FunctionCardProps extends GridProps {
  title?: string;
  desc?: string;
  /**
   * An `undefined` item keeps its place in the grid. The `key` of a filled one must be unique
   * here, since it becomes the React key.
   */
  items: Slot[];
  contanierStyle?: StyleProp<ViewStyle>;
  /** Shows a remove badge on every filled slot. */
  onCancelClick?(item: HomeFunction): void;
}

function FunctionGrid({
  items,
  onItemClick,
  onAddClick,
  onCancelClick,
  checkMode,
  checkedJudge,
  neighbours = [],
}: FunctionCardProps) {
  const styles = useStyles(getStyles);
  const { colors, fontScaleFactor } = useTheme();
  const { t } = useTranslation();
  // The fallback text is also measured for the layout and read out in the badge's label.
  const nameOf = (item: Slot) => item?.name ?? t('emptySlot');
  // Neighbours only take part in the measuring and are not drawn. One long word among them can
  // shrink the text or reduce the columns here too.
  const { width, fontSize } = useCellLayout([...items.map(nameOf), ...neighbours]);
  // With a `fontScaleFactor` of 1 the badge is 14 + 2 × 3 = 20 wide, and the slop of 10 on each
  // side extends its touch area to 40. On an empty slot a press does nothing.
  const badge = (item: Slot, action: 'add' | 'delete', onPress: (item: HomeFunction) => void) => (
    <Pressable
      role="button"
      aria-label={`${t(action)} ${nameOf(item)}`}
      hitSlop={10}
      style={[styles.mark, styles.badge, action === 'add' && styles.addBadge]}
      onPress={() => item && onPress(item)}
    >
      <IconFont
        name={action === 'add' ? 'add' : 'close'}
        size={14 * fontScaleFactor}
        color={colors.primaryBackgroundColor}
      />
    </Pressable>
  );
  return (
    <View style={styles.grid}>
      {items.map((item, index) => {
        // An empty slot counts as unchecked without asking the judge, as does every slot when no
        // judge is given.
        const checked = !!item && !!checkedJudge?.(item);
        // The wrapper takes the column's width, so the cell inside fills it with 100%. Badges are
        // siblings of the cell, which keeps their presses apart from its own. Empty slots have no
        // key and fall back to their index.
        return (
          <View key={item?.key ?? index} style={{ width }}>
            <FunctionCell
              {...(checkMode && { role: 'checkbox', 'aria-checked': checked })}
              testID={item && `home_${item.key}_btn`}
              name={nameOf(item)}
              width="100%"
              fontSize={fontSize}
              disabled={!item}
              onPress={() => item && onItemClick?.(item)}
            >
              <FunctionIcon source={item?.source} />
              {checkMode && (
                <View style={[styles.mark, styles.checkBox]}>
                  <CheckBox checked={checked} size={20} />
                </View>
              )}
            </FunctionCell>
            {item && onCancelClick && badge(item, 'delete', onCancelClick)}
            {onAddClick && badge(item, 'add', onAddClick)}
          </View>
        );
      })}
    </View>
  );
}

/** A card with a grid of functions. */
export function FunctionCard(props: FunctionCardProps) {
  return (
    <HomeCard title={props.title} desc={props.desc} style={props.contanierStyle}>
      <FunctionGrid {...props} />
    </HomeCard>
  );
}

interface FunctionSectionCardProps extends GridProps {
  title?: string;
  desc?: string;
  /**
   * Titles serve as React keys, so they must differ within one card.
   */
  sections: { title: string; data: Slot[] }[];
  contanierStyles?: StyleProp<ViewStyle>;
}

/** A card with one labelled grid per section. */
export function FunctionSectionCard({
  title,
  desc,
  sections,
  contanierStyles,
  ...grid
}: FunctionSectionCardProps) {
  const styles = useStyles(getStyles);
  // Gathered over all sections, so a long name in one of them affects the text size in the others
  // as well.
  const names = sections.flatMap(({ data }) => namesOf(data));
  return (
    <HomeCard title={title} desc={desc} style={contanierStyles}>
      {sections.map((section) => (
        <View key={section.title}>
          <EText style={styles.label}>{section.title}</EText>
          <FunctionGrid {...grid} items={section.data} neighbours={names} />
        </View>
      ))}
    </HomeCard>
  );
}

/**
 * A mark starts 44 / 2 - 12 = 10 to the right of the cell's centre. The icon ends 22 from the
 * centre, so a mark 20 wide overlaps its corner by 12 and sticks out by 8.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap' },
    label: {
      paddingTop: 10,
      paddingHorizontal: 8,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
    mark: { position: 'absolute', top: 2, left: '50%', marginLeft: FUNCTION_ICON_SIZE / 2 - 12 },
    badge: { padding: 3, borderRadius: 20, backgroundColor: colors.secondaryInfoColor },
    addBadge: { backgroundColor: colors.primaryThemeColor },
    checkBox: { borderRadius: 6, backgroundColor: colors.primaryBackgroundColor },
  });
