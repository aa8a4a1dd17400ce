/*
 * Configures a stock report with one row for each colour and size in a shop. The constructor
 * resolves the session and parameter stores, turns the user's shops into a request parameter and
 * hands one definition to the base class, which does the loading and sorting. Rows from the
 * request pass through findPictures, and head then reads the picture fields of each row. The base
 * class adds or drops the sort item for goods in cutting production when a first page arrives.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import type { CurrentStockRow } from '@client/contract/stock';
import { SCM_CUTTING_FIELD, withScmCuttingAvail } from '@/components/color-size-table/scmCutting';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { brandRow, pickerRow } from '@/components/list-filter/rowMakers';
import { onlyIfSent, quantity, salesMoney, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { findPictures } from '@/pages/bill-center/findPictures';
import {
  CurrentStockStore,
  cuttingQuantity,
  emphasised,
  stockClassRow,
  stockFlagRow,
  stockYearRow,
} from './CurrentStockStore';

/**
 * Supplies the common part of the row head. The definition below spreads its result first and then
 * replaces the picture fields.
 */
const head = goods<CurrentStockRow>('propdresStyleCode', 'propdresStyleName', 'stylefileid');

/** The stock of each colour and size in each shop. Intended: only of styles in use, and without exports. */
@injectable()
export class CurrentSPUInvByDetailStore extends CurrentStockStore<CurrentStockRow> {
  /**
   * Everything before super works on locals, because a derived class may not touch this until the
   * base constructor has returned.
   */
  constructor(api: InventoryApi) {
    const params = container.resolve(BizParamsStore);
    const { invByStock } = container.resolve(UserStore);
    // Kept as functions, so the titles of the fields ask the parameters for the name when they are
    // needed and not once at construction. The filters call them each time their list is built.
    const colorName = () => params.getColorName();
    const sizeName = () => params.getSizeName();
    // Shops with the ids 3 and 7 give "3,7". A user without shops gives an empty string, and
    // spreading that in params below adds no invids key at all.
    const invids = invByStock.map(({ id }) => id).join();
    super({
      request: api.fetchCurrentInvList,
      params: () => withScmCuttingAvail({ propdresStyleFlag: 0, ...(invids && { invids }) }),
      search: 'concatPropdresStyleCodePropdresStyleName',
      filters: () => [
        pickerRow('propdresColorid', SearchPushType.SearchPushTypeColor, colorName()),
        pickerRow('propdresSizeid', SearchPushType.SearchPushTypeSize, sizeName()),
        stockFlagRow(),
        stockYearRow(),
        stockClassRow(),
        brandRow('propdresStyleBrandid'),
      ],
      // Order matters here: the keys after the spread win over those of the shared head. A row's
      // own fileid is preferred, and stylefileid serves when it is missing or empty.
      head: (row) => ({
        ...head(row),
        docIDs: row.fileid || row.stylefileid,
        // Its address is that of the style's first picture.
        docUrls: undefined,
        urls: row.thumbUrl ? [row.thumbUrl] : undefined,
      }),
      // Pictures are looked up by colour and style together, so the names given here must match
      // the id fields of the rows.
      complete: (rows) => findPictures(rows, { colorId: 'colorid', styleId: 'styleid' }),
      fields: {
        propdresColorName: text(colorName),
        propdresSizeName: text(sizeName),
        inventoryName: text('shop'),
        onroadnum: quantity('styleStockInTransit'),
        ordernum: quantity('_list._inv.toDeliver'),
        purednum: quantity('_list._inv.toReceive'),
        availStockNum: quantity('_list._inv.availableInv'),
        price: salesMoney('unitPrice'),
        purchaseToltalnum: onlyIfSent(quantity('_list._inv.purnum')),
        toltalnum: onlyIfSent(quantity('_list._inv.salesnum')),
        invnum: emphasised(quantity('stock')),
        [SCM_CUTTING_FIELD]: cuttingQuantity(),
      },
      sort: ['propdresColorName', 'propdresSizeName', 'availStockNum', 'ordernum'],
      row: [
        'propdresColorName',
        'propdresSizeName',
        'inventoryName',
        'onroadnum',
        'ordernum',
        'purednum',
        'availStockNum',
        'price',
        'purchaseToltalnum',
        'toltalnum',
        'invnum',
        SCM_CUTTING_FIELD,
      ],
      sums: ['onroadnum', 'invnum', 'availStockNum', 'ordernum', 'purednum', 'purchaseToltalnum'],
    });
  }
}

export const CurrentSPUInvByDetailScreen = reportTab(CurrentSPUInvByDetailStore);
