import { BillType } from '@/billing/BillType';
import {
  isPricedByService,
  isStockKind,
  isTransferKind,
  takesFixedPrices,
  usesPurchasePrice,
} from '@/billing/goods/billKinds';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** What decides which prices the colour and size page shows. */
export interface PriceView {
  params: Pick<BizParamsStore, 'isShowMoney' | 'enableSkuPrice' | 'hasSensitiveFieldsPermission'>;
  billType?: BillType;
  onlyShowInv?: boolean;
  isSKuPrice: boolean;
  isProcessMode: boolean;
  isSpecial: boolean;
  isWms: boolean;
}

const isDenied = ({ params }: PriceView, field: string) =>
  params.hasSensitiveFieldsPermission(field).val === '0';

export function priceTypeHidden(view: PriceView): boolean {
  const { params, billType, onlyShowInv = false } = view;
  if (!params.isShowMoney() || isStockKind(billType)) return true;
  return (usesPurchasePrice(billType) && isDenied(view, 'purprice')) || onlyShowInv;
}

/** The one price of the whole style. It can be changed where it is shown. */
export function isPriceHidden(view: PriceView): boolean {
  const { params, billType, onlyShowInv = false } = view;
  if (isPricedByService(billType)) return true;
  if (!params.isShowMoney() || billType === BillType.transferWaiting) return true;
  if (isTransferKind(billType)) return isDenied(view, 'movepricemoney');
  if (usesPurchasePrice(billType) && isDenied(view, 'purprice')) return true;
  return isStockKind(billType) || view.isSKuPrice || onlyShowInv;
}

export const canChoosePrice = (view: PriceView): boolean =>
  !priceTypeHidden(view) && !usesPurchasePrice(view.billType);

/** `forSums` asks for the page's amounts; otherwise for the price column of the rows. */
export function canShowPrice(view: PriceView, forSums: boolean): boolean {
  const { params, billType } = view;
  if (!params.isShowMoney()) return false;
  if (!forSums && (view.isProcessMode || !params.enableSkuPrice() || isPricedByService(billType)))
    return false;
  if (usesPurchasePrice(billType)) return params.hasSensitiveFieldsPermission('purprice').val === '1';
  return !isStockKind(billType);
}

export const discountHidden = ({ isSpecial, isWms, onlyShowInv, billType }: PriceView): boolean =>
  isSpecial || isWms || Boolean(onlyShowInv) || !takesFixedPrices(billType);

/** Whether a style's own discount is the default of a bill of this kind. */
export const takesStyleDiscount = (billType: BillType | undefined): boolean =>
  !usesPurchasePrice(billType) && !isTransferKind(billType);
