import { send } from '@client/base/request/send';
import { billPaymentOps } from '@client/contract/billPayments';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';
import { startTestSession } from '@/core/session/testSession';
import { samplePayCodes } from '../../../local-server/areas/sales/codePayments';
import { scarves } from '../../../local-server/areas/sales/testSales';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { TestService } from '../../../local-server/testing';
import { purchaseOrderKind } from '../kinds/purchaseOrder';
import { saleKind } from '../kinds/sale';
import { saleOrderKind } from '../kinds/saleOrder';
import { voidRefusal } from './voidRefusal';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

const goods = { action: 'add' as const, pk: '', details: [scarves(3)] };
const sale = { ...goods, dwid: '2002' };
const order = { ...goods, clientid: '2002', finpay_cash: 20 };
const purchaseOrder = { ...goods, dwid: '9001', finpay_cash: 20 };

async function deliver(billid: string) {
  const { details } = await send(saleBillOps.loadByOrder, { jsonparam: { action: 'add', billid } });
  const [line] = details;
  await send(saleBillOps.saveByOrder, { jsonparam: { ...sale, billid, details: [{ ...line!, num: 1 }] } });
}

async function receive(billid: string) {
  const { details } = await send(purchaseBillOps.loadByOrder, { jsonparam: { action: 'add', billid } });
  const [line] = details;
  const jsonparam = { ...purchaseOrder, billid, details: [{ ...line!, num: 1 }] };
  await send(purchaseBillOps.saveByOrder, { jsonparam });
}

const offset = (pk: string) =>
  send(saleBillOps.save, { jsonparam: { ...sale, finpay_verifysum: -30, finpay_verifybillids: pk } });

const payByCode = (pk: string) =>
  send(billPaymentOps.charge, { pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });

const payOver = (pk: string) =>
  send(billPaymentOps.saveAgencyReceipt, {
    jsonparam: {
      ...{ action: 'add', hashkey: 'r1', logis_dwid: '1', logisVerifybillids: pk, logisVerifysum: 30 },
      ...{ details: [], totalmoney: 0, finpay_cash: 30, finpay_remit: '' },
    },
  });

const disable = (pk: string) => send(saleBillOps.disable, { pk });

const LATER_BILLS = /void the later bills/;

test.each([
  ['a sales bill that a colleague has voided', saleKind, sale, disable, /has been voided/],
  ['a sales bill that a later one has offset', saleKind, sale, offset, LATER_BILLS],
  ['a sales bill that was paid by code', saleKind, { ...sale, aggregate_pay: 30 }, payByCode, /refund/],
  [
    'a sales bill whose money a logistics company has paid over',
    saleKind,
    { ...sale, finpay_agency: 30, logis_dwid: '1' },
    payOver,
    /void DS\d+ first/,
  ],
  ['a sale order that was delivered in part', saleOrderKind, order, deliver, LATER_BILLS],
  ['a purchase order that was received in part', purchaseOrderKind, purchaseOrder, receive, LATER_BILLS],
])('%s is refused as by the service', async (_, { detail }, body, depend, reason) => {
  startTestSession(service, ENGLISH_LOGIN);
  const { pk } = (await detail.save(body)) as { pk: string };
  const load = () => detail.load({ jsonparam: { pk } });
  expect(await voidRefusal(await load())).toBeUndefined();
  await depend(pk);
  expect(await voidRefusal(await load())).toMatch(reason);
  await expect(detail.disable({ pk })).rejects.toThrow(/first|voided/);
});

test('an order whose goods were ended can be voided', async () => {
  startTestSession(service, ENGLISH_LOGIN);
  const { detail } = saleOrderKind;
  const { pk } = (await detail.save(order)) as { pk: string };
  await detail.finish.send({ pk });
  expect(await voidRefusal(await detail.load({ jsonparam: { pk } }))).toBeUndefined();
  await detail.disable({ pk });
});
