/*
 * Answers the loading, saving and disabling of purchase bills, and two small look-ups for the
 * page. The bill work itself is left to the shared form functions, which are told the purchase
 * kind, the rights and which fields of the request hold the partner, the staff and the receiving
 * shop. Saving adds its own step through the complete callback, which gets the new lines and the
 * stored bill.
 */
import { permissionMap } from '@client/contract/permissions';
import { purchaseBillOps, SCAN_IN_ADVERT } from '@client/contract/purchaseBills';
import { bookOf } from '../../book/bookOf';
import { disableBill } from '../../book/forms/billActions';
import { saveBill, withStoredSources } from '../../book/forms/saveBill';
import { purchaseKind } from '../../book/kinds/purchase';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { styles } from '../../seed/goods';
import { shippingSpaces } from '../../seed/userData';
import { warnOfTakenDelivery } from '../partners/takenDeliveries';
import { purchaseRecord, receiverOf } from './purchaseRecord';
import { refuseMissingReturns } from './refuseMissingReturns';

const rights = permissionMap.purchase;

export const purchaseBillAnswers = [
  answer(purchaseBillOps.load, ({ jsonparam }, call) =>
    purchaseRecord(call, bookOf(call.set).get(jsonparam.pk, purchaseKind)),
  ),
  answer(purchaseBillOps.save, ({ jsonparam: body }, call) =>
    saveBill(call, body, {
      kind: purchaseKind,
      rights,
      partnerId: body.dwid,
      staffId: body.deliver,
      stockShopField: 'deliverInvid',
      shownStockShop: receiverOf,
      // Both checks run before the lines are returned, so a refusal that throws keeps this
      // callback from handing any lines to saveBill.
      complete(lines, stored) {
        warnOfTakenDelivery(call.set, body, stored);
        refuseMissingReturns(call, body, lines, stored);
        // The lines get their sources from the stored bill, as an edit must not lose what they
        // were made from.
        return { lines: withStoredSources(lines, stored) };
      },
    }),
  ),
  answer(purchaseBillOps.disable, disableBill(purchaseKind, rights.disable)),
  answer(purchaseBillOps.styleLocations, ({ styleIds }, { set }) => ({
    data: {
      rows: styleIds.split(',').map((id) => ({
        id,
        locationName: nameOf(set, shippingSpaces, set.table(styles).find(id)?.locationid),
      })),
    },
  })),
  answer(purchaseBillOps.messageCodes, () => ({
    dataList: [{ funcCode: SCAN_IN_ADVERT, intervalDay: '3' }],
  })),
];
