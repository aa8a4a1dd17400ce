/*
 * Renders the bill held by a CreditFormBaseStore as one recycled list. The goods are the list's
 * rows, while the figures and fields sit in its header and the charges and payments in its footer,
 * so that everything scrolls together. The store prepares the facts and masks the amounts; the
 * components here just lay them out. As an observer, the view moves from the loading rows to the
 * bill once the store's model is set.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { BillLineRecord } from '@client/contract/bills';
import { RecycledList } from '@client/vek-component/list/RecycledList';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { FactRow } from '@/components/fact-row/FactRow';
import { FigureBand } from '@/components/figure-band/FigureBand';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CreditFormBaseStore, Fact } from './CreditFormBaseStore';

/**
 * A line without a pk falls back to its position in the list, which is enough for a list that is
 * not edited here.
 */
const keyOf = ({ pk }: BillLineRecord, index: number) => pk ?? String(index);

/**
 * Returns the bare rows without a wrapper, so the surrounding block decides the spacing. An empty
 * list renders nothing.
 */
const Facts = ({ facts }: { facts: readonly Fact[] }) =>
  facts.map(({ title, value }) => <FactRow key={title} title={title} value={value} />);

/** One bill of a statement: its sums and fields, its goods, and what was charged and paid besides. */
export const CreditFormView = observer(function CreditFormView({ store }: { store: CreditFormBaseStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { model: bill } = store;
  // The model is undefined until the first load succeeds. The returns below rely on this check,
  // since the store's methods need a bill.
  if (!bill) return <LoadingRows />;
  // Computed once, for both the rows and the check that hides the goods heading when the bill has
  // charges only.
  const lines = store.linesOf(bill);
  // FigureBand expects a label where a Fact has a title.
  const figures = store.figuresOf(bill).map(({ title: label, value }) => ({ label, value }));

  return (
    <RecycledList
      data={lines}
      keyExtractor={keyOf}
      renderItem={({ item }) => <Line store={store} line={item} />}
      ListHeaderComponent={
        <>
          {figures.length > 0 && <FigureBand figures={figures} />}
          <View style={styles.block}>
            <Facts facts={store.factsOf(bill)} />
          </View>
          {lines.length > 0 && (
            <EText role="heading" style={styles.heading}>
              {t('goodsDetails')}
            </EText>
          )}
        </>
      }
      ListFooterComponent={
        <View style={styles.block}>
          <Facts facts={store.closingFactsOf(bill)} />
        </View>
      }
    />
  );
});

/**
 * One row of goods: style, colour, size and remark on the left, the line's total above quantity
 * and price on the right.
 */
function Line({ store, line }: { store: CreditFormBaseStore; line: BillLineRecord }) {
  const styles = useStyles(getStyles);
  // Missing parts are filtered out before joining, so no stray separator appears: a colour 'Red'
  // without a size or remark gives 'Red', not 'Red / '. Likewise, a quantity of 3 whose price
  // comes back empty shows as '3' without the multiplication sign.
  const names = [line.show_mat_propdres_colorid, line.show_mat_propdres_sizeid];
  return (
    <View style={styles.line}>
      <View style={styles.goods}>
        <EText numberOfLines={2} style={styles.name}>
          {[line.show_mat_propdres_styleid, line.mat_propdres_style_name].filter(Boolean).join(' ')}
        </EText>
        <EText style={styles.detail}>{[...names, line.rem].filter(Boolean).join(' / ')}</EText>
      </View>
      <View>
        <EText style={[styles.name, styles.figure]}>{store.money(line.total)}</EText>
        <EText style={[styles.detail, styles.figure]}>
          {[line.num, store.money(line.realprice)].filter(Boolean).join(' × ')}
        </EText>
      </View>
    </View>
  );
}

/**
 * Shared by the view and its rows. Right alignment together with tabular digits keeps the amounts
 * of successive rows in line.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: { marginTop: 8 },
    heading: {
      marginTop: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 10,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    line: {
      minHeight: 56,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    goods: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    detail: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figure: { textAlign: 'right', fontVariant: ['tabular-nums'] },
  });
