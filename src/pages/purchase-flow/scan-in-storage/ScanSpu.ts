import type { PreviewBill, PreviewSku, PreviewStyle } from '@client/contract/scanInStorage';
import type { OpeningStockRow } from '@/pages/goods-flow/form/items/goodsFormItem';
import type { SkuBarcode } from '@/pages/goods-flow/record/goodsRequests';

/** A received colour and size, or an own one that a received one was split into. */
export interface ScanSku extends PreviewSku {
  checked: boolean;
  /** The user can put other colours and sizes in its place. */
  showColorSizeEdit: boolean;
  /** It was split into the own lines in `colorSizeDetails`. */
  colorSizeEdited?: boolean;
  colorSizeDetails?: ScanSku[];
}

/** Sale prices and the names of their price types, by the ids of the price types. */
type SalePrices = { [field: `price${number}` | `priceName${number}`]: string | undefined };

/** A received style with what the user has decided on. */
export interface ScanSpu extends Omit<PreviewStyle, 'colorSizeDetails'>, SalePrices {
  /** Unique within the bill. */
  key: string;
  year1: string;
  /** Why the service has refused it. */
  errTip: string;
  isExpand: boolean;
  /** Booked as one line of the uniform colour and size, at the style's price. */
  normalColorSize: boolean;
  /** The style's price was typed by the user. */
  priceEditFlag: boolean;
  nameFromMaker: string;
  /** From the goods form, as are the other fields of own goods that a line can have. */
  purprice?: string;
  extPrices?: string;
  multiSpecification?: string;
  colorsizeBarCode?: SkuBarcode[];
  purinjson?: OpeningStockRow[];
  /** The fields of the sale prices that the user has entered. All others follow the purchase price. */
  typedSalePrices?: readonly string[];
  /** "1" once the user has typed an own style number. */
  tem?: '1';
  /** The line as it was received. */
  _originalData?: PreviewStyle;
  colorSizeDetails: ScanSku[];
}

export interface ScanBill extends Omit<PreviewBill, 'details'> {
  details: ScanSpu[];
}
