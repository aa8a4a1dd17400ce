/*
 * Follows one coded piece through purchase, sale and return forms against the local server, and
 * checks where its code is accepted or refused. start turns on unique codes and picks the first
 * piece of a black S of the test style; scan feeds that code to a form as a handheld would. The
 * first test walks the piece through its whole life and then reads the book, the second edits
 * saved bills that already contain it.
 */
import { i18n } from '@client/base/i18n/i18n';
import { waitFor } from '@testing-library/react-native';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { BLACK, S } from '@/billing/goods/testGoods';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { purchaseSession } from '@/pages/purchase-flow/testPurchaseSession';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { bookOf } from '../../../local-server/book/bookOf';
import { movedLines } from '../../../local-server/book/movedLines';
import { skus } from '../../../local-server/seed/goods';
import { uniCodeOf } from '../../../local-server/seed/uniCodes';
import { SaleReturnNotiFormStore } from './customer/SaleReturnNotiFormStore';
import { FactoryReturnNotiFormStore } from './provider/FactoryReturnNotiFormStore';

const session = purchaseSession();

async function start() {
  // The switch for unique codes must be on from the start, or the code of a piece would have no
  // meaning to the forms.
  const started = await session.start({ enable_uni_code: '1' });
  const sku = started.goods.set
    .table(skus)
    .all()
    .find(
      ({ styleid, colorid, sizeid }) => styleid === started.styleId && colorid === BLACK && sizeid === S,
    )!;
  return { ...started, piece: uniCodeOf(sku.id, 1) };
}

/**
 * A refused code rejects in handleBarCode, before the wait. The wait itself ends once the total is
 * not 0, so it suits a form whose lines don't cancel out.
 */
async function scan(store: CoreBillFormStore, piece: string) {
  await store.handleBarCode(piece, 'pda');
  await waitFor(() => expect(store.totalnum).not.toBe(0));
}

test('a piece takes one way at a time, from its purchase to its return to the supplier', async () => {
  const { piece, ann, mill, goods } = await start();
  // The same form sells and takes back: with isReturn the goods are not wanted, and the scanned
  // piece counts as -1.
  const sale = async (isReturn = false) => {
    const store = await session.open(SaleBillFormStore);
    await store.chooseCustomer(ann);
    store.setGoodsWanted(!isReturn);
    return store;
  };
  const purchase = async () => {
    const store = await session.open(PurchaseBillFormStore);
    await store.chooseProvider(mill);
    return store;
  };
  const customerNotice = async () => {
    const store = await session.open(SaleReturnNotiFormStore);
    await store.chooseCustomer(ann);
    return store;
  };
  const providerNotice = async () => {
    const store = await session.open(FactoryReturnNotiFormStore);
    await store.chooseProvider(mill);
    return store;
  };
  // Bought, sold, brought back with a notice, sold again, brought back, and returned to the supplier.
  const steps = [purchase, sale, customerNotice, sale, () => sale(true), providerNotice];
  // Each round opens a fresh form, so the state of the piece can come from nothing but the bills
  // booked in earlier rounds.
  for (const open of steps) {
    const store = await open();
    await scan(store, piece);
    // The piece is on the form but not saved yet, so this refusal concerns the form's own lines.
    await expect(scan(store, piece)).rejects.toThrow(i18n.t('uniqueCodeUsed'));
    // Saving a notice would only announce the return. The two notice stores have stockOut, which
    // moves the goods; the other forms move them on save.
    await ('stockOut' in store ? store.stockOut() : store.save());
    // Now the piece has moved, and a second form of the same sort must refuse it until a step in
    // the other direction is booked.
    await expect(scan(await open(), piece)).rejects.toThrow(i18n.t('uniqueCodeUsed'));
  }
  const moved = bookOf(goods.set)
    .cached(movedLines)
    .filter(({ uniCodes }) => uniCodes.includes(piece));
  // The notices leave no kind of their own here: the customer's shows up as '21' with -1, like a
  // plain return, and the provider's as '10' with -1. The six amounts add up to 0, so the piece
  // has left the shop.
  expect(moved.map(({ bill, num }) => [bill.kind.type, num])).toEqual([
    ['10', '1'],
    ['21', '1'],
    ['21', '-1'],
    ['21', '1'],
    ['21', '-1'],
    ['10', '-1'],
  ]);
});

// The saved purchase is opened after the piece was sold. Its code is refused while the line is
// there, and accepted once the line is deleted, because the piece returns to a place it had
// already.
test('a piece that was taken off a saved bill can go back to its place, also if it was sold since', async () => {
  const { piece, ann, mill, styleId } = await start();
  const store = await session.open(PurchaseBillFormStore);
  await store.chooseProvider(mill);
  await scan(store, piece);
  const { pk } = await store.save();
  const sale = await session.open(SaleBillFormStore);
  await sale.chooseCustomer(ann);
  await scan(sale, piece);
  const { pk: saleId } = await sale.save();

  const saved = await session.open(PurchaseBillFormStore, pk);
  await expect(scan(saved, piece)).rejects.toThrow(i18n.t('uniqueCodeUsed'));
  saved.deleteSPUForID(styleId);
  await scan(saved, piece);
  await expect(scan(saved, piece)).rejects.toThrow(i18n.t('uniqueCodeUsed'));

  // A piece can come back on the bill that it was sold with.
  const edited = await session.open(SaleBillFormStore, saleId);
  // From here on a scan on the saved sale takes goods back instead of selling them.
  edited.setGoodsWanted(false);
  await edited.handleBarCode(piece, 'pda');
  await waitFor(() => expect(edited.skus.map(({ num }) => Number(num))).toEqual([1, -1]));
  await expect(scan(edited, piece)).rejects.toThrow(i18n.t('uniqueCodeUsed'));
});
