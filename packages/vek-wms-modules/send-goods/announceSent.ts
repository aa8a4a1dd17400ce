import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { PickingBillType } from '@client/contract/warehouse';

/** Emits the events after picked goods of this type were sent, or after such a bill was voided. */
export function announceSent(billType: PickingBillType): void {
  emitOnBoth('SaleDeliverBillDidChangedEvent', undefined);
  if (billType === PickingBillType.Order)
    DeviceEventEmitter.emit('saleBillDidChangedSuccessEvent', undefined);
  if (billType === PickingBillType.Transfer)
    DeviceEventEmitter.emit('TransferOutDidChangedSuccessEvent', undefined);
  if (billType === PickingBillType.ReturnFactory)
    DeviceEventEmitter.emit('PurchaseBillDidChangedEvent', undefined);
}
