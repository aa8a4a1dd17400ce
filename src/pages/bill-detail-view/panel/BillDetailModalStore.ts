import { injectable } from '@client/base/container/storeContainer';
import type { BillLine } from '@/billing/lines/billLine';
import { copyLines } from '@/billing/lines/copyLines';
import { BillDetailStore } from '../detail/BillDetailStore';

/** The bill of the side panel. It shows the lines as the server sends them, and knows no customer record. */
@injectable()
export class BillDetailModalStore extends BillDetailStore {
  /** The copies keep their repeat-sale marks. */
  override getCopyData(targetRoute?: string, asReturn = false): BillLine[] {
    const marked = copyLines(this.lines);
    return super
      .getCopyData(targetRoute, asReturn)
      .map((line, index) => ({ ...line, repFlag: marked[index]?.repFlag }));
  }
}
