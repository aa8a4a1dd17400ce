import { injectable } from '@client/base/container/storeContainer';
import type { PartnerGoodsRow } from '@client/contract/partners';
import { PartnerGoodsStore } from './PartnerGoodsStore';

/** The goods of a customer that are not linked to an own style yet, for multiple selection. */
@injectable()
export class BatchAddGoodsStore extends PartnerGoodsStore {
  constructor() {
    super();
    this.isSelectMode = true;
  }

  protected getQuestion() {
    const question = super.getQuestion();
    return { ...question, filter: { ...question.filter, onlyNoBind: 1 } };
  }

  get hasChanges(): boolean {
    return this.selectCount > 0;
  }

  isChecked(goods: PartnerGoodsRow): boolean {
    return this.list.checked.has(this.getItemFormModel(goods));
  }

  toggle(goods: PartnerGoodsRow): void {
    this.list.checked.toggle(this.getItemFormModel(goods));
  }
}
