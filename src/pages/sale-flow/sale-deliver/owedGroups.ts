import type { OwedBill, OwedSku, OwedStyle } from '@client/contract/owedGoods';
import type { LineGroup } from '@client/vek-component/line-choice/LineChoice';
import type { BillLine } from '@/billing/lines/billLine';

/** An owed line with its bill and its style. */
export interface OwedDetail {
  bill: OwedBill;
  style: OwedStyle;
  sku: OwedSku;
}

/** The head of a bill, or of a style on it. */
export interface OwedHead {
  bill: OwedBill;
  style?: OwedStyle;
}

/** An other charge, such as freight, which an order owes like goods. */
export const isCharge = ({ style }: OwedDetail) => Number(style.special) === 1;

export type OwedGroup = LineGroup<OwedDetail, OwedHead>;

/** The bills that owe goods, as groups of styles with their lines. `isShown` limits the styles. */
export const owedGroups = (
  bills: readonly OwedBill[],
  isShown: (style: OwedStyle) => boolean = () => true,
): OwedGroup[] =>
  bills
    .filter(({ spuDetails }) => spuDetails?.length)
    .map((bill) => ({
      id: bill.id,
      head: { bill },
      groups: bill.spuDetails.filter(isShown).map((style) => ({
        id: `${bill.id}_${style.id}`,
        head: { bill, style },
        lines: (style.skus ?? []).map((sku) => ({ bill, style, sku })),
      })),
    }));

/** The line as the sheet of the RFID reader shows it. */
export const toBillLine = ({ style, sku }: OwedDetail): BillLine => ({
  mat_propdres_styleid: style.id,
  show_mat_propdres_styleid: style.code,
  mat_propdres_style_name: style.name,
  mat_propdres_colorid: sku.colorId,
  show_mat_propdres_colorid: sku.colorName,
  mat_propdres_sizeid: sku.sizeId,
  show_mat_propdres_sizeid: sku.sizeName,
  num: sku.owingNum,
});
