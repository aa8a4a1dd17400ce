import { injectable } from '@client/base/container/storeContainer';
import { isRefusal } from '@client/base/request/KWError';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GoodsDao } from '@/core/database/dao/GoodsDao';

/** What a new style is recognised by. The number is empty if the service chooses it. */
export interface NewStyle {
  code: string;
  name: string;
  colorids: string;
  sizeids: string;
}

export interface StoredStyle {
  id: string;
  label: string;
}

/** What the user knows a new style by: its number, or its name if the service chooses the number. */
export const labelOf = ({ code, name }: Pick<NewStyle, 'code' | 'name'>): string => code || name;

const sorted = (ids: string) => ids.split(',').sort().join();

/** Finds the new style again that was stored although its save got no response, so that a retry changes it. */
@injectable()
export class NewStyleSave {
  private unanswered?: { style: NewStyle; idsBefore: string[] };

  constructor(
    private readonly goodsDao: GoodsDao,
    private readonly syncSvc: DBSyncSvc,
  ) {}

  async send<Result>(style: NewStyle, request: () => Promise<Result>): Promise<Result> {
    const idsBefore = await this.idsOf(style);
    this.unanswered = undefined;
    try {
      return await request();
    } catch (error) {
      if (!isRefusal(error)) this.unanswered = { style, idsBefore };
      throw error;
    }
  }

  /** The style that the last save stored without a response, if there is one. */
  async findStored(): Promise<StoredStyle | undefined> {
    if (!this.unanswered) return undefined;
    const { style, idsBefore } = this.unanswered;
    await this.syncSvc.syncDataWithType('dres_style');
    const id = (await this.idsOf(style)).find((found) => !idsBefore.includes(found));
    if (!id) return undefined;
    this.unanswered = undefined;
    return { id, label: labelOf(style) };
  }

  private async idsOf({ code, name, colorids, sizeids }: NewStyle): Promise<string[]> {
    const styles = await this.goodsDao.getGoodsWithName(name);
    return styles
      .filter((style) => !code || style.code === code)
      .filter(
        (style) => sorted(style.colorids) === sorted(colorids) && sorted(style.sizeids) === sorted(sizeids),
      )
      .map(({ id }) => String(id));
  }
}
