/*
 * Draws the page of one bill from a `GoodsDetailStore`, which loads the bill, groups its lines by
 * style and keeps the counts and the folded styles. The page flattens the styles and their
 * unfolded lines into one list of rows. Taps and typed counts go back to the store, and the
 * observer components then draw themselves again. Until the store has a bill, a load status with a
 * retry takes the place of the list.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import type { PickingGoods } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { clipboard } from '@client/platform/clipboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { CheckTag } from '@client/vek-component/counting/CheckTag';
import { CountCell } from '@client/vek-component/counting/CountCell';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { Page } from '@client/vek-component/layout/Page';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RecycledList } from '@client/vek-component/list/RecycledList';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { batchCreatInputInfo } from '@client/vek-component/number-input/batchCreatInputInfo';
import { NumberInputProvider } from '@client/vek-component/number-input/NumberInputProvider';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import type { ReactElement } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { GoodsDetailStore, StyleSection } from './GoodsDetailStore';

interface GoodsDetailViewProps {
  title: string;
  id: Id;
  /**
   * Subclasses of the store decide the facts, the notes and the quantity shown, so this page works
   * for different kinds of bill.
   */
  store: GoodsDetailStore;
  /** The counts can be changed, as a help while goods are packed. They are never saved. */
  canCount?: boolean;
  /** Below the list. */
  foot?: ReactElement | false;
}

/**
 * A style heading or one goods line. `section` is declared as undefined on the line variant so
 * that a test of `item.section` tells the two apart for the type checker.
 */
type Row =
  | { key: string; section: StyleSection<PickingGoods> }
  | { key: string; section?: undefined; line: PickingGoods };

/** The page of a picking bill, or of a bill that sent picked goods: its facts, and its goods by style. */
export const GoodsDetailView = observer(function GoodsDetailView(props: GoodsDetailViewProps) {
  const { title, id, store, canCount = false, foot } = props;
  const styles = useStyles(getStyles);
  // `loadForm` puts the bill into the store, so only the error and the retry are taken from the
  // hook.
  const { error, reload } = useLoaded(() => store.loadForm(id), String(id));
  const { sectionList } = store;

  // Keys come from positions in `sectionList`, not in the flat list. With the first of two styles
  // folded and two lines in the second, the keys are 0, 1, 1_0 and 1_1, and unfolding the first
  // one leaves them as they are.
  const rows = sectionList.flatMap((section, index): Row[] => [
    { key: String(index), section },
    ...(store.isExpanded(section) ? section.lines.map((line, at) => ({ key: `${index}_${at}`, line })) : []),
  ]);
  // Built in each render, also before the bill has loaded, so `basicItems` has to cope with an
  // empty `formModel`. Titles serve as keys and must differ within a bill.
  const facts = (
    <View style={styles.facts}>
      {store.basicItems.map((item) => (
        <Fact key={item.title} {...item} />
      ))}
    </View>
  );

  // The facts stand above the goods on a page for reading, and below them while the user counts,
  // so that the lines come first. `sectionList` is passed as extra data because a changed count
  // yields a new one.
  return (
    <Page pageMode="safeArea" style={styles.page}>
      <NavigationHeader alwaysShowBackItem titleItem={title} />
      {store.formModel ? (
        <NumberInputProvider info={batchCreatInputInfo(sectionList, 'lines')}>
          <View style={styles.list}>
            <RecycledList
              data={rows}
              extraData={[sectionList, canCount]}
              keyExtractor={({ key }) => key}
              getItemType={({ section }) => (section ? 'style' : 'line')}
              keyboardShouldPersistTaps="handled"
              contentContainerStyle={pageColumn}
              ListHeaderComponent={
                <>
                  {!canCount && facts}
                  <EText style={styles.sums}>
                    {punctuate`${i18n.t('quantityToCheck')}：${store.shouldCheckCount}   ${i18n.t('checkedSoFar')}：${store.totalCheckCount}`}
                  </EText>
                </>
              }
              ListFooterComponent={canCount ? facts : null}
              ListEmptyComponent={<EmptyView />}
              renderItem={({ item }) =>
                item.section ? (
                  <StyleRow section={item.section} store={store} />
                ) : (
                  <LineRow rowKey={item.key} line={item.line} store={store} canCount={canCount} />
                )
              }
            />
            <View style={pageColumn}>{foot}</View>
          </View>
        </NumberInputProvider>
      ) : (
        <LoadStatus error={error} onRetry={reload} />
      )}
    </Page>
  );
});

function Fact({ title, value, needCopy }: GoodsDetailStore['basicItems'][number]) {
  // The button appears only if there is a value, so the empty fallback just satisfies the type. A
  // failed copy passes its error to the toast.
  const copy = () =>
    clipboard.copy(value ?? '').then(() => toast.show(i18n.t('copiedToClipboard')), toast.show);
  return (
    <>
      <FormEditCell
        arrowHidden
        title={title}
        value={value}
        valueAction={
          needCopy && value ? (
            <ActionButton type="filled" size="small" title={i18n.t('copy')} onPress={copy} />
          ) : undefined
        }
      />
      <DividerLineH />
    </>
  );
}

interface StyleRowProps {
  section: StyleSection<PickingGoods>;
  store: GoodsDetailStore;
}

/**
 * The heading of a style, which folds and unfolds its lines on a press. It observes the store
 * itself, since the list calls `renderItem` outside the render of the page.
 */
const StyleRow = observer(function StyleRow({ section, store }: StyleRowProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // `isAllChecked` asks for equal numbers on each line: with 4 picked, a count of 5 does not show
  // the tag.
  const { spu, totalNum, isAllChecked } = section;
  const isExpanded = store.isExpanded(section);
  return (
    <Pressable
      role="button"
      aria-expanded={isExpanded}
      style={styles.style}
      onPress={() => store.toggleExpanded(section)}
    >
      <View style={styles.names}>
        <StyleHead picture={{ docIDs: spu.fileid }} code={spu.styleCode} name={spu.styleName} />
      </View>
      {isAllChecked && <CheckTag checkStatus="check" />}
      <EText style={styles.total}>{totalNum}</EText>
      <IconFont
        name="youjiantou"
        size={16}
        color={colors.secondaryInfoColor}
        style={isExpanded && styles.turned}
      />
    </Pressable>
  );
});

interface LineRowProps {
  /**
   * The key of the list row, passed on to the count cell.
   */
  rowKey: string;
  line: PickingGoods;
  store: GoodsDetailStore;
  canCount: boolean;
}

/**
 * One colour and size of a style, either with an editable count or as plain text.
 */
const LineRow = observer(function LineRow({ rowKey, line, store, canCount }: LineRowProps) {
  const styles = useStyles(getStyles);
  // What the user typed here wins over the verified number of the bill, and without either it is
  // 0. With 3 verified and 5 typed, this is 5.
  const counted = store.countOf(line);
  // Remark and original colour and size may be empty; without the filter they would leave stray
  // separators in the joined text.
  const notes = store.notesOf(line).filter(Boolean);
  // The editable cell compares the count with the picked quantity, `actualNum`. The plain row
  // below shows `numOf` instead, which each kind of store defines.
  if (canCount) {
    return (
      <CountCell
        rowKey={rowKey}
        colorName={line.color}
        sizeName={line.size}
        notes={notes}
        planned={line.actualNum}
        counted={counted}
        onChange={(count) => store.handleCheckCountChanged(line, count)}
      />
    );
  }
  // A missing colour or size is dropped together with its slash, so a line with only a size shows
  // just that.
  return (
    <View style={styles.line}>
      <View style={styles.names}>
        <EText style={styles.sku}>{[line.color, line.size].filter(Boolean).join(' / ')}</EText>
        {notes.length > 0 && <EText style={styles.note}>{notes.join(' · ')}</EText>}
      </View>
      <EText style={styles.note}>{`${i18n.t('checkedSoFar')} ${counted}`}</EText>
      <EText style={styles.total}>{store.numOf(line)}</EText>
    </View>
  );
});

/**
 * Shared by the page and both kinds of row. Figures use digits of equal width and totals a minimum
 * width with right alignment, so the numbers line up from row to row. `turned` rotates the arrow
 * of an unfolded style by a quarter turn.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { backgroundColor: colors.primaryGroupBackgroundColor },
    list: { flex: 1 },
    facts: { marginVertical: 8, backgroundColor: colors.primaryBackgroundColor },
    sums: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    style: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    names: { flex: 1 },
    line: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    sku: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    total: {
      minWidth: 44,
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    turned: { transform: [{ rotate: '90deg' }] },
  });
