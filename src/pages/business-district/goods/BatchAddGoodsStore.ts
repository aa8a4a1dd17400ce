import { injectable } from '@client/base/container/storeContainer';
import { PartnerGoodsStore } from './PartnerGoodsStore';

/** A customer's goods without an own style, to be checked. */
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

  isChecked({ partnerStyleId }: { partnerStyleId: string }): boolean {
    return this.selectItems.some(({ key }) => key === partnerStyleId);
  }
}
