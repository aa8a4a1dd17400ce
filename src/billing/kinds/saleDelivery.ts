import { container } from '@client/base/container/storeContainer';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BillType } from '../BillType';
import { sharedEvent } from './changeEvents';
import { defineKind } from './defineKind';
import { ANYONE, type SaveBody } from './KindDetail';

const { edit } = permissionMap.sendGoods.bill;
const saleApi = () => container.resolve(SaleFlowApi);

/** The lines are not sent: a colleague may have corrected them since the bill was loaded. */
async function saveDelivery({ pk, remark, fileid = '', hashkey, isFile }: SaveBody) {
  if (!isFile) return saleApi().updateSaleDeliverBillForm({ jsonParam: { pk, remark, hashkey } });
  await saleApi().updateSaleDeliverBillImage({ pk, fileid, typeid: 1 });
  return undefined;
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
    load: (params) => saleApi().fetchSaleDeliverBillForm(params),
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
