/*
 * Gives sales bills, sale orders and purchase orders one common way to read their open lines, end
 * parts of them, list what was ended and take it back. The services differ in field names and
 * request shapes, and the objects here translate both, so callers work with `EndableLine` and
 * `EndedPart` alone. A caller picks the object by bill type, reads the lines with the bill's id
 * and hands their `detId` back when ending. The id of a record is what `revoke` takes.
 */
import { container } from '@client/base/container/storeContainer';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { TerminationRow } from '@client/contract/owedGoods';
import type { EndedOrderPart } from '@client/contract/purchaseOrders';
import { BillType } from '@/billing/BillType';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';

/** A line of which some pieces are still to be delivered or received. */
export interface EndableLine {
  detId: string;
  styleId: string;
  styleFileId: string;
  styleName: string;
  styleCode: string;
  color: string;
  size: string;
  /**
   * Quantities stay text, so turn them into numbers before comparing or adding.
   */
  totalNum: string;
  restNum: string;
}

export interface EndedPart {
  detId: string;
  cancelNum: number;
}

interface EndableKind {
  title: TextKey;
  sold: TextKey;
  open: TextKey;
  /** Each line starts with all that it owes as the quantity to end. */
  proposesAll?: boolean;
  lines(billId: string): Promise<EndableLine[]>;
  /** `hashkey` names the submission. */
  end(mainId: string, parts: EndedPart[], hashkey: string): Promise<unknown>;
  /** The parts that were ended already. */
  records(billId: string): Promise<TerminationRow[]>;
  revoke(pk: string): Promise<unknown>;
}

/**
 * Resolved when a method runs, not on import, so the module can be loaded before the container is
 * set up.
 */
const sales = () => container.resolve(SaleFlowApi);
const purchases = () => container.resolve(PurchaseOrderApi);

const OTHER_CHARGE = '2';

const request = (mainId: string, parts: EndedPart[], hashkey: string) => ({
  mainId,
  hashkey,
  detIds: parts.map(({ detId }) => detId),
  jsonparam: { partlyTerminalDetails: parts },
});

/**
 * Sales bills and sale orders share these requests, and the id of either travels as
 * `salesOrderId`.
 */
const salesRecords: Pick<EndableKind, 'records' | 'revoke'> = {
  records: async (salesOrderId) =>
    (await sales().fetchTerminalSaleOrderBillList({ salesOrderId, flag: 0 })).dataList ?? [],
  revoke: (pk) => sales().revokeTerminalSaleOrderBillPartly({ pk }),
};

const sale: EndableKind = {
  title: '_billing.end',
  sold: 'soldOnBill',
  open: 'owedGoodsPrefix',
  proposesAll: true,
  // The rows are passed on unchanged, so the service has to send the fields of `EndableLine`
  // itself. An answer without rows counts as nothing open.
  lines: async (billId) => (await sales().fetchSaleDeliverDetail({ jsonParam: { billId } })).data?.rows ?? [],
  end: (...ended) => sales().fetchTerminalSalesBillPartly(request(...ended)),
  ...salesRecords,
};

const saleOrder: EndableKind = {
  title: 'endOrder',
  sold: 'ordered',
  open: 'remainingQuantity',
  async lines(pk) {
    const { details = [] } = await sales().fetchSaleOrderDeliverDetail({ pk });
    // `String` makes numbers and text compare alike: a `restnum` of 0 or '0' drops the line, while
    // 3 left of 10 stays as `restNum` 3 and `totalNum` 10.
    return details
      .filter(({ flag, restnum }) => String(flag) !== OTHER_CHARGE && String(restnum) !== '0')
      .map((line) => ({
        detId: line.id,
        styleId: line.styleid,
        styleFileId: line.fileid,
        styleName: line.styleName,
        styleCode: line.styleCode,
        color: line.show_colorid,
        size: line.show_sizeid,
        totalNum: line.num,
        restNum: line.restnum,
      }));
  },
  end: (...ended) => sales().terminalSaleOrderBillPartly(request(...ended)),
  ...salesRecords,
};

/**
 * Several fields arrive in two spellings, and the first that is neither null nor undefined wins:
 * `cancelNum` '2' without `cancelnum` becomes `cancelnum` '2'. A field found in neither becomes
 * empty text. The order's id is passed in and does not come from the part.
 */
const recordOf = (salesOrderId: string, part: EndedOrderPart): TerminationRow => ({
  salesOrderId,
  id: part.id ?? '',
  stylename: part.stylename ?? '',
  stylecode: part.stylecode ?? part.code ?? '',
  fileid: part.fileid ?? '',
  colorid: part.colorid ?? '',
  colorname: part.colorname ?? part.colorName ?? '',
  sizeid: part.sizeid ?? '',
  sizename: part.sizename ?? part.sizeName ?? '',
  cancelnum: part.cancelnum ?? part.cancelNum ?? '',
  opName: part.opName ?? part.opname ?? '',
  prodate: part.prodate ?? part.optime ?? '',
  flag: part.flag ?? '',
});

const purchaseOrder: EndableKind = {
  title: '_billing.end',
  sold: 'ordered',
  open: 'remainingQuantity',
  async lines(mainId) {
    const { list = [] } = await purchases().getPuredDetForTerminal({ mainId });
    // A line without a style id takes the style's name instead, so that lines of one style still
    // fall into one group.
    return list.map((line) => ({
      detId: line.detId,
      styleId: String(line.styleId ?? line.stylename),
      styleFileId: line.fileid,
      styleName: line.stylename,
      styleCode: line.styleCode ?? '',
      color: line.colorName,
      size: line.sizeName,
      totalNum: line.num,
      restNum: line.restNum,
    }));
  },
  // This request has no `detIds`, which is why it does not go through `request`.
  end: (mainId, partlyTerminalDetails, hashkey) =>
    purchases().partlyTerminal({ mainId, hashkey, jsonparam: { partlyTerminalDetails } }),
  async records(puredMainId) {
    const { data, list, dataList } = await purchases().queryTerminalDetail({ puredMainId });
    // The list may come under any of three names. What is found is used only if it is an array;
    // otherwise there are no records.
    const parts = data ?? list ?? dataList;
    return Array.isArray(parts) ? parts.map((part) => recordOf(puredMainId, part)) : [];
  },
  revoke: (pk) => purchases().revertByDetail({ pk }),
};

/** The kinds of bills of which what is still open can be ended in part. */
export const endableKind = (billType: BillType): EndableKind => {
  // Every type other than a sales bill or a purchase order is handled as a sale order, so a
  // further kind needs its own branch.
  if (billType === BillType.Sale) return sale;
  return billType === BillType.PurchaseOrder ? purchaseOrder : saleOrder;
};
