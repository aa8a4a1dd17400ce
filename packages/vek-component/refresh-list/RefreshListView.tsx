import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import { type ComponentType, type ReactElement, type Ref, useEffect, useMemo, useRef } from 'react';
import type { ScrollViewProps, ViewStyle } from 'react-native';
import { RecycledList } from '../list/RecycledList';
import type { RowFinder } from '../list/showRow';
import { KeyboardAvoidScrollView } from '../number-keys/KeyboardAvoidScrollView';
import { ListFooter, type ListFooterTexts } from './ListFooter';
import { PullControl } from './PullControl';
import { RefreshState } from './RefreshState';

/** Scrolls a list: `scrollToOffset({ offset, animated })`. */
export type ListHandle = RowFinder &
  Pick<FlashListRef<unknown>, 'scrollToIndex' | 'scrollToEnd' | 'clearLayoutCacheOnUpdate'>;

/** Rows under a heading of their own. */
export interface ListSection<Item> {
  data: readonly Item[];
}

type Slot = ComponentType | ReactElement | null;

interface CommonProps<Item>
  extends ListFooterTexts,
    Pick<
      FlashListProps<Item>,
      'ListHeaderComponentStyle' | 'maintainVisibleContentPosition' | 'nestedScrollEnabled' | 'overrideProps'
    > {
  refreshState?: RefreshState;
  /** Called on pull-to-refresh. Without it the list cannot be pulled. */
  onHeaderRefresh?(): void;
  /** Called near the end of the list, if nothing is loading and more rows may follow. */
  onFooterRefresh?(state: RefreshState): void;
  /** The distance from the end, in multiples of the list's height. */
  onEndReachedThreshold?: number;
  keyExtractor?(item: Item, index: number): string;
  ListHeaderComponent?: Slot;
  ListEmptyComponent?: Slot;
  /** Wraps the paging footer. */
  wrapFooter?(footer: ReactElement): ReactElement;
  ItemSeparatorComponent?: ComponentType<{ leadingItem?: unknown }>;
  /** Rows of different types are recycled separately. */
  getItemType?(item: Item): string;
  /** What `renderItem` reads besides the item. */
  extraData?: unknown;
  contentContainerStyle?: ViewStyle;
  style?: ViewStyle;
  keyboardShouldPersistTaps?: ScrollViewProps['keyboardShouldPersistTaps'];
  showsVerticalScrollIndicator?: boolean;
  onScroll?: ScrollViewProps['onScroll'];
  listRef?: Ref<ListHandle>;
  /** Keeps the input that is being typed into above the number keys. */
  hasNumberInputs?: boolean;
  testID?: string;
}

export interface FlatRefreshListProps<Item> extends CommonProps<Item> {
  mode?: 'FlatList';
  data: readonly Item[];
  renderItem(info: { item: Item; index: number }): ReactElement | null;
  numColumns?: number;
  horizontal?: boolean;
}

export interface SectionRefreshListProps<Item, Section extends ListSection<Item>> extends CommonProps<Item> {
  mode: 'SectionList';
  sections: readonly Section[];
  /** `index` counts within the section. */
  renderItem(info: { item: Item; index: number; section: Section }): ReactElement | null;
  renderSectionHeader?(info: { section: Section }): ReactElement | null;
  stickySectionHeadersEnabled?: boolean;
}

interface Heading<Section> {
  headingOf: Section;
}

interface SectionRow<Item, Section> {
  item: Item;
  index: number;
  section: Section;
}

/** Flattens sections into one list: each heading, then its rows. */
function linesOf<Item, Section extends ListSection<Item>>(
  sections: readonly Section[],
  hasHeadings: boolean,
): (Heading<Section> | SectionRow<Item, Section>)[] {
  return sections.flatMap((section) => [
    ...(hasHeadings ? [{ headingOf: section }] : []),
    ...section.data.map((item, index) => ({ item, index, section })),
  ]);
}

/** A list with pull-to-refresh, paging and recycled rows. */
export function RefreshListView<Item, Section extends ListSection<Item> = ListSection<Item>>(
  props: FlatRefreshListProps<Item> | SectionRefreshListProps<Item, Section>,
) {
  if (props.mode !== 'SectionList') return <PagedList {...props} />;
  return <SectionedList {...props} />;
}

function SectionedList<Item, Section extends ListSection<Item>>(
  props: SectionRefreshListProps<Item, Section>,
) {
  const { sections, renderItem, renderSectionHeader, keyExtractor, getItemType, ...rest } = props;
  const hasHeadings = renderSectionHeader !== undefined;
  const lines = useMemo(() => linesOf<Item, Section>(sections, hasHeadings), [sections, hasHeadings]);
  return (
    <PagedList
      {...rest}
      mode="FlatList"
      data={lines}
      renderItem={({ item: line }) =>
        'headingOf' in line ? (renderSectionHeader?.({ section: line.headingOf }) ?? null) : renderItem(line)
      }
      keyExtractor={(line, position) =>
        'headingOf' in line || !keyExtractor ? `line ${position}` : keyExtractor(line.item, line.index)
      }
      getItemType={(line) => ('headingOf' in line ? 'heading' : (getItemType?.(line.item) ?? 'row'))}
      stickyHeaderIndices={
        rest.stickySectionHeadersEnabled
          ? lines.flatMap((line, position) => ('headingOf' in line ? [position] : []))
          : undefined
      }
    />
  );
}

function PagedList<Item>({
  refreshState = RefreshState.Idle,
  onHeaderRefresh,
  onFooterRefresh,
  footerNoMoreDataText,
  onEndReachedThreshold = 0.5,
  wrapFooter = (footer) => footer,
  listRef,
  hasNumberInputs,
  data,
  mode: _,
  ...rest
}: FlatRefreshListProps<Item> & Pick<FlashListProps<Item>, 'stickyHeaderIndices'>) {
  const loadMore = () => onFooterRefresh?.(RefreshState.FooterRefreshing);
  const isIdle = refreshState === RefreshState.Idle;
  /** How many rows there were when the list reported its end during a load. It reports each end only once. */
  const earlyEnd = useRef(0);
  useEffect(() => {
    if (!isIdle || !earlyEnd.current) return;
    const isStillEnd = earlyEnd.current === data.length;
    earlyEnd.current = 0;
    if (isStillEnd) loadMore();
  }, [isIdle, data.length]);
  const ref = listRef as Ref<FlashListRef<Item>>;
  const list: FlashListProps<Item> = {
    ...rest,
    data,
    refreshControl: onHeaderRefresh && (
      <PullControl refreshing={refreshState === RefreshState.HeaderRefreshing} onRefresh={onHeaderRefresh} />
    ),
    onEndReachedThreshold,
    onEndReached() {
      if (!isIdle) earlyEnd.current = data.length;
      else if (data.length) loadMore();
    },
    ListFooterComponent: data.length
      ? wrapFooter(
          <ListFooter state={refreshState} footerNoMoreDataText={footerNoMoreDataText} onRetry={loadMore} />,
        )
      : null,
  };
  return hasNumberInputs ? (
    <KeyboardAvoidScrollView {...list} listRef={ref} />
  ) : (
    <RecycledList {...list} ref={ref} />
  );
}
