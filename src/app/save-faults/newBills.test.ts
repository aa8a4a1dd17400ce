/*
 * Describes the forms for sale, purchase and order bills and hands them to a shared suite that
 * saves each of them under faults. An entry gives the route with its params, the buttons, the
 * operation that saves, and the kind of bill with the values expected in the book. Most goods come
 * in through the params as the same coat line, so the expected totals follow from its number and
 * price. The last two entries get their goods from the service's own data instead.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { replenishOps } from '@client/contract/replenish';
import { saleOrderOps } from '@client/contract/saleOrders';
import { scanInStorageOps } from '@client/contract/scanInStorage';
import { screen } from '@testing-library/react-native';
import { type SavingForm, testSaves } from '@/app/testing/saveUnderFaults';
import { testLine } from '@/billing/lines/testLines';
import { cartEntries } from '../../../local-server/areas/replenish/replenishCart';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { skus, styles } from '../../../local-server/seed/goods';
import { partners } from '../../../local-server/seed/partners';
import { COAT, type TestShop } from '../../../local-server/TestShop';

/**
 * Two pieces at 100 make the totals of '200' expected below, and -2 pieces make '-200'.
 */
const coats = (num = 2) => [testLine({ sku: `${COAT}_2_3`, num, price: 100 })];

function fromProvider({ set }: TestShop, num?: number) {
  // The provider is found through the coat's style, whose dwid is the id of a partner, so the bill
  // names the partner that the style itself refers to.
  const { id, name } = set.table(partners).get(set.table(styles).get(COAT).dwid);
  // Without a num, undefined is passed on and the default of 2 in coats applies.
  return { skus: coats(num), dwItem: { dwid: id, dwName: name } };
}

const forms: Record<string, SavingForm> = {
  'sale order': {
    route: 'SaleOrderBillForm',
    params: ({ ann }) => ({ skus: coats(), customerItem: { id: ann, title: 'Ann' } }),
    buttons: ['Settle', 'Save'],
    save: saleOrderOps.save,
    kind: saleOrderKind,
    saved: { totalNum: '2', total: '200' },
    draft: [COAT, 'Ann'],
  },
  purchase: {
    route: 'PurchaseBillForm',
    params: (shop) => fromProvider(shop),
    buttons: ['Settle', 'Save'],
    save: purchaseBillOps.save,
    kind: purchaseKind,
    saved: { totalNum: '2', total: '200' },
    draft: [COAT],
  },
  'return to a provider': {
    route: 'PurchaseBillForm',
    // A return has the same route, operation and kind as a purchase. Only the sign of the number
    // sets it apart.
    params: (shop) => fromProvider(shop, -2),
    buttons: ['Settle', 'Save'],
    save: purchaseBillOps.save,
    kind: purchaseKind,
    saved: { totalNum: '-2', total: '-200' },
    draft: [COAT],
  },
  'purchase order': {
    route: 'PurchaseOrderBillForm',
    params: (shop) => fromProvider(shop),
    buttons: ['Settle', 'Save'],
    save: purchaseOrderOps.save,
    kind: purchaseOrderKind,
    saved: { totalNum: '2', total: '200' },
    draft: [COAT],
  },
  'purchase from several providers': {
    route: 'PurchaseBatchBillForm',
    // No provider is given here, unlike in the purchases above.
    params: () => ({ skus: coats() }),
    buttons: ['Save'],
    save: purchaseBillOps.saveBatch,
    kind: purchaseKind,
    saved: { totalNum: '2', total: '200' },
    draft: [COAT],
  },
  'purchase from a partner': {
    route: 'BizDistrictPurchaseBillForm',
    params: (shop) => fromProvider(shop),
    buttons: ['Settle', 'Save'],
    save: purchaseBillOps.save,
    kind: purchaseKind,
    saved: { totalNum: '2', total: '200' },
    draft: [COAT],
  },
  'purchase from a photographed ticket': {
    route: 'ScanInStorage',
    params: () => ({ aiBizId: '1' }),
    // Waits until the ticket's goods are on the screen. Several texts may match, which findByText
    // would reject. The expected 12 pieces and 540 come from this ticket and not from coats.
    fill: () => screen.findAllByText(/AI0001/),
    buttons: ['Confirm', 'Purchase bill'],
    save: scanInStorageOps.savePurchase,
    kind: purchaseKind,
    saved: { totalNum: '12', total: '540' },
  },
  'orders of the restock cart': {
    route: 'ReplenishList',
    params({ set }) {
      // Takes the first sku of the coat. The cart entry needs the id of an existing sku, not the
      // composed text that coats uses.
      const matId = set
        .table(skus)
        .all()
        .find(({ styleid }) => styleid === COAT)!.id;
      const { dwid: dwId } = set.table(styles).get(COAT);
      // Goes into the table while the params are worked out, so the cart is already filled when
      // the list opens. The route itself needs no params.
      set.table(cartEntries).add({ shopId: '1', dwId, matId, num: '2' });
      return {};
    },
    // Nothing is typed, but the button has to appear before it can be pressed.
    fill: () => screen.findByText('Save'),
    buttons: ['Save'],
    save: replenishOps.saveCart,
    kind: purchaseOrderKind,
    saved: { totalNum: '2' },
  },
};

testSaves(forms);
