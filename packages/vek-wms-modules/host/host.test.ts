/*
 * Checks which call reaches the host when logistics are opened or a ticket is shared. Three mocks
 * stand for the possible ways out: the navigation, the client's callback and the native call. The
 * provider's `appName` decides whether logistics take the native way, so it is set before each
 * test.
 */
import { BillType } from '@client/contract/BillType';
import { PickingBillType } from '@client/contract/warehouse';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { openCombinedLogistics, openLogistics } from './openLogistics';
import { shareETicket } from './shareETicket';

const navigate = jest.fn();
const onCallClient = jest.fn();
const callNative = jest.fn();
const client = { navigation: { navigate } };

// Clears the recorded calls and restores the provider, since a test below replaces it with another
// host.
beforeEach(() => {
  jest.clearAllMocks();
  GlobalData.provider = { appName: 'vek', callNative };
});

const bill = { billId: 5, dwid: 7, customerName: 'Lucy', addr: '1 Pier Road' };

// Ids go in as numbers and are expected as text. A joined id such as '5,6' selects the merged
// form, where a lone dwid 7 serves as dwids; a single id falls back to the plain logistics.
test.each([
  [
    'a bill without logistics',
    () => openLogistics(bill, client),
    'SetLogistics',
    { id: '5', dwid: '7', customerName: 'Lucy', addr: '1 Pier Road' },
  ],
  [
    'a bill with logistics',
    () => openLogistics({ ...bill, hasLogisFlag: 1 }, client),
    'LogisticsBillDetail',
    { id: '5' },
  ],
  [
    'one bill sent together',
    () => openCombinedLogistics(bill, client),
    'SetLogistics',
    { id: '5', dwid: '7', customerName: 'Lucy', addr: '1 Pier Road' },
  ],
  [
    'two bills of one customer',
    () => openCombinedLogistics({ ...bill, billId: '5,6' }, client),
    'SetLogistics',
    { id: '5,6', dwids: '7', isMerge: true },
  ],
  [
    'two bills of two customers',
    () => openCombinedLogistics({ billId: '5,6', dwids: '7,8' }, client),
    'SetLogistics',
    { id: '5,6', dwids: '7,8', isMerge: true },
  ],
])('opens the logistics page of the client for %s', (_, open, route, params) => {
  open();
  expect(navigate.mock.calls).toEqual([[route, params]]);
});

test('a host may open the logistics pages through its callback, or by itself', () => {
  // The client has a navigation too, yet only the callback may be used.
  openLogistics({ billId: 5, hasLogisFlag: 1 }, { ...client, onCallClient });
  expect(onCallClient.mock.calls).toEqual([[{ key: 'LogisticsBillDetail', payload: { id: '5' } }]]);

  GlobalData.provider = { appName: 'dozarad', callNative };
  // A flag of 0 must still be passed on, because only an undefined one is omitted.
  openLogistics({ ...bill, hasLogisFlag: 0 }, { ...client, onCallClient });
  expect(callNative.mock.calls).toEqual([
    [{ key: 'logistics', params: { billId: '5', dwid: '7', hasLogisFlag: 0 } }],
  ]);
  // The one callback call stems from the first half of the test; the native way added none.
  expect([navigate.mock.calls.length, onCallClient.mock.calls.length]).toEqual([0, 1]);
});

const images = ['shareImage', 'saveImage'];

// Separate deliveries change the kind for the Order type alone. A transfer is the one type shared
// without a link.
test.each([
  [PickingBillType.Order, false, BillType.Sale, ['shareLink', ...images]],
  [PickingBillType.Order, true, BillType.SaleDeliver, ['shareLink', ...images]],
  [PickingBillType.Transfer, true, BillType.transferOut, images],
  [PickingBillType.ReturnFactory, true, BillType.Purchase, ['shareLink', ...images]],
  [PickingBillType.Other, true, BillType.Sale, ['shareLink', ...images]],
])(
  'shares the ticket of a sent bill (picking type %s, separate deliveries %s)',
  (type, isSeparate, billType, shareTypes) => {
    shareETicket({ billId: 5, billType: type }, isSeparate);
    expect(callNative.mock.calls).toEqual([
      [{ key: 'shareETicket', params: { billId: '5', billType, shareTypes } }],
    ]);
  },
);
