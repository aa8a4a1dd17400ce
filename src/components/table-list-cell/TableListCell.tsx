/*
 * Lays out a list row: the pressable body holds the header, the chips for tags with values and the
 * remaining fields, and an action bar follows outside it. The row first picks at most one content
 * item as its figure, then hands it to `CellHeader` and keeps it out of the fields, so it is not
 * shown twice. Actions without an icon are reached by swiping, which adds a `RowSwipeCell` around
 * the row. Checked, selected and other states come from props, and events go back to the owner
 * through callbacks.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ActionIcons, iconActions } from './ActionIcons';
import { CellContent } from './CellContent';
import { CellHeader } from './CellHeader';
import { isGiven } from './isGiven';
import { RowBody } from './RowBody';
import { RowSwipeCell } from './RowSwipeCell';
import { hasValue, isStatusChip } from './StatusChips';
import { showMoreActions, visibleActions } from './showMoreActions';
import type { CellAction, MoreAction, RowCellProps, TableListCellItem } from './TableListCellItem';

export interface TableListCellProps extends RowCellProps {
  item: TableListCellItem;
  /**
   * Receives the state the row should change to, not the one it has.
   */
  onCheckedClick?(checked: boolean): void;
  /**
   * Called for swipe actions and for the icons in the action bar alike.
   */
  onSwipeItemClick?(item: TableListCellItem, action: CellAction): void;
  onMoreActionItemClick?(action: MoreAction): void;
  onClickTitle?(item: TableListCellItem): void;
}

/** A list row: name, status chips, fields and actions. */
export const TableListCell = memo(function TableListCell(props: TableListCellProps) {
  // `memo` compares props by reference, so changing `item` in place does not redraw the row; pass
  // a new object instead.
  const { item, selected = false, disabled, checkbox = false, onClickTitle } = props;
  const { onSwipeItemClick, onCheckedClick } = props;
  const styles = useStyles(getStyles);
  const theme = useTheme();

  const items = item.contentItems ?? [];
  // The figure stands at the end of the header's first line, so it needs a visible header whose
  // end is not taken by single-line text or a check box.
  const hasPlace = item.header && !item.header.hidden && !item.header.singleLine && !checkbox;
  // The first visible item marked `isFigure` wins, and further ones stay ordinary fields. When the
  // header has no place for it, the figure stays undefined and the marked item is listed with the
  // fields as well.
  const figure = hasPlace ? items.find(({ isFigure, hide }) => isFigure && !hide) : undefined;
  // Without another text below the name, the figure's label would have a line of its own.
  const hasSecondLine = isGiven(item.header?.subTitle) || item.header?.tags?.some(isStatusChip);
  // The label then moves to `CellContent`. A row with only a name and a figure gets it there,
  // while a subtitle 'Paid' gives the header a second line, which the label shares. With `divide`
  // it stays in the header, above the dividing line.
  const hasNoteBelow = figure && !hasSecondLine && !props.divide;
  const swipeItems = (item.swipeoutItems ?? []).filter(({ iconSrc }) => !iconSrc);
  const isChecked = item.checked ?? false;

  const cell = (
    <View style={[styles.cell, props.style, selected && getSplitStyles(theme).splitSelectedSwipeContent]}>
      <RowBody disabled={disabled} style={styles.body} onPress={props.onClick}>
        <CellHeader
          item={item}
          figure={figure}
          hidesFigureNote={hasNoteBelow}
          checkbox={checkbox}
          onClickTitle={onClickTitle && (() => onClickTitle(item))}
          onCheckedClick={onCheckedClick && (() => onCheckedClick(!isChecked))}
        />
        <KeyValueChips item={item} selected={selected} />
        {props.divide && <View style={styles.line} />}
        <CellContent
          items={items.filter((each) => each !== figure)}
          figure={hasNoteBelow ? figure : undefined}
          numberOfLine={props.numberOfLine}
        />
      </RowBody>
      {!item.optionHidden && <ActionBar {...props} />}
    </View>
  );

  // Without swipe actions the row is returned bare. Gaining or losing the wrapper changes the root
  // element, so React remounts the row.
  if (!swipeItems.length) return cell;
  return (
    <RowSwipeCell
      rowKey={item.key}
      rightItems={swipeItems}
      onSwipeItemClick={(action) => onSwipeItemClick?.(item, action)}
    >
      {cell}
    </RowSwipeCell>
  );
});

/**
 * Prints tags that have a value as pairs, such as 'Size:M' before punctuation. `CellHeader` leaves
 * these tags out, so a tag appears in one place only. They remain when a check box replaces the
 * status chips.
 */
function KeyValueChips({ item, selected }: Pick<TableListCellProps, 'item' | 'selected'>) {
  const styles = useStyles(getStyles);
  const chips = (item.header?.tags ?? []).filter((tag) => hasValue(tag) && !tag.hide);
  // An empty box would still take up one `gap` in the row's body.
  if (!chips.length) return null;
  return (
    <View style={styles.chips}>
      {chips.map(({ title, value }) => (
        <EText key={title} style={[styles.chip, selected && styles.plain]}>
          {punctuatePairs(`${title}:${value}`)}
        </EText>
      ))}
    </View>
  );
}

function ActionBar({ item, ...props }: TableListCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const hasDetails = Boolean(item.expandHeaderItems?.length);
  // Actions alone are not enough: without a handler the button would open a menu whose choices do
  // nothing, so it is left out.
  const hasMore = visibleActions(item).length > 0 && Boolean(props.onMoreActionItemClick);
  // Nothing to show means no bar at all, since even an empty one would take its minimum height of
  // 36.
  if (!hasDetails && !iconActions(item).length && !hasMore) return null;
  return (
    <View style={styles.bar}>
      {hasDetails && (
        <Pressable role="button" hitSlop={10} onPress={props.onExpandItemClick}>
          <EText style={styles.link}>{t('someOneDetail', { name: t('goods') })}</EText>
        </Pressable>
      )}
      <View style={styles.icons}>
        <ActionIcons item={item} onPress={(action) => props.onSwipeItemClick?.(item, action)} />
        {hasMore && (
          <Pressable
            role="button"
            aria-label={t('more')}
            hitSlop={8}
            onPress={() => showMoreActions(item, (action) => props.onMoreActionItemClick?.(action))}
          >
            <IconFont name="more" size={24} color={colors.secondaryInfoColor} />
          </Pressable>
        )}
      </View>
    </View>
  );
}

/**
 * `icons` fills the rest of the bar and aligns its content to the end, so the buttons stay at the
 * right with or without the details link.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    cell: { backgroundColor: colors.primaryBackgroundColor },
    body: { minHeight: 60, paddingHorizontal: space.hSpacingSm, paddingVertical: 10, gap: 4 },
    line: { height: StyleSheet.hairlineWidth, marginVertical: 4, backgroundColor: colors.divideLineColor },
    chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
    chip: {
      paddingHorizontal: 4,
      borderRadius: radius.radiusXs,
      overflow: 'hidden',
      fontSize: fonts.font12,
      color: colors.secondaryInfoColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    plain: { backgroundColor: colors.transparent },
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 36,
      paddingHorizontal: space.hSpacingSm,
      paddingBottom: 6,
    },
    link: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    icons: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
  });
