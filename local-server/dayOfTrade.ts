/*
 * Fills a test service with a fixed sequence of bills, nearly all sent as requests through the
 * contract's operations under two logins, one for each shop. Later steps need the ids that earlier
 * ones return: the style goes into the lines, an order's id into its delivery, and a sale's id
 * into its edit. The steps are therefore awaited one after another and can't be reordered freely.
 * The quantities are linked too, since the stock count near the end relies on what all the earlier
 * bills leave in the main shop.
 */
import type { BillLineBody } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { countHandlingOps, inventoryOps } from '@client/contract/inventory';
import { dueAdjustOps, receivableAdjustOps } from '@client/contract/moneyBills';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { transferInOps, transferOutOps } from '@client/contract/transfers';
import { emptyBookOf } from './book/bookOf';
import { dayText } from './core/times';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from './seed/accounts';
import { TestShop } from './TestShop';
import type { TestService } from './testing';
import { testRequester } from './testRequester';

const SALESPERSON = '103';
const [MAIN_SHOP, SECOND_SHOP, PROVIDER] = ['1', '2', '9001'];
const [CASH_DRAWER, OTHER_INCOME, RENT, FREIGHT] = ['1', '2', '3', '901'];

/**
 * Spread into the bodies of new bills. `as const` keeps the action a literal type instead of a
 * plain string.
 */
const add = { action: 'add' } as const;

/**
 * For tests: replaces the bills of the English company by one day of its main shop with every kind of bill, all of one
 * new style, and one sale of the day before. The purchase price is 10.10.
 */
export async function postDayOfTrade(service: TestService) {
  const shop = new TestShop(service);
  // Has to come before the first request, or it would also remove bills posted here.
  emptyBookOf(shop.set);
  const { ann, bob } = shop;
  const send = testRequester(service, ENGLISH_LOGIN);
  const { pk: cleo } = await send(customerOps.save, { jsonparam: { nameshort: 'Cleo' } });

  const skus = { colorids: '1', sizeids: '1' };
  const style = { code: 'N100', name: 'Linen shirt', purprice: '10.10', stdprice1: '19.95', ...skus };
  const { pk: styleId = '' } = await send(goodsOps.save, { jsonparam: { ...style, dwid: PROVIDER } });
  // Builds a bill line for the one style, colour and size in use. A negative number makes the line
  // a return.
  const shirts = (num: number, price: number, discount = 1): BillLineBody => ({
    mat_propdres_styleid: styleId,
    mat_propdres_colorid: '1',
    mat_propdres_sizeid: '1',
    ...{ num, price, discount },
  });
  // Starts as a line of one piece at 12.50, then the later spread replaces the style, colour and
  // size, so the order of the two spreads matters.
  const freight = {
    ...shirts(1, 12.5),
    ...{ flag: '2', mat_propdres_styleid: FREIGHT, mat_propdres_colorid: 0, mat_propdres_sizeid: 0 },
  };

  // 40 are ordered with a deposit of 50, 30 arrive, and 2 go back.
  const buying = { ...add, dwid: PROVIDER };
  const ordered = await send(purchaseOrderOps.save, {
    jsonparam: { ...buying, details: [shirts(40, 10.1)], finpay_cash: 50 },
  });
  // The lines to receive come from the order itself, so they keep whatever fields tie them to it.
  // Only the number and the total are replaced below: 30 × 10.10 = 303. Of that, 100 is paid by
  // card and 50 comes from the order's deposit, which leaves 153 owed to the provider.
  const arrival = await send(purchaseBillOps.loadByOrder, { jsonparam: { ...add, billid: ordered.pk } });
  await send(purchaseBillOps.saveByOrder, {
    jsonparam: {
      ...{ ...buying, billid: ordered.pk, invid: arrival.invid },
      details: arrival.details.map((line) => ({ ...line, num: 30, total: 303 })),
      ...{ finpay_card: 100, finpay_verifysum: 50, finpay_verifybillids: ordered.pk },
    },
  });
  await send(purchaseBillOps.save, { jsonparam: { ...buying, details: [shirts(-2, 10.1)] } });

  // The body is spread last, so an edit can replace the action "add" and the empty list of lines
  // with its own.
  const sell = (body: object) => send(saleBillOps.save, { jsonparam: { ...add, details: [], ...body } });
  const loadSale = (pk: string) => send(saleBillOps.load, { jsonparam: { pk } });
  // Sends the whole loaded sale back with a new payment, because an edit carries the complete bill
  // and not just the changed fields. A negative amount pays money out, as with the 15 given back
  // for Ann's second return.
  const collect = async (pk: string, cash: number, payFavor = 0) =>
    sell({ ...(await loadSale(pk)), action: 'edit', cash, finpay_cash: cash, payFavor });

  // Cleo pays 5 more than she owes.
  const yesterday = dayText(Date.now() - 86_400_000);
  await sell({ dwid: cleo, prodate: yesterday, details: [shirts(1, 20)], finpay_cash: 25 });

  // 84.79 for the goods and 12.50 for the freight, rounded down to 97.
  await sell({ dwid: ann, details: [shirts(5, 19.95, 0.85), freight], totalsum: 97, finpay_cash: 50 });
  // This return is left unsettled, unlike the next one, so the day has a return of each sort.
  await sell({ dwid: ann, details: [shirts(-1, 19.95, 0.85)] });
  const returned = await sell({ dwid: ann, details: [shirts(-1, 19.95)] });
  await collect(returned.pk, -15);

  // 4 are ordered with a deposit of 20.20, and 3 are delivered. Of the 23.80 left to pay, 13.80 are collected later,
  // with a discount of 0.80.
  const order = await send(saleOrderOps.save, {
    jsonparam: { ...add, clientid: bob, details: [shirts(4, 18)], finpay_card: 20.2 },
  });
  const open = await send(saleBillOps.loadByOrder, { jsonparam: { ...add, billid: order.pk } });
  const delivery = await send(saleBillOps.saveByOrder, {
    jsonparam: {
      ...{ ...add, billid: order.pk, dwid: bob },
      details: open.details.map((line) => ({ ...line, num: 3, total: 54 })),
      ...{ finpay_cash: 10, finpay_verifysum: 20.2, finpay_verifybillids: order.pk },
    },
  });
  // Leaves 23.80 − 13.80 − 0.80 = 9.20 of this delivery unpaid.
  await collect(delivery.pk, 13.8, 0.8);

  // Sold as 4 for 72 and fully paid, then edited down to 2 for 36 with 30 paid, so 6 stays open.
  // Number and total must be changed together, since both are sent.
  const edited = await loadSale((await sell({ dwid: bob, details: [shirts(4, 18)], finpay_cash: 72 })).pk);
  const details = edited.details.map((line) => ({ ...line, num: 2, total: 36 }));
  await sell({ ...edited, action: 'edit', details, totalsum: 36, finpay_cash: 30 });
  // The 9 shirts of this sale don't count towards the stock below, because it is disabled straight
  // away.
  const voided = await sell({ dwid: ann, details: [shirts(9, 19.95)], finpay_cash: 50 });
  await send(saleBillOps.disable, { pk: voided.pk });

  const { pk: transferId } = await send(transferOutOps.save, {
    jsonparam: { ...add, shopid: MAIN_SHOP, invidref: SECOND_SHOP, details: [shirts(3, 10.1)] },
  });
  // The goods are received under the second shop's login, while the transfer was sent under the
  // main one.
  const receive = testRequester(service, SECOND_SHOP_LOGIN);
  const sent = await receive(transferInOps.loadWaiting, { jsonparam: { pk: transferId } });
  // Each received line names the sent line it answers by that line's pk, whereas the bill as a
  // whole names the transfer.
  const received = sent.details.map((line) => ({ ...line, billid: line.pk, recvnum: 3 }));
  await receive(transferInOps.save, { jsonparam: { ...add, billid: transferId, details: received } });

  // One of the 16 in the main shop is missing.
  const counted = { styleid: styleId, colorid: '1', sizeid: '1', num: 15 };
  const count = await send(inventoryOps.saveStockTake, {
    jsonparam: { ...add, invid: MAIN_SHOP, details: [counted] },
  });
  // The count is handled in a second request that refers to it by id, so it must have been saved
  // first.
  await send(countHandlingOps.save, { jsonparam: { billids: count.pk, clearflag: 0 } });

  const book = (inouttype: 1 | 2, catid: string | undefined, money: string) =>
    send(incomeExpenseOps.save, {
      jsonparam: { inouttype, accountid: CASH_DRAWER, details: [{ catid, money }] },
    });
  await book(2, RENT, '1000.50');
  await book(1, OTHER_INCOME, '80.25');
  await send(receivableAdjustOps.save, { jsonparam: { dwid: ann, money: '5.05' } });
  await send(dueAdjustOps.save, { jsonparam: { dwid: PROVIDER, money: '3.30' } });
  return { styleId, ann, provider: PROVIDER, clerk: shop.addLogin(SALESPERSON) };
}
