import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { loadStored } from '@client/base/storage/loadStored';
import { isFlag } from '@client/base/storage/shapes';
import type { Id } from '@client/contract/session';
import { type BillLine, joinSkuKey } from '@/billing/lines/billLine';
import { lineAmount } from '@/billing/money/lineAmount';
import type { Color } from '@/core/database/entities/Color';
import type { Size } from '@/core/database/entities/Size';
import type { Spu } from '@/core/database/entities/Spu';
import type { Navigation } from '@/core/navigation/Navigation';

export const FAST_INV_KEY = 'FASTINVSTATUS';

/** A style with the colours and sizes that were chosen of it. */
export type ChosenSkus = Spu & { imagesrc?: string; colorItems: Color[]; sizeItems: Size[] };

/** The tags that were accepted for one colour and size. */
export interface SkuRow {
  /** Colour and size id, joined by "_". */
  key: string;
  colorId: Id;
  sizeId: Id;
  colorName: string;
  sizeName: string;
  num: number;
  epcIds?: readonly string[];
}

/** One row per colour and size, by colour first. */
export const handleMatData = ({ colorItems, sizeItems }: ChosenSkus): SkuRow[] =>
  colorItems.flatMap((color) =>
    sizeItems.map((size) => ({
      key: `${color.sid}_${size.sid}`,
      colorId: color.sid,
      sizeId: size.sid,
      colorName: color.name,
      sizeName: size.name,
      num: 0,
    })),
  );

export function purchaseLine(goods: Spu, row: SkuRow): BillLine {
  const tags = row.epcIds?.join(',');
  const price = numberOf(goods.purprice);
  return {
    mat_propdres_styleid: goods.id,
    show_mat_propdres_styleid: goods.code,
    mat_propdres_style_name: goods.name,
    mat_propdres_style_fileid: goods.fileid,
    mat_propdres_style_unit: goods.unit,
    mat_propdres_colorid: row.colorId,
    show_mat_propdres_colorid: row.colorName,
    mat_propdres_sizeid: row.sizeId,
    show_mat_propdres_sizeid: row.sizeName,
    specialpriceflag: goods.special,
    key: joinSkuKey(goods.id, row.colorId, row.sizeId),
    num: row.num,
    price,
    realprice: price,
    discount: 1,
    total: lineAmount({ realprice: price, num: row.num }, 2),
    uniCodes: tags,
    _fromUniCode: tags,
  };
}

export const loadFastInv = async (): Promise<boolean> => Boolean(await loadStored(FAST_INV_KEY, isFlag));

/** Fast stock-in: offers to replace the page with a purchase bill of the goods that were just bound. */
export function offerPurchaseBill(
  navigation: Pick<Navigation, 'replace'>,
  skus: BillLine[],
  onDecline?: () => void,
) {
  alertHelper.alertConfirm(
    i18n.t('openPurchaseAfterLinking'),
    // The lines have the price of their style. The form takes that of each colour and size.
    () => navigation.replace('PurchaseBillForm', { skus, isCopyFormSale: true }),
    onDecline,
  );
}
