import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { PickingBillType } from '@client/contract/warehouse';
import { Alert } from '@client/print-module/alert/Alert';
import { type HostPages, openCombinedLogistics } from '../host/openLogistics';
import type { VAVUzoStore } from '../printing/VAVUzoStore';

/** What was sent. Several ids are joined by ",". */
export interface SentGoods {
  billType: PickingBillType;
  pickingBillId: Id;
  /** The bills that sent the goods. */
  billId: string;
  /** The customer, if there is one only. */
  dwid?: string;
  customerName?: string;
  /** Where the goods go. */
  addr?: string;
  /** The customers, if there are several. */
  dwids?: string;
  customers?: readonly { dwid: string; dwname: string }[];
}

/** What follows a delivery. */
export function decideAfterDeliver({ needLogis, autoPrint }: { needLogis: boolean; autoPrint: boolean }) {
  if (needLogis) return autoPrint ? 'alert' : 'logis';
  return autoPrint ? 'print' : 'none';
}

interface AfterDelivery {
  /** The shop's setting that logistics follow a delivery. */
  needLogis: boolean;
  vavUzoStore: VAVUzoStore;
  host: HostPages;
  /** Called before another page opens, for a sheet that would cover it. */
  onLeave?(): unknown;
}

/** Prints, opens the logistics, or asks which of the two, as the settings say. */
export function afterDeliverPrintOrLogis(sent: SentGoods, options: AfterDelivery): void {
  const { needLogis, vavUzoStore, host, onLeave } = options;
  const { billType, pickingBillId, billId } = sent;

  async function print() {
    await onLeave?.();
    const { navigation } = host;
    await vavUzoStore.printPickingBill({
      pickingBillId: String(pickingBillId),
      billType,
      silence: true,
      navigation,
    });
  }
  async function fillInLogistics() {
    if (!billId) return;
    await onLeave?.();
    openCombinedLogistics(sent, host);
  }

  // Other stock-outs are never printed automatically.
  const autoPrint = vavUzoStore.autoPrintAfterSendConfig.open && Number(billType) !== PickingBillType.Other;
  const next = decideAfterDeliver({ needLogis, autoPrint });
  if (next === 'print') void print();
  if (next === 'logis') void fillInLogistics();
  if (next !== 'alert') return;
  Alert.alert({
    title: '',
    message: i18n.t('goodsDeliveredWhatNext'),
    buttons: [
      { text: i18n.t('cancel'), isSecondary: true },
      { text: i18n.t('arrangeShipping'), onPress: fillInLogistics },
      { text: i18n.t('printDeliveryOrPicking'), onPress: print },
    ],
  });
}
