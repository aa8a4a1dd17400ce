import { injectable } from '@client/base/container/storeContainer';
import { BillDetailStore } from '../detail/BillDetailStore';

/** The bill of the side panel. It shows the lines as the server sends them, and knows no customer record. */
@injectable()
export class BillDetailModalStore extends BillDetailStore {
  /** Repeated sales stay marked. */
  protected override get copiesKeepMarks(): boolean {
    return true;
  }
}
