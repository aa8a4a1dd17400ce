/*
 * Turns the bill's goods into a flat list of rows and draws one such row. `goodsRows` flattens the
 * store's style groups, leaving out the contents of folded ones, and `BillGoodsRow` picks the
 * widget by `row.type`. The caller holds the set of folded ids: a press on a style heading reports
 * the row's key through `onToggle`, and a new call of `goodsRows` with the changed set gives the
 * new list. Whether prices and amounts appear is decided by flags of the store.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { observer } from 'mobx-react-lite';
import { BillType } from '@/billing/BillType';
import { type Amount, getSingleSPUPriceDesc, isPriceMissing, isReturnRow } from '@/billing/lines/billLine';
import type { ColorRow } from '@/billing/lines/listRows';
import { packsText } from '@/billing/lines/packsText';
import { discountText } from '@/billing/money/discountText';
import { restOf, type SavedLine } from '@/billing/SavedBill';
import { MatDetailGoodsHeader } from '@/billing/widgets/goods/MatDetailGoodsHeader';
import { MatDetailSKUCell } from '@/billing/widgets/goods/MatDetailSKUCell';
import { SizeHeaderRow } from '@/billing/widgets/goods/SizeHeaderRow';
import type { BillDetailStore } from './BillDetailStore';
import { HIDDEN, type StyleSummary } from './styleEntries';

/**
 * `type` is the discriminant: checking it tells TypeScript whether `style` or which kind of `line`
 * is present. `key` has to be unique across the whole list.
 */
export type GoodsRow = { key: string } & (
  | { type: 'style'; style: StyleSummary; isOpen: boolean }
  | { type: 'line'; line: SavedLine }
  | { type: 'color'; line: ColorRow }
);

/** One row per style, followed by its lines or colours unless the style's id is in `folded`. */
export const goodsRows = (store: BillDetailStore, folded: ReadonlySet<string>): GoodsRow[] =>
  store.listData.flatMap(({ overData: style, data }) => {
    // Made a string because `folded` holds strings and a Set does not match the number 12 with
    // '12'. The same key is later handed to `onToggle` and `getSPUPriceDesc`, so it must remain
    // the plain style id.
    const key = String(style.mat_propdres_styleid);
    const isOpen = !folded.has(key);
    // The index sets apart lines of one style: style 12 with two lines gives the keys 12, 12_0 and
    // 12_1, or just 12 when folded. A line is a colour row if it has `colorSkus`.
    const lines = (isOpen ? data : []).map(
      (line, index): GoodsRow =>
        'colorSkus' in line
          ? { key: `${key}_${index}`, type: 'color', line }
          : { key: `${key}_${index}`, type: 'line', line },
    );
    return [{ key, type: 'style', style, isOpen }, ...lines];
  });

interface BillGoodsRowProps {
  store: BillDetailStore;
  row: GoodsRow;
  browserMode?: 'modal';
  onToggle(styleId: string): void;
}

/**
 * Handles colour and line rows with early returns, so what remains below them is a style heading.
 * `browserMode` and `onToggle` matter only for that last case.
 */
export const BillGoodsRow = observer(function BillGoodsRow({ store, row, ...props }: BillGoodsRowProps) {
  const { t } = useTranslation();
  const { hasMoney, hidePrice, showRestNum } = store;
  const isOwed = store.billType === BillType.Sale && store.bizParamStore.isSeparateMode;
  const restLabel = t(isOwed ? '_list._tag.owe' : store.openLabel);
  // Two levels of hiding work together: without `hasMoney` the price and total fields are not
  // passed at all, and with it an amount that may not be shown is replaced by `HIDDEN`.
  const amountOf = (amount: Amount | undefined) => (store.showsAmounts ? numberOf(amount) : HIDDEN);
  // `realprice` falls back to `price` only when undefined, so a real price of 0 is kept. Whether
  // the price is missing is judged by `price`, not by `realprice`.
  const priceOf = ({ price, realprice = price }: SavedLine) =>
    hidePrice || isPriceMissing(price) ? HIDDEN : numberOf(realprice);

  if (row.type === 'color') {
    const price = hidePrice ? HIDDEN : getSingleSPUPriceDesc(row.line, 'realprice') || HIDDEN;
    return <SizeHeaderRow row={row.line} price={store.showsAmounts ? price : undefined} />;
  }

  if (row.type === 'line') {
    const { line } = row;
    // A discount that `numberOf` turns into 0 is read as 1, meaning none. So 0.8 adds the "price ×
    // discount" note, while 0 and 1 do not. The note contains the list price, hence the check of
    // `hidePrice`.
    const isDiscounted = !hidePrice && !isPriceMissing(line.price) && (numberOf(line.discount) || 1) !== 1;
    const groups = numberOf(line.groupnum) ? packsText(numberOf(line.groupnum)) : '';
    return (
      <MatDetailSKUCell
        rowKey={row.key}
        restNumLabel={showRestNum ? restLabel : undefined}
        item={{
          colorName: line.show_mat_propdres_colorid,
          sizeName: line.show_mat_propdres_sizeid,
          num: numberOf(line.num),
          ...(hasMoney && { price: priceOf(line), total: amountOf(line.total) }),
          priceNote: [groups, isDiscounted && `${line.price} × ${discountText(line.discount)}`]
            .filter(Boolean)
            .join(' · '),
          remark: line.rem,
          isReturn: isReturnRow(line),
          repFlag: line.repFlag,
          restNum: restOf(line),
        }}
      />
    );
  }

  const { style } = row;
  // Yields false instead of text when the note does not apply; `filter(Boolean)` drops it before
  // the notes are joined.
  const note = (label: string, value: number, isShown: boolean) =>
    showRestNum && isShown && t('labelValue', { label, value });
  // A change is noted in either direction, the open and the ended number only above 0. The style's
  // own remark comes last and does not depend on `showRestNum`.
  const notes = [
    note(restLabel, style.totalRestNum, style.totalRestNum > 0),
    note(t('figureChange'), style.totalChangeNum, style.totalChangeNum !== 0),
    note(t('endedStatus'), style.cancelnum, style.cancelnum > 0),
    style.rem,
  ];
  return (
    <MatDetailGoodsHeader
      disabled
      rowKey={row.key}
      browserMode={props.browserMode}
      item={{
        code: style.show_mat_propdres_styleid,
        name: style.mat_propdres_style_name,
        docId: style.mat_propdres_style_fileid,
        docUrl: style.mat_propdres_style_fileidSigned,
        totalNum: style.num,
        ...(hasMoney && { priceDesc: store.getSPUPriceDesc(row.key), totalSum: amountOf(style.total) }),
        originalPrice: hidePrice ? undefined : style.originalPrice,
        specialPriceFlag: style.specialpriceflag,
        repFlag: style.repFlag,
        remark: notes.filter(Boolean).join(' · '),
        isShowDetails: row.isOpen,
      }}
      onPressTriangleItem={() => props.onToggle(row.key)}
    />
  );
});
