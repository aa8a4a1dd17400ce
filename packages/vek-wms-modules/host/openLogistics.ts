import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { GlobalData } from '@client/vek-component/provider/GlobalData';

/** How the warehouse pages reach the host's pages. */
export interface HostPages {
  /** Takes precedence over the navigation. */
  onCallClient?(call: { key: string; payload?: object }): void;
  navigation: { navigate(name: string, params?: object): void };
}

interface SentBill {
  billId: Id;
  /** The customer. */
  dwid?: Id;
  customerName?: string;
  /** Where the goods go. By default the logistics form takes the customer's address. */
  addr?: string;
  /** 1: the bill has logistics already. */
  hasLogisFlag?: number;
}

interface SentTogether extends SentBill {
  /** Joined by ",", if the goods went to several customers. */
  dwids?: string;
  customers?: readonly { dwid: string; dwname: string }[];
}

/** A host that opens the logistics pages itself. */
const opensLogistics = () => GlobalData.provider?.appName === 'dozarad';

const textOf = (id: Id | undefined) => (isIdSet(id) ? String(id) : undefined);

function openPage(key: string, payload: object, { onCallClient, navigation }: HostPages) {
  if (onCallClient) onCallClient({ key, payload });
  else navigation.navigate(key, payload);
}

/** Opens the logistics of a sent bill, or the form to fill them in. */
export function openLogistics(bill: SentBill, host: HostPages): void {
  const { customerName, addr, hasLogisFlag } = bill;
  const id = String(bill.billId);
  const dwid = textOf(bill.dwid);
  if (opensLogistics()) {
    const params = { billId: id, dwid, ...(hasLogisFlag !== undefined && { hasLogisFlag }) };
    GlobalData.provider?.callNative?.({ key: 'logistics', params });
  } else if (hasLogisFlag === 1) openPage('LogisticsBillDetail', { id }, host);
  else openPage('SetLogistics', { id, dwid, customerName, addr }, host);
}

/** Opens the form for bills that were sent together; their ids are joined by ",". */
export function openCombinedLogistics(sent: SentTogether, host: HostPages): void {
  const { dwids, customers } = sent;
  const id = String(sent.billId);
  const dwid = textOf(sent.dwid);
  if (opensLogistics())
    GlobalData.provider?.callNative?.({ key: 'logistics', params: { billId: id, dwids, dwid, customers } });
  else if (id.includes(',')) openPage('SetLogistics', { id, dwids: dwids ?? dwid, isMerge: true }, host);
  else openLogistics(sent, host);
}
