/*
 * Draws one list row as a card: picture on the left, title line and labelled fields on the right,
 * and a foot with the sheet link and the expand section. Sizes that follow the pane come from the
 * card styles, which the row works out once and hands to the picture and the fields; the rest of
 * the layout comes from the local style sheet. The row keeps no state of its own: whether it is
 * ticked is read from the item, and taps go out through the callbacks. A row with swipe actions is
 * the same card inside a swipe cell.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { withoutColon } from '@client/base/util/appUtils';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { scrollBarWidth } from '@client/vek-component/list/scrollBarWidth';
import { EText } from '@client/vek-component/text/EText';
import { memo, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ContentValue } from './ContentValue';
import { ExpandSection } from './ExpandSection';
import { ROOM_FOR_FOUR } from './factWidths';
import {
  type GoodsCardStyles,
  getGoodsCardStyles,
  scalePaneCardStyles,
  usePaneCardScale,
} from './goodsCardStyles';
import { RowBody } from './RowBody';
import { RowSwipeCell } from './RowSwipeCell';
import { StatusChips } from './StatusChips';
import type { CellAction, TableListCellItem } from './TableListCellItem';

/** Between the picture and the fields. */
const GAP = 10;
/** The most that a label takes of its line. */
const LABEL_SHARE = 0.75;

export interface TableListGoodsCellProps {
  item: TableListCellItem;
  /**
   * Tints the card with the split view's selection style and is passed on to the expand section.
   */
  selected?: boolean;
  checkbox?: boolean;
  /** Shows the goods' bill above them. */
  newStyle?: boolean;
  onClick?(): void;
  /**
   * Receives the state that the tap asks for, not the present one. The tick changes only when a
   * new item arrives with another `checked`.
   */
  onCheckedClick?(checked: boolean): void;
  onTopRightClick?(): void;
  /**
   * Takes precedence over `onActionItemClick`, which is called for a swipe action only if this one
   * is absent.
   */
  onSwipeItemClick?(item: TableListCellItem, action: CellAction): void;
  onActionItemClick?(item: TableListCellItem, action: CellAction): void;
  /** Shows a link for `TableCellExpandSlide` instead of the inline table. */
  detailInSheet?: boolean;
  onExpandItemClick?(): void;
  /**
   * Called only for an item with a `screen`; without one the title has no press handler and no
   * underline.
   */
  onClickTitle?(item: TableListCellItem): void;
  /**
   * Drawn only if the item also has `haveSheet`; an empty text shows no link.
   */
  sheetText?: string;
  onSheetItemClick?(): void;
}

/** A goods row: an image beside the name and fields. */
export const TableListGoodsCell = memo(function TableListGoodsCell(props: TableListGoodsCellProps) {
  const { item, selected = false, onClickTitle, onSwipeItemClick, onCheckedClick } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const theme = useTheme();
  const scale = usePaneCardScale();
  // Recomputed only when the theme or the scale changes, so `Picture` and `Facts` get the same
  // object between renders. Outside a pane the scale is undefined and the sizes stay as they are;
  // at a scale of 0.5 the picture of 84 becomes 42.
  const card = useMemo(() => {
    const own = getGoodsCardStyles(theme);
    return scale === undefined ? own : scalePaneCardStyles(own, scale);
  }, [theme, scale]);
  // A missing `checked` counts as not ticked, so the first tap reports true.
  const isChecked = item.checked ?? false;

  // Built before the swipe actions are looked at, so that both returns below use the same element.
  // The foot is a sibling of `RowBody`, not a child: `onClick` belongs to the body alone, and the
  // links in the foot have handlers of their own.
  const cell = (
    <View style={[styles.cell, selected && getSplitStyles(theme).splitSelectedSwipeContent]}>
      <RowBody style={styles.body} onPress={props.onClick}>
        {props.newStyle && Boolean(item.headerItem?.length) && (
          <View style={styles.links}>
            {item.headerItem?.map(({ titleValue, handler }) => (
              <EText key={titleValue} style={handler ? styles.link : styles.text} onPress={handler}>
                {titleValue}
              </EText>
            ))}
          </View>
        )}
        <View style={styles.goods}>
          {props.checkbox && (
            <Pressable
              role="checkbox"
              aria-checked={isChecked}
              hitSlop={12}
              onPress={() => onCheckedClick?.(!isChecked)}
            >
              <CheckBox checked={isChecked} />
            </Pressable>
          )}
          {!item.hasCustomerInfo && <Picture item={item} card={card} />}
          <View style={styles.facts}>
            <View style={styles.titleLine}>
              <EText
                numberOfLines={2}
                style={[styles.title, card.title, item.screen && styles.leading]}
                onPress={onClickTitle && item.screen && (() => onClickTitle(item))}
              >
                {item.title}
              </EText>
              <StatusChips tags={item.tags ?? []} />
              {item.toprightTextVisible && (
                <Pressable hitSlop={12} style={styles.detail} onPress={props.onTopRightClick}>
                  <EText style={styles.link}>{item.toprightText ?? t('checkDetail')}</EText>
                  <IconFont name="open" size={14} color={theme.colors.navKeyInfoColor} />
                </Pressable>
              )}
            </View>
            <Facts item={item} card={card} />
          </View>
        </View>
      </RowBody>
      <View style={styles.foot}>
        {item.haveSheet && Boolean(props.sheetText) && (
          <Pressable role="button" hitSlop={10} style={styles.sheet} onPress={props.onSheetItemClick}>
            <EText style={styles.link}>{props.sheetText}</EText>
          </Pressable>
        )}
        <ExpandSection
          item={item}
          inSheet={props.detailInSheet}
          selected={selected}
          onExpandItemClick={props.onExpandItemClick}
        />
      </View>
    </View>
  );

  // A missing list and an empty one both give the bare card, without a swipe cell around it.
  if (!item.swipeoutItems?.length) return cell;
  // With neither callback given, `choose` is undefined and the optional call below does nothing.
  const choose = onSwipeItemClick ?? props.onActionItemClick;
  return (
    <RowSwipeCell
      rowKey={item.key}
      rightItems={item.swipeoutItems}
      onSwipeItemClick={(action) => choose?.(item, action)}
    >
      {cell}
    </RowSwipeCell>
  );
});

/**
 * Both parts get the card from the row instead of computing it, so the picture width that `Facts`
 * subtracts is the scaled one that `Picture` draws.
 */
interface CardPartProps {
  item: TableListCellItem;
  card: GoodsCardStyles;
}

/**
 * The caption lies over the lower edge of the image, across its full width, and is cut to one
 * line. `Boolean` matters in its condition: an empty string would otherwise become a child of the
 * `View`, and React Native accepts text only inside a text component.
 */
function Picture({ item, card }: CardPartProps) {
  const styles = useStyles(getStyles);
  return (
    <View>
      <ImageView
        docIDs={item.docIDs}
        docUrls={item.docUrls}
        urls={item.urls}
        index={item.docIndex}
        style={card.picture}
      />
      {Boolean(item.caption) && (
        <View style={[styles.caption, card.caption]}>
          <EText numberOfLines={1} style={[styles.captionText, card.captionText]}>
            {item.caption}
          </EText>
        </View>
      )}
    </View>
  );
}

/**
 * Lays the fields out by wrapping, without measuring them. Each takes at least half of the line,
 * or a quarter from `ROOM_FOR_FOUR` on, and grows with its content up to the whole line, which
 * pushes the next field down. Hidden fields are removed before the map, so they leave no empty
 * column. In the style arrays the later entry wins: the card's label size replaces the one in
 * `styles.text`, and the item's own styles come last and can override both.
 */
function Facts({ item, card }: CardPartProps) {
  const styles = useStyles(getStyles);
  const { space } = useTheme();
  const width = useWindowDimensions().width - scrollBarWidth();
  // What the fields have left of the line: the width less the padding on both sides, the gap and
  // the picture. For example, a width of 820 with a padding of 10 and a picture of 84 leaves 820 -
  // 20 - 10 - 84 = 706, enough for four columns, and a label may then take up to 0.75 * 706 =
  // 529.5.
  const room = width - 2 * space.hSpacingSm - GAP - Number(card.picture.width);
  return (
    <View style={[styles.content, card.content]}>
      {item.contentItems
        ?.filter(({ hide }) => !hide)
        .map((fact, index) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat, and the order is fixed
            key={index}
            style={[styles.fact, room >= ROOM_FOR_FOUR && styles.narrow, fact.wrapperStyle]}
          >
            {!fact.hideTitle && (
              <EText
                style={[
                  styles.text,
                  styles.label,
                  { maxWidth: LABEL_SHARE * room },
                  card.label,
                  fact.titleStlye,
                ]}
              >
                {withoutColon(fact.title)}
              </EText>
            )}
            <ContentValue item={fact} valueStyle={fact.isFigure ? card.important : card.value} />
          </View>
        ))}
    </View>
  );
}

/**
 * `narrow` replaces only the minimum width of `fact`, so it must come after it in the style array.
 * Labels do not shrink; the maximum width set in `Facts` is what makes a long one wrap. `facts`
 * and `title` take the space left over, which keeps the chips and the detail link at the right end
 * of the title line.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    cell: { backgroundColor: colors.primaryBackgroundColor },
    foot: { paddingHorizontal: space.hSpacingSm, paddingBottom: 10, gap: 6 },
    body: { paddingHorizontal: space.hSpacingSm, paddingTop: 10, gap: 6 },
    links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10 },
    link: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    label: { flexShrink: 0 },
    goods: { flexDirection: 'row', alignItems: 'flex-start', gap: GAP },
    facts: { flex: 1 },
    titleLine: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
    title: { flex: 1, fontWeight: '600', color: colors.primaryInfoColor },
    leading: { textDecorationLine: 'underline' },
    detail: { flexDirection: 'row', alignItems: 'center' },
    content: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', rowGap: 2 },
    fact: {
      minWidth: '50%',
      maxWidth: '100%',
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'baseline',
      columnGap: 3,
      paddingRight: 6,
    },
    narrow: { minWidth: '25%' },
    sheet: { alignSelf: 'flex-end' },
    caption: {
      position: 'absolute',
      right: 0,
      bottom: 0,
      left: 0,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.coverBackgroundColor,
    },
    captionText: { color: colors.depthBgInfoColor },
  });
