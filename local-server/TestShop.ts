import { PartnerKind } from '@client/contract/values';
import type { BillKind } from './book/Bill';
import { bookOf } from './book/bookOf';
import { saleKind } from './book/kinds/sale';
import type { AccountSet } from './core/AccountSet';
import { sumRows } from './core/sums';
import { timeText } from './core/times';
import { ENGLISH_LOGIN } from './seed/accounts';
import { skus } from './seed/goods';
import { newPartner, partners } from './seed/partners';
import type { TestService } from './testing';

/** A sample style. It costs 340 at price type 1, and 185 at type 3. */
export const COAT = '10003';

/** For tests: the company of the English login, with two new customers. Create it before the client synchronises. */
export class TestShop {
  readonly set: AccountSet;
  /** The id of a customer with price type 1. */
  readonly ann: string;
  /** The id of a customer with price type 3. */
  readonly bob: string;
  private readonly sampleBillIds: Set<string>;

  constructor(private readonly service: TestService) {
    this.set = service.state.accountSet(this.owner.epids[0]!);
    // The sample bills are posted first, so that they do not use the new customers.
    this.sampleBillIds = new Set(this.book.validBills().map(({ id }) => id));
    this.ann = this.addCustomer('Ann', '1');
    this.bob = this.addCustomer('Bob', '3');
  }

  get book() {
    return bookOf(this.set);
  }

  private get owner() {
    return this.service.state.logins.find(({ mobile }) => mobile === ENGLISH_LOGIN)!;
  }

  /** The valid bills of a kind that were saved during the test. */
  newBills(kind: BillKind = saleKind) {
    return this.book.validBills(kind).filter(({ id }) => !this.sampleBillIds.has(id));
  }

  /** The figures of `newBills`. */
  bills(kind?: BillKind) {
    return this.newBills(kind).map(({ partnerId, totalNum, total, payments }) => ({
      customer: partnerId && this.set.table(partners).get(partnerId).name,
      num: totalNum,
      total,
      paid: sumRows(payments, 'amount'),
    }));
  }

  barcodeOf(styleId: string): string {
    const all = this.set.table(skus).all();
    return all.find(({ styleid }) => styleid === styleId)!.barcode;
  }

  /** Returns the mobile number of a new login for a staff member. */
  addLogin(staffId: string): string {
    const mobile = `13800000${staffId}`;
    this.service.state.logins.push({ ...this.owner, mobile, staffId });
    return mobile;
  }

  private addCustomer(name: string, pricetype: string): string {
    const fields = { name, pricetype, optime: timeText(Date.now()) };
    return this.set.table(partners).add({ ...newPartner(this.set, PartnerKind.customer), ...fields }).id;
  }
}
