import { permissionMap } from '@client/contract/permissions';
import { purchaseBillOps, SCAN_IN_ADVERT } from '@client/contract/purchaseBills';
import { bookOf } from '../../book/bookOf';
import { saveBill, withStoredSources } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { purchaseKind } from '../../book/kinds/purchase';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { requireRight } from '../../core/rights';
import { styles } from '../../seed/goods';
import { shippingSpaces } from '../../seed/userData';
import { purchaseRecord } from './purchaseRecord';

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
      complete: (lines, stored) => ({ lines: withStoredSources(lines, stored) }),
    }),
  ),
  answer(purchaseBillOps.disable, ({ pk }, call) => {
    requireRight(call, rights.disable);
    const book = bookOf(call.set);
    book.disable(book.get(pk, purchaseKind).id, authorOf(call));
    return {};
  }),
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
