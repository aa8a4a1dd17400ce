/*
 * Describes three warehouse forms (put-away, move, and count of a location) as data for
 * `testSaves`, which gets the whole table at the end. Each entry's `params` books stock through
 * `stock`, and its `fill` enters the form's content through `scan`. The other fields give the
 * buttons to press, the save operation, the kind of bill, and the texts and totals to compare.
 */
import { container } from '@client/base/container/storeContainer';
import { locationCountOps, locationOps, onShelfOps } from '@client/contract/locations';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, screen } from '@testing-library/react-native';
import { type SavingForm, testSaves } from '@/app/testing/saveUnderFaults';
import { UserStore } from '@/core/session/UserStore';
import { locationCountKind } from '../../../local-server/book/kinds/locationCount';
import { locationMoveKind } from '../../../local-server/book/kinds/locationMove';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { putAwayKind } from '../../../local-server/book/kinds/putAway';
import { pricedLine } from '../../../local-server/book/lines';
import { skus } from '../../../local-server/seed/goods';
import { COAT, type TestShop } from '../../../local-server/TestShop';

/** Coats that have arrived, or lie on a shelf. */
function stock({ set, book }: TestShop, wmsLocatId: string) {
  // Takes the first colour and size in the seed that belong to the coat. The `!` relies on the
  // seed having at least one.
  const { colorid: colorId, sizeid: sizeId } = set
    .table(skus)
    .all()
    .find(({ styleid }) => styleid === COAT)!;
  const line = pricedLine({ styleId: COAT, colorId, sizeId }, { num: '500', price: '100', cost: '50' });
  // The location goes into the line's `extra`: '-1' for the put-away form, '1' for the move and
  // the count.
  const lines = [{ ...line, extra: { wmsLocatId } }];
  book.post(purchaseKind, { shopId: '1', lines }, { operatorId: '101' });
  // The forms need no route parameters. What matters is the purchase posted above.
  return {};
}

async function scan(shop: TestShop, ...locations: string[]) {
  await act(() => container.resolve(UserStore).setValueByCode('pda_mode', 1));
  for (const name of locations) {
    // Each location must show by name before the next code is sent, so the scans can't overtake
    // one another.
    await act(async () => tellScan(`CWN:${name}`));
    await screen.findByText(name);
  }
  // The coat's barcode is sent only once goods rows are listed, and 'Selected 1' then proves that
  // the scan was counted.
  await screen.findAllByTestId(/^goods_/);
  await act(async () => tellScan(shop.barcodeOf(COAT)));
  await screen.findByText('Selected 1');
}

const forms: Record<string, SavingForm> = {
  'put-away': {
    route: 'VAVUzo_OnShellForm',
    params: (shop) => stock(shop, '-1'),
    fill: (shop) => scan(shop, 'A-01'),
    buttons: ['Put away', 'Confirm'],
    save: onShelfOps.createBill,
    kind: putAwayKind,
    saved: { totalNum: '1' },
    draft: [COAT, 'A-01'],
  },
  'move to another location': {
    route: 'VAVUzo_StockTransferForm',
    params: (shop) => stock(shop, '1'),
    fill: (shop) => scan(shop, 'A-01', 'A-02'),
    // The second press answers the question that the first one has opened.
    buttons: ['Confirm'],
    save: locationOps.createMoveBill,
    kind: locationMoveKind,
    saved: { totalNum: '1' },
    draft: [COAT, 'A-02'],
  },
  'count of a location': {
    route: 'VAVUzo_StockInventoryForm',
    params: (shop) => stock(shop, '1'),
    fill: (shop) => scan(shop, 'A-01'),
    buttons: ['Confirm', 'Listed goods only'],
    save: locationCountOps.create,
    kind: locationCountKind,
    saved: {},
    draft: [COAT, 'A-01'],
  },
};

testSaves(forms);
