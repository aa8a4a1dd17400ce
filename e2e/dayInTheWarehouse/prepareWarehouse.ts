/*
 * Writes the starting position of the warehouse scenario straight into the test service's state,
 * without going through any page. It adds a style and a customer, then posts a purchase, a sale
 * and a return order that refer to them. The exported names are what the scenario later searches
 * for.
 */
import { PartnerKind } from '@client/contract/values';
import { updateSkus } from '../../local-server/areas/goods/saveStyle';
import { bookOf } from '../../local-server/book/bookOf';
import { customerReturnOrderKind } from '../../local-server/book/kinds/customerReturnOrder';
import { purchaseKind } from '../../local-server/book/kinds/purchase';
import { saleKind } from '../../local-server/book/kinds/sale';
import { RETURNS_LOCATION } from '../../local-server/book/LocationStock';
import { pricedLine } from '../../local-server/book/lines';
import { filterRows } from '../../local-server/core/sums';
import { timeText } from '../../local-server/core/times';
import { styles } from '../../local-server/seed/goods';
import { locations } from '../../local-server/seed/locations';
import { WAREHOUSE } from '../../local-server/seed/params';
import { newPartner, partners } from '../../local-server/seed/partners';
import type { TestService } from '../../local-server/testing';

const COMPANY = '7008';
const SHOP = '1';
const author = { operatorId: '101' };

export const STYLE = 'N200';
export const CUSTOMER = 'Nora Quill';

/**
 * Before the day: the warehouse has three black shirts on the shelf A-01 and four on B-02, the shop has sold five of
 * them, and the customer sends two of an earlier purchase back. Call it before the client synchronises.
 */
export function prepareWarehouse(service: TestService): void {
  const set = service.state.accountSet(COMPANY);
  const book = bookOf(set);
  // Copies the first sample style to get its remaining fields, and limits it to one colour and one
  // size, so that all pieces of the style are of one kind.
  const style = set.table(styles).add({
    ...set.table(styles).all()[0]!,
    id: '',
    code: STYLE,
    name: 'Linen shirt',
    colorids: '2',
    sizeids: '4',
    optime: timeText(Date.now()),
  });
  // Needs the stored row, so it comes after the style has been added.
  updateSkus(set, style);
  const partnerId = set.table(partners).add({
    ...newPartner(set, PartnerKind.customer),
    name: CUSTOMER,
    phone: '13812345678',
    optime: timeText(Date.now()),
  }).id;
  // The lines differ only in quantity; colour and size match the single combination of the style.
  const line = (num: string) =>
    pricedLine({ styleId: style.id, colorId: '2', sizeId: '4' }, { num, price: '20', cost: '10' });
  // The shelf must exist in the sample locations of the warehouse; otherwise reading its id
  // throws.
  const shelf = (name: string) => filterRows(set.table(locations).all(), { invId: WAREHOUSE, name })[0]!.id;

  const arrived = [
    { ...line('3'), extra: { wmsLocatId: shelf('A-01') } },
    { ...line('4'), extra: { wmsLocatId: shelf('B-02') } },
  ];
  // Posted first, so that 3 + 4 = 7 pieces are there when the sale asks for 5.
  book.post(purchaseKind, { shopId: WAREHOUSE, lines: arrived }, author);
  // The shop sells, but the goods lie in the warehouse.
  const trade = { shopId: SHOP, stockShopId: WAREHOUSE, partnerId };
  // Not delivered yet, so the 5 pieces still have to be picked and sent. Neither shelf holds that
  // many, which forces the pick to use both.
  book.post(saleKind, { ...trade, lines: [line('5')], deliversLater: true }, author);
  book.post(
    customerReturnOrderKind,
    { ...trade, lines: [line('2')], extra: { wmsLocatId: RETURNS_LOCATION } },
    author,
  );
}
