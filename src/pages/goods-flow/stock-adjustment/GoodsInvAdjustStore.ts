/*
 * Loads the stock of one style's SKUs, keeps it beside the typed quantities and sends only the
 * differences. Figures and stock version are replaced together by a load, and a save sends that
 * version along with the differences. Sending and reloading are both handed to `saveShownFigures`;
 * since typed quantities survive a reload, the differences are then worked out again from the
 * newer stock.
 */
import { injectable } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { Submission } from '@client/base/request/Submission';
import { getNumRound } from '@client/base/util/appUtils';
import type { Id } from '@client/contract/session';
import { formSections } from '@/components/form-edit/formSections';
import { saveShownFigures } from '@/components/save-failure/saveShownFigures';
import { InventoryApi } from '@/core/api/InventoryApi';
import { UserStore } from '@/core/session/UserStore';
import { SkuTableStore } from '../form/sku-table/SkuTableStore';
import { roundedText } from '../form/sku-table/typedNumber';
import { colorSizeKey } from '../record/goodsRecord';

export type StockField = 'stock' | 'num';

/** Corrects the stock of one style in the user's shop. An empty `num` leaves the stock of its SKU as it is. */
@injectable()
export class GoodsInvAdjustStore extends SkuTableStore<StockField> {
  private styleId: Id = '';
  /**
   * Belongs to the figures on display. Sending it with figures of another load would defeat the
   * comparison with the current stock.
   */
  private stockVersion?: Id;
  private readonly submission = new Submission();

  constructor(
    private readonly api: InventoryApi,
    readonly userStore: UserStore,
  ) {
    super();
  }

  private get shopId(): Id {
    return this.userStore.user?.invid ?? '';
  }

  /** What was typed stays when the stock is loaded again. */
  async load(styleId: Id): Promise<void> {
    const { dataList = [], stockVersion } = await this.api.fetchCurrentInvList({
      pagesize: 0,
      propdresStyleid: styleId,
      invid: this.shopId,
    });
    this.styleId = styleId;
    this.stockVersion = stockVersion;
    // Has to be read before the rows are replaced and `num` is written below. The key is made of
    // colour and size, so a text finds its SKU again even if the order has changed.
    const typed = new Map(this.skus.map(({ key }) => [key, this.textOf(key, 'num')]));
    // Sections by colour are built and flattened again, which puts the sizes of one colour next to
    // each other.
    const rows = formSections(dataList, ({ colorid }) => colorid).flatMap(({ data }) => data);
    this.setSkus(
      rows.map(({ colorid, sizeid, propdresColorName, propdresSizeName }) => ({
        key: colorSizeKey(colorid, sizeid),
        colorId: String(colorid),
        colorName: propdresColorName,
        sizeId: String(sizeid),
        sizeName: propdresSizeName,
      })),
    );
    for (const { colorid, sizeid, invnum = '0' } of rows) {
      const key = colorSizeKey(colorid, sizeid);
      this.setItemValueForKey(key, 'stock', String(invnum));
      this.setItemValueForKey(key, 'num', typed.get(key) ?? '');
    }
  }

  /** The differences to the stock as it was loaded. */
  get changes() {
    return this.skus.flatMap(({ key, colorId, sizeId }) => {
      const [num, invnum] = [this.textOf(key, 'num'), this.textOf(key, 'stock')];
      // With a stock of 10, a typed 12 gives 2 and a typed 0 gives -10, since the text "0" is not
      // empty. An empty text gives 0, which drops the SKU in the next line.
      const difference = num ? decimalMath.minus(roundedText(num, getNumRound()), invnum) : 0;
      return difference ? [{ colorid: colorId, sizeid: sizeId, num: difference, invnum }] : [];
    });
  }

  override get hasChanges(): boolean {
    return this.changes.length > 0;
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  save() {
    // Read once, so that the request keeps these figures even if the user types on or a load
    // replaces them while it is prepared.
    const { styleId: styleid, shopId: invid, changes: details, stockVersion } = this;
    const marks = details.map(({ colorid, sizeid }) => `${invid} ${colorSizeKey(colorid, sizeid)}`);
    return saveShownFigures(
      () =>
        this.submission.send(
          { styleid, invid, details },
          (jsonparam) => this.api.saveInvAdjust({ jsonparam: { ...jsonparam, stockVersion } }),
          { marks },
        ),
      () => this.load(styleid),
    );
  }
}
