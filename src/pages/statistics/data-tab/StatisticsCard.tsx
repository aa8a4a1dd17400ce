/*
 * Draws a card with a header, a grid of items and a help icon, and reports presses to its owner
 * through onCardClick. The items are split in two: those without a navigateKey lie inside the main
 * pressable and share the card's own key, while the others get a pressable of their own. Item then
 * picks the layout by type, and the large figures receive one common list of the card's values.
 * The card keeps no state; whether it reacts to presses follows from its id and disablePress.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CentredFigure } from './CentredFigure';
import { type CardItem, CardItemType } from './cardItems';

/**
 * Also the top offset of a figure placed beside the first one, so that it starts right below the
 * header. Both uses have to change together.
 */
const HEADER_HEIGHT = 44;

interface StatisticsCardProps {
  title: string;
  /** Shown by a help icon. */
  explain?: string;
  itemList: readonly CardItem[];
  /** The card can be pressed only if it has one. */
  id?: string;
  /**
   * Handed to onCardClick with the id when the main part is pressed. An item with its own
   * navigateKey sends that one instead.
   */
  navigateKey?: string;
  /**
   * Switches off the items with their own page, too, while the help icon can still be pressed.
   */
  disablePress?: boolean;
  onCardClick?(id: string, navigateKey: string): void;
}

/** A card of figures, which opens the report behind them. */
export function StatisticsCard({
  title,
  explain = '',
  itemList,
  id = '',
  navigateKey = '',
  disablePress = false,
  onCardClick,
}: StatisticsCardProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fontScaleFactor } = useTheme();
  const isDisabled = !id || disablePress;
  // Collected before the items are split by navigateKey, so that figures in different pressables
  // still get the same neighbours.
  const values = itemList.flatMap(valuesOf);
  // An item without a key falls back to its title as the React key, so such titles must differ
  // within a card.
  const renderItem = (item: CardItem) => (
    <View key={item.key ?? item.title} style={isWide(item) ? styles.wide : styles.half}>
      <Item item={item} neighbours={values} />
    </View>
  );
  // The pressables of items with their own page are siblings of the main one, not children, so a
  // press there reports just the item's navigateKey. A single figure is laid over the free right
  // half of the first row; it comes later in the tree and so lies above the main pressable. A wide
  // item simply follows in the normal flow.
  return (
    <View style={styles.card}>
      <Pressable
        role={isDisabled ? undefined : 'button'}
        testID={id && `stats_card_${id}`}
        disabled={isDisabled}
        style={({ pressed }) => pressed && styles.pressed}
        onPress={() => onCardClick?.(id, navigateKey)}
      >
        <View style={styles.header}>
          <View style={styles.bar} />
          <EText style={styles.title}>{title}</EText>
        </View>
        <View style={styles.items}>{itemList.filter((item) => !item.navigateKey).map(renderItem)}</View>
      </Pressable>
      {itemList.map(
        (item) =>
          item.navigateKey && (
            <Pressable
              key={item.navigateKey}
              role="button"
              testID={`stats_card_${id}_${item.navigateKey}`}
              disabled={isDisabled}
              style={({ pressed }) => [
                isWide(item) ? styles.ownPage : styles.beside,
                pressed && styles.pressed,
              ]}
              onPress={() => onCardClick?.(id, item.navigateKey!)}
            >
              {isWide(item) ? renderItem(item) : <Item item={item} neighbours={values} />}
            </Pressable>
          ),
      )}
      <Pressable
        role="button"
        aria-label={t('instructions')}
        style={styles.help}
        onPress={() => alertHelper.alertWithTitle(t('instructions'), explain)}
      >
        <IconFont name="shuoming" size={16 * fontScaleFactor} color={colors.secondaryInfoColor} />
      </Pressable>
    </View>
  );
}

/**
 * An item without a type counts as a single figure and, like lines, takes half the width.
 */
const isWide = ({ type }: CardItem) => type === CardItemType.band || type === CardItemType.figures;

/** The values that are shown as large figures. */
function valuesOf({ type, value = '', data = [] }: CardItem): string[] {
  // Lines are drawn in small text without CentredFigure, so they have no part in the common list.
  if (type === CardItemType.lines) return [];
  // A band without a value of its own and with data of "5" and "7" gives an empty text, "5" and
  // "7". One level of data is read, as deep as Item draws it.
  return [value, ...data.map((one) => one.value ?? '')];
}

function Item({ item, neighbours }: { item: CardItem; neighbours: readonly string[] }) {
  const styles = useStyles(getStyles);
  const { type, data = [] } = item;
  // The lines are returned without a wrapper, since the caller's view already surrounds them.
  // Their titles serve as keys and must be distinct.
  if (type === CardItemType.lines) {
    return data.map(({ title, value }) => (
      <View key={title} style={styles.line}>
        <EText style={styles.label}>{title}</EText>
        <EText style={styles.lineValue}>{value}</EText>
      </View>
    ));
  }
  // Two figures fit in a row and a third wraps onto the next.
  if (isWide(item)) {
    return (
      <View style={styles.row}>
        {data.map((one) => (
          <View key={one.title} style={styles.half}>
            <CentredFigure title={one.title} value={one.value} desc={one.desc} neighbours={neighbours} />
          </View>
        ))}
      </View>
    );
  }
  return <CentredFigure title={item.title} value={item.value} desc={item.desc} neighbours={neighbours} />;
}

/**
 * The header's right padding equals the width of the help icon, which is out of the flow and would
 * otherwise cover the end of a long title.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      flexGrow: 1,
      paddingBottom: 12,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.cardBackgroundColor,
    },
    header: {
      minHeight: HEADER_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingLeft: space.hSpacingSm,
      paddingRight: 44,
    },
    bar: { width: 3, height: 14, borderRadius: 2, backgroundColor: colors.primaryThemeColor },
    title: { fontSize: fonts.sizeBase, fontWeight: '700', color: colors.primaryInfoColor },
    help: {
      position: 'absolute',
      right: 0,
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
    },
    items: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', rowGap: 12 },
    ownPage: { marginTop: 12 },
    beside: { position: 'absolute', top: HEADER_HEIGHT, right: 0, width: '50%' },
    pressed: { opacity: 0.6 },
    half: { width: '50%' },
    wide: { width: '100%' },
    row: { flexDirection: 'row', flexWrap: 'wrap' },
    label: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    line: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      gap: 8,
      paddingVertical: 4,
      paddingHorizontal: space.hSpacingSm,
    },
    lineValue: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
  });
