import { container } from '@client/base/container/storeContainer';
import { type BillLoad, ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BillType } from '../BillType';
import type { BillLine } from '../lines/billLine';
import { withBillNames } from '../lines/plainLine';
import { sharedEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE, type SaveBody } from './KindDetail';

const { edit } = permissionMap.sendGoods.bill;
const saleApi = () => container.resolve(SaleFlowApi);

/** The lines of a delivery may have only their short names. */
export async function loadDelivery(params: BillLoad) {
  const delivery = await saleApi().fetchSaleDeliverBillForm({ pk: params.jsonparam.pk, ...params });
  return { ...delivery, details: (delivery.details ?? []).map(withBillNames) };
}

/** A line as the save of a delivery reads it. */
export const correctedLine = (line: BillLine) => ({
  pk: line.pk,
  styleId: line.mat_propdres_styleid,
  colorId: line.mat_propdres_colorid,
  sizeId: line.mat_propdres_sizeid,
  num: line.num,
  rem: line.rem,
});

/**
 * A line that is not sent is removed. The delivery is loaded again, since a colleague may have corrected it meanwhile.
 */
async function saveDelivery({ pk, remark, fileid = '', hashkey, isFile }: SaveBody) {
  if (isFile) {
    await saleApi().updateSaleDeliverBillImage({ pk, fileid, typeid: 1 });
    return undefined;
  }
  const stored = await loadDelivery({ jsonparam: { pk }, doc_sign: 1 });
  const details = stored.details.map((line) => ({ ...line, ...correctedLine(line) }));
  const jsonParam = { ...stored, action: 'edit', pk, remark, rem: remark, details, hashkey };
  return saleApi().updateSaleDeliverBillForm({ jsonParam });
}

export const saleDeliveryKind = defineKind({
  type: BillType.SaleDeliver,
  serverType: ServerBillType.saleDelivery,
  title: '_table.deliverList',
  side: 'sale',
  printType: PrintType.SaleDeliver,
  rights: { detail: permissionMap.sendGoods.bill.detail, sumData: permissionMap.sendGoods.billDetail.sum },
  event: sharedEvent('SaleDeliverBillDidChangedEvent'),
  changes: ['stock', 'customers'],
  detail: {
    load: loadDelivery,
    save: saveDelivery,
    disable: (bill) => saleApi().disbaleBill(bill),
    header: ['dwid', 'billno', 'prodate', 'shopid', 'deliver', 'logis_billno', 'addr', 'remark', 'fileid'],
    hasTicket: true,
    isEditableOncePrinted: true,
    actions: {
      edit,
      remark: edit,
      fileid: edit,
      // Either of two rights allows it; the action checks them.
      print: ANYONE,
      share: ANYONE,
      changeHistory: ANYONE,
      discard: edit,
    },
  },
});
