/*
 * Draws the rows of a LineChoice in one recycled list and turns presses and typed numbers into
 * calls on it. LineChoiceList picks a group, header or line row for each entry of choice.rows. The
 * rows read marks, quantities and folding from the choice during their own render and keep no
 * copy, and as observers they can render again without the list. What the page passes in reaches
 * them through useStableOptions, which keeps one object across renders. Steps and typed numbers
 * return the refused lines, which report hands to onRefused.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useCallback, useMemo, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { CheckBox } from '../controls/CheckBox';
import { IconFont } from '../icon/IconFont';
import { FREE_POSITION } from '../list/RecycledList';
import { RefreshList } from '../refresh-list/RefreshList';
import { type FlatRefreshListProps, RefreshListView } from '../refresh-list/RefreshListView';
import type { Pagination } from '../refresh-list/usePaging';
import { type ChoiceRow, type LineChoice, type LineGroup, linesOf, type RefusedLines } from './LineChoice';
import { SkuListItem, type SkuListItemProps, type SkuTexts } from './SkuListItem';

interface RowOptions<Line, Head> {
  /** What a group's row shows between its check box and its fold button. */
  renderHead(head: Head, level: number): ReactElement;
  titles: SkuTexts;
  /** Must read what changes from the line or from observable state. */
  lineProps(
    line: Line,
  ): Pick<SkuListItemProps, 'textAttr' | 'remark' | 'replenishFlag' | 'isChangeSku' | 'onClickStyleName'>;
  /** Called when a step or a typed number was refused, or cut. */
  onRefused?(refused: RefusedLines<Line>, isTyped: boolean): void;
  /** Lines are only checked; their quantities can't be changed. */
  isReadOnly?: boolean;
  /** Called for a press on the texts of a line, or of the header above lines. */
  onPressTexts?(line?: Line): void;
}

type ListProps<Line, Head> = Pick<
  FlatRefreshListProps<ChoiceRow<Line, Head>>,
  | 'refreshState'
  | 'onHeaderRefresh'
  | 'onFooterRefresh'
  | 'ListHeaderComponent'
  | 'ListEmptyComponent'
  | 'listRef'
>;

interface LineChoiceListProps<Line, Head> extends RowOptions<Line, Head>, ListProps<Line, Head> {
  choice: LineChoice<Line, Head>;
  /** The paging of a `RefreshListStore`, in place of the callbacks for loading. */
  pagination?: Pagination;
}

/**
 * Keys must be unique in the list. They also serve as field key and test ID of a row's stepper,
 * such as line_M or header_1.
 */
const keyOf = ({ key }: { key: string }) => key;
/**
 * Gives the type of a row, so that recycling can keep groups, headers and lines apart.
 */
const typeOf = ({ type }: { type: string }) => type;

/** Groups, styles and lines in one recycled list, in which lines are checked and get quantities. */
export const LineChoiceList = observer(function LineChoiceList<Line, Head>({
  choice,
  renderHead,
  titles,
  lineProps,
  onRefused,
  isReadOnly,
  onPressTexts,
  pagination,
  ...list
}: LineChoiceListProps<Line, Head>) {
  const options = useStableOptions({
    renderHead,
    titles,
    lineProps,
    onRefused,
    isReadOnly,
    onPressTexts,
  });
  const renderItem = useCallback(
    ({ item: row }: { item: ChoiceRow<Line, Head> }) => {
      // Whatever is neither group nor line falls through to HeaderRow, so a new row type needs its
      // own branch above that return.
      if (row.type === 'group')
        return <GroupRow {...{ choice, options }} group={row.group} level={row.level} />;
      if (row.type === 'line') return <LineRow {...{ choice, options }} line={row.line} rowKey={row.key} />;
      return <HeaderRow {...{ choice, options }} group={row.group} rowKey={row.key} />;
    },
    [choice, options],
  );
  const rows = {
    hasNumberInputs: true,
    data: choice.rows,
    keyExtractor: keyOf,
    getItemType: typeOf,
    renderItem,
  };
  if (!pagination)
    return (
      <RefreshListView<ChoiceRow<Line, Head>>
        {...list}
        {...rows}
        // After a search, pages scroll to the top. A list that also followed its former first row would show nothing there.
        maintainVisibleContentPosition={FREE_POSITION}
      />
    );
  // Loading comes from pagination here, so refreshState and the callbacks for header and footer
  // refresh have no effect in this branch.
  const { ListHeaderComponent, ListEmptyComponent } = list;
  return (
    <RefreshList<ChoiceRow<Line, Head>>
      initFetch
      pagination={pagination}
      ListHeaderComponent={ListHeaderComponent}
      ListEmptyComponent={ListEmptyComponent}
      {...rows}
    />
  );
});

/** Callbacks that keep their identity, so that a render of the page skips the rows. */
function useStableOptions<Line, Head>(options: RowOptions<Line, Head>): RowOptions<Line, Head> {
  // Holds the options of the latest render. The callbacks below look them up when called, so a
  // page can pass new inline functions each time without changing what the rows receive.
  const latest = useRef(options);
  latest.current = options;
  // Compares titles by content: a new { sizeName: 'Size' } object gives the same string, so the
  // memo holds. The parsed copy lacks keys whose value is undefined.
  const titles = JSON.stringify(options.titles);
  const { isReadOnly } = options;
  // Rows test whether onPressTexts exists before they pass a handler on, so its presence, unlike
  // its identity, has to rebuild the options.
  const hasPress = Boolean(options.onPressTexts);
  return useMemo(
    () => ({
      titles: JSON.parse(titles),
      renderHead: (head, level) => latest.current.renderHead(head, level),
      // Runs inside LineRow's render, so MobX tracks the observable values it reads for that row.
      lineProps: (line) => latest.current.lineProps(line),
      onRefused: (refused, isTyped) => latest.current.onRefused?.(refused, isTyped),
      isReadOnly,
      ...(hasPress && { onPressTexts: (line?: Line) => latest.current.onPressTexts?.(line) }),
    }),
    [titles, isReadOnly, hasPress],
  );
}

interface RowProps<Line, Head> {
  choice: LineChoice<Line, Head>;
  options: RowOptions<Line, Head>;
}

const GroupRow = observer(function GroupRow<Line, Head>({
  choice,
  options,
  group,
  level,
}: RowProps<Line, Head> & { group: LineGroup<Line, Head>; level: number }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const lines = linesOf([group]);
  // Compared with true below: with any other mark a press checks the lines, and with true it
  // unchecks them.
  const mark = choice.markOf(lines);
  const isOpen = choice.isOpen(group);
  // One checkable line is enough. With none, the box is hidden and disabled, but its column stays,
  // so that the head keeps its position.
  const canCheck = lines.some((line) => choice.canCheck(line));
  return (
    <View style={[styles.group, level === 0 && styles.topGroup]}>
      <Pressable
        role="checkbox"
        aria-label={t('selectAll')}
        aria-checked={mark}
        disabled={!canCheck}
        hitSlop={{ left: 10 }}
        style={styles.check}
        onPress={() => choice.check(lines, mark !== true, 'group')}
      >
        {canCheck && <CheckBox size={18} checked={mark} />}
      </Pressable>
      <View style={styles.head}>{options.renderHead(group.head, level)}</View>
      <Pressable
        role="button"
        aria-label={isOpen ? t('packUp') : t('expand')}
        aria-expanded={isOpen}
        hitSlop={{ right: 10 }}
        style={styles.fold}
        onPress={() => choice.setOpen(group, !isOpen)}
      >
        <View style={isOpen && styles.upsideDown}>
          <IconFont name="unfold" size={18} color={colors.arrowBackgroundColor} />
        </View>
      </Pressable>
    </View>
  );
});

const HeaderRow = observer(function HeaderRow<Line, Head>({
  choice,
  options,
  group,
  rowKey,
}: RowProps<Line, Head> & { group: LineGroup<Line, Head>; rowKey: string }) {
  const lines = group.lines ?? [];
  // Wrapped when passed on, so that the handler is called without a line; passed directly, it
  // could take the press event for one.
  const { onPressTexts, isReadOnly } = options;
  return (
    <SkuListItem
      isHeader
      canEdit
      onPressTexts={onPressTexts && (() => onPressTexts())}
      rowKey={rowKey}
      textAttr={options.titles}
      checkOptions={{ checked: false }}
      valueChangeOptions={
        isReadOnly
          ? undefined
          : {
              onChange: (step) => report(choice.step(lines, step, true), false, options),
              onValueTyped: (text) => report(choice.type(lines, text, true), true, options),
            }
      }
    />
  );
});

const LineRow = observer(function LineRow<Line, Head>({
  choice,
  options,
  line,
  rowKey,
}: RowProps<Line, Head> & { line: Line; rowKey: string }) {
  // Read once for both the mark and the press, which sets the opposite. onCheck is left out for a
  // line that can't be checked, and SkuListItem then hides the box.
  const isChecked = choice.isChecked(line);
  const { onPressTexts, isReadOnly } = options;
  return (
    <SkuListItem
      canEdit
      onPressTexts={onPressTexts && (() => onPressTexts(line))}
      rowKey={rowKey}
      {...options.lineProps(line)}
      checkOptions={{
        checked: isChecked,
        ...(choice.canCheck(line) && { onCheck: () => choice.check([line], !isChecked) }),
      }}
      valueChangeOptions={
        isReadOnly
          ? undefined
          : {
              value: choice.quantityOf(line),
              onChange: (step) => report(choice.step([line], step), false, options),
              onValueTyped: (text) => report(choice.type([line], text), true, options),
            }
      }
    />
  );
});

function report<Line, Head>(
  refused: RefusedLines<Line>,
  isTyped: boolean,
  { onRefused }: RowOptions<Line, Head>,
) {
  // Silent when nothing was refused. With a highest of 2, a typed 5 comes back in tooHigh and is
  // reported with isTyped true; a step passes false.
  if (refused.tooHigh.length || refused.tooLow.length) onRefused?.(refused, isTyped);
}

/**
 * The check column is 24 wide with the same side padding as in SkuListItem, so the boxes of groups
 * and lines stand in one column. Check and fold share the row's least height of 44, which gives
 * them a tall press area.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    group: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    topGroup: { marginTop: 8 },
    check: { width: 24, minHeight: 44, justifyContent: 'center' },
    head: { flex: 1, paddingVertical: 4 },
    fold: { width: 34, minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
    upsideDown: { transform: [{ scaleY: -1 }] },
  });
