import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { runInAction } from 'mobx';
import { PrintBarCodeByCodeStore } from '@/components/batch-print-barcode/PrintBarCodeByCodeStore';

type Id = string | number;

const styleMissing = () => new Error(i18n.t('goodsNotOnDevice'));

/** Labels for styles that the user picks. The page shows the grid while it has rows, and otherwise the list. */
@injectable()
export class PrintBarCodeBatchStore extends PrintBarCodeByCodeStore {
  /** Lists every colour and size of the styles, without labels. Rejects afterwards if the device lacks a style. */
  async addStyles(styleIds: readonly Id[]): Promise<void> {
    const styles = await Promise.all(styleIds.map((id) => this.rowsOfStyle(id)));
    this.addSKUs(styles.flatMap((rows) => rows ?? []));
    void this.loadStocks(styleIds).catch((error) => kwlog(`fetchGoodsInvNum ${error}`));
    if (styles.includes(undefined)) throw styleMissing();
  }

  /** One after the other, because the goods list may pass many styles. */
  private async loadStocks(styleIds: readonly Id[]): Promise<void> {
    for (const id of styleIds) await this.loadStock(id);
  }

  async openGrid(styleId: Id): Promise<void> {
    if (await this.loadDetails(styleId)) throw styleMissing();
  }

  closeGrid(): void {
    runInAction(() => this.colorsizeDetailMap.clear());
  }

  /** Moves the grid's rows that have labels to the list. Returns false, and keeps the grid, if there are none. */
  takeGrid(): boolean {
    const rows = this.detailData.details.filter(({ num }) => num > 0);
    this.addSKUs(rows);
    if (rows.length) this.closeGrid();
    return rows.length > 0;
  }
}
