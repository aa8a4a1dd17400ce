import { permissionMap } from '@client/contract/permissions';

const { send, checkGoods, printReserved, disable, share } = permissionMap.warehouse.sending;

/** What the user may do with picked and with sent goods. A missing flag counts as false. */
export interface SendPermission {
  sendGoodsPermission?: boolean;
  checkGoodsPermission?: boolean;
  printReserveGoodsPermission?: boolean;
  cancelSendOrderPermission?: boolean;
  shareSendGoodsOrderPermission?: boolean;
}

export const sendRights = (hasPermission: (id: string) => boolean): SendPermission => ({
  sendGoodsPermission: hasPermission(send.id),
  checkGoodsPermission: hasPermission(checkGoods.id),
  printReserveGoodsPermission: hasPermission(printReserved.id),
  cancelSendOrderPermission: hasPermission(disable.id),
  shareSendGoodsOrderPermission: hasPermission(share.id),
});
