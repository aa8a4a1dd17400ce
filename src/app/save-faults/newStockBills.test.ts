/*
 * Describes the forms that move, count, lend or take back goods and hands them to the shared suite
 * that saves each of them under faults. Most get two coats through their params, and some then
 * have a shop, warehouse or customer chosen on the screen. The two return notices open without
 * goods and get one coat from a simulated scan. The saved values are therefore mostly numbers of
 * pieces, and the draft entries name the texts that belong to the unsaved bill.
 */
import { container } from '@client/base/container/storeContainer';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import { inventoryOps } from '@client/contract/inventory';
import { pickingBillOps } from '@client/contract/pickingBills';
import { requireGoodsOps } from '@client/contract/requisitions';
import { customerReturnNoticeOps, providerReturnNoticeOps } from '@client/contract/returnNotices';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { transferOutOps } from '@client/contract/transfers';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, screen } from '@testing-library/react-native';
import { choose } from '@/app/testing/choose';
import { type SavingForm, testSaves } from '@/app/testing/saveUnderFaults';
import { testLine } from '@/billing/lines/testLines';
import { UserStore } from '@/core/session/UserStore';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../../local-server/book/kinds/customerReturnOrder';
import { pickingBillKind } from '../../../local-server/book/kinds/pickingBill';
import { providerReturnNoticeKind } from '../../../local-server/book/kinds/providerReturnNotice';
import { requisitionKind } from '../../../local-server/book/kinds/requisition';
import { sampleLendingKind } from '../../../local-server/book/kinds/sampleLending';
import { stockTakeKind } from '../../../local-server/book/kinds/stockTake';
import { transferOutKind } from '../../../local-server/book/kinds/transferOut';
import { styles } from '../../../local-server/seed/goods';
import { partners } from '../../../local-server/seed/partners';
import { COAT, type TestShop } from '../../../local-server/TestShop';

/**
 * A function, so each form gets a line of its own and cannot change the one another form was
 * given.
 */
const coats = () => ({ skus: [testLine({ sku: `${COAT}_2_3`, num: 2, price: 100 })] });

/**
 * Follows the dwid of the coat's style to its row among the partners, which yields both the id for
 * params and the name shown in a list.
 */
const providerOf = ({ set }: TestShop) => set.table(partners).get(set.table(styles).get(COAT).dwid);

/**
 * Adds one coat as a scanner would. The mode is set before the barcode is sent, act lets the
 * screen take in the update, and the wait for the coat's row makes sure that a save cannot come
 * before the goods are there.
 */
async function scanCoat(shop: TestShop) {
  await container.resolve(UserStore).setValueByCode('pda_mode', 1);
  await act(async () => tellScan(shop.barcodeOf(COAT)));
  await screen.findByTestId(`spu_${COAT}`);
}

const forms: Record<string, SavingForm> = {
  transfer: {
    route: 'TransferOutForm',
    params: coats,
    // The label may or may not end in an asterisk. The anchors keep longer texts that merely
    // contain these words from matching.
    fill: () => choose(/^Receiving shop\*?$/, 'Riverside Arcade'),
    buttons: ['Save'],
    save: transferOutOps.save,
    kind: transferOutKind,
    saved: { totalNum: '2' },
    draft: [COAT, 'Riverside Arcade'],
  },
  requisition: {
    route: 'RequireGoodsForm',
    params: coats,
    fill: () => choose(/^Supplying warehouse\*?$/, 'Dock Warehouse'),
    buttons: ['Save'],
    save: requireGoodsOps.save,
    kind: requisitionKind,
    saved: { totalNum: '2' },
    draft: [COAT, 'Dock Warehouse'],
  },
  'sample lending': {
    route: 'SampleClothingLendingForm',
    // The customer comes in with the goods, so nothing is left to fill in.
    params: ({ ann }) => ({ ...coats(), customerItem: { id: ann, title: 'Ann' } }),
    buttons: ['Settle'],
    save: sampleLendingOps.save,
    kind: sampleLendingKind,
    saved: { totalNum: '2' },
    draft: [COAT, 'Ann'],
  },
  'stock count': {
    route: 'InventoryFormScreen',
    params: coats,
    buttons: ['Save'],
    save: inventoryOps.saveStockTake,
    kind: stockTakeKind,
    saved: { totalNum: '2' },
    draft: [COAT],
  },
  'return notice of a customer': {
    route: 'SaleReturnGoodsNotiForm',
    // The customer is chosen before the scan, so the coat is added to a notice that already has
    // its customer. One scan gives one piece, hence a totalNum of '1' and not the '2' of the forms
    // that use coats.
    async fill(shop) {
      await choose(/^Customer\*?$/, 'Ann');
      await scanCoat(shop);
    },
    buttons: ['Save', 'Confirm'],
    save: customerReturnNoticeOps.save,
    kind: customerReturnNoticeKind,
    saved: { totalNum: '1' },
    draft: [COAT, 'Ann'],
  },
  'return notice to a provider': {
    route: 'ReturnGoodsNotiForm',
    async fill(shop) {
      // The name is looked up in the account set, so the choice still fits if the seeded partner
      // is renamed.
      await choose(/^Supplier\*?$/, providerOf(shop).name);
      await scanCoat(shop);
    },
    buttons: ['Save'],
    save: providerReturnNoticeOps.save,
    kind: providerReturnNoticeKind,
    saved: { totalNum: '1' },
    draft: [COAT],
  },
  'picking of a transfer': {
    route: 'VAVUzo_TransferOutPicking',
    params: coats,
    // The three pickings share one operation and one kind of bill. What differs is the route and
    // where the goods go: here a shop is chosen on the screen, the next one names no receiver, and
    // the last gets its provider through the params.
    fill: () => choose(/^Receiving shop\*?$/, 'Riverside Arcade'),
    buttons: ['Save'],
    save: pickingBillOps.createManually,
    kind: pickingBillKind,
    saved: { totalNum: '2' },
    draft: [COAT, 'Riverside Arcade'],
  },
  'picking for another reason': {
    route: 'VAVUzo_OtherStockOutPicking',
    params: coats,
    buttons: ['Settle'],
    save: pickingBillOps.createManually,
    kind: pickingBillKind,
    saved: { totalNum: '2' },
    draft: [COAT],
  },
  'picking of a return to a provider': {
    route: 'VAVUzo_ReturnFactoryPicking',
    // Spreads the coats next to the provider, since both have to arrive in the same params object.
    params: (shop) => ({
      ...coats(),
      dwItem: { dwid: providerOf(shop).id, dwName: providerOf(shop).name },
    }),
    buttons: ['Save'],
    save: pickingBillOps.createManually,
    kind: pickingBillKind,
    saved: { totalNum: '2' },
    draft: [COAT],
  },
  'order to take a return in': {
    route: 'VAVUzo_RecevieReturnOrderForm',
    params: coats,
    // Unlike the return notices, this form already has its two coats from the params, so just the
    // customer is missing.
    fill: () => choose(/^Customer\*?$/, 'Ann'),
    buttons: ['Settle'],
    save: returnOrderOps.save,
    kind: customerReturnOrderKind,
    saved: { totalNum: '2' },
    draft: [COAT, 'Ann'],
  },
};

// Registers the tests for all entries at once. The functions in them run later, when a test has a
// shop to give them.
testSaves(forms);
