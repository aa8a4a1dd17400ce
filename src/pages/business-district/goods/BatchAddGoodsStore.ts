import { injectable } from '@client/base/container/storeContainer';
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

  isChecked({ partnerStyleId }: { partnerStyleId: string }): boolean {
    return this.selectItems.some(({ key }) => key === partnerStyleId);
  }
}
