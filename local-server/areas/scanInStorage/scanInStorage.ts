import { CHANGED_MEANWHILE } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { type ScanSaveAnswer, scanInStorageOps, TicketFlag } from '@client/contract/scanInStorage';
import { bookOf } from '../../book/bookOf';
import { saveBill } from '../../book/forms/saveBill';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { accountSets } from '../../seed/accounts';
import { partnerIdOf } from '../partners/linkedCompanies';
import { providerCharges } from '../partners/purchaseCharges';
import { receivedLines } from '../partners/receivedLines';
import { warnOfTakenDelivery } from '../partners/takenDeliveries';
import { savePurchaseOrder } from '../purchases/purchaseOrders';
import { previewOf } from './previews';
import { type TakenBill, takeOver } from './takeOver';
import { ticketTasks } from './tickets';

/** A sales bill that another company has written for the caller's. `sn` is the serial number of that company. */
function soldBill(call: Call, epid: string, billId: string, sn: string) {
  const { service, set } = call;
  const seller = accountSets.find((one) => one.epid === epid && one.sn === sn);
  const from = seller && service.accountSet(epid);
  const bill =
    from &&
    bookOf(from)
      .validBills(saleKind)
      .find(({ id }) => id === billId);
  // Sales without a customer belong to no company.
  if (from && bill?.partnerId && bill.partnerId === partnerIdOf(from, set.profile.epid))
    return { from, bill };
  throw new Refusal(['单据不存在，或不是开给本公司的', 'There is no such bill for your company.']);
}

/**
 * The partner's bill that a preview was made from. A photographed ticket has none. Refuses a bill that its partner has
 * changed or voided since.
 */
function deliverySource({ service }: Call, { targetepid, billid, sourceVersion }: TakenBill) {
  const isCompany = accountSets.some(({ epid }) => epid === targetepid);
  const bill = isCompany && bookOf(service.accountSet(String(targetepid))).find(billid);
  if (!bill) return {};
  if (sourceVersion && sourceVersion !== String(bill.version)) {
    throw new Refusal(
      [
        '供应商已修改或作废该单据，请重新打开核对',
        'The supplier has changed or voided this bill. Open it again and check it.',
      ],
      -1,
      { msgId: CHANGED_MEANWHILE },
    );
  }
  return { srcEpid: targetepid, srcBillno: bill.billno };
}

/** The second of two people with the same ticket would otherwise create its goods under another number. */
function refuseTakenTicket({ set }: Call, { aiTaskId }: TakenBill) {
  if (!aiTaskId || set.table(ticketTasks).find(aiTaskId)?.flag !== TicketFlag.stockedIn) return;
  throw new Refusal(['该小票已入库', 'This ticket has already been taken into stock.'], -1, {
    msgId: CHANGED_MEANWHILE,
  });
}

/** Saves an own bill. */
function save(
  call: Call,
  { jsonparam, hashkey, skipMsgIds }: { jsonparam: object; hashkey: string; skipMsgIds?: string },
  post: (body: Parameters<typeof savePurchaseOrder>[1]) => unknown,
): ScanSaveAnswer {
  requireRight(call, permissionMap.purchase.scanInStorage);
  // A repeated save may have other goods than the stored one, so it must not count as a success.
  bookOf(call.set).refuseRepeat(hashkey);
  const bill = { ...(jsonparam as TakenBill), hashkey };
  refuseTakenTicket(call, bill);
  // A refused bill must not leave its new goods behind: a second attempt would find their numbers in use.
  const taken = call.set.atomically(() => {
    const result = takeOver(call, bill);
    if ('mapError' in result) return result;
    if (bill.aiTaskId) call.set.table(ticketTasks).change(bill.aiTaskId, { flag: TicketFlag.stockedIn });
    post({ ...result.body, ...deliverySource(call, bill), skipMsgIds });
    return result;
  });
  if ('mapError' in taken) return { val: 'error', mapError: taken.mapError };
  taken.postOpeningStocks();
  return {};
}

export const scanInStorageAnswers = [
  answer(scanInStorageOps.param, ({ targetepid }, { set }) => ({ dwid: partnerIdOf(set, targetepid) })),
  answer(scanInStorageOps.preview, ({ targetepid, billid, sn, dwid, src }, call) => {
    const { from, bill } = soldBill(call, targetepid, billid, sn);
    const preview = previewOf(call, {
      from,
      lines: receivedLines(bookOf(from), bill),
      charges: providerCharges(call.set, from, bill),
      partnerId: dwid ?? '',
      src,
    });
    return { data: { ...preview, targetepid, billid, sourceVersion: String(bill.version) } };
  }),
  answer(scanInStorageOps.savePurchase, (params, call) =>
    save(call, params, (body) => {
      warnOfTakenDelivery(call.set, body);
      return saveBill(call, body, {
        kind: purchaseKind,
        rights: permissionMap.purchase,
        partnerId: body.dwid,
        staffId: undefined,
      });
    }),
  ),
  answer(scanInStorageOps.saveOrder, (params, call) =>
    save(call, params, (body) => savePurchaseOrder(call, body, undefined)),
  ),
];
