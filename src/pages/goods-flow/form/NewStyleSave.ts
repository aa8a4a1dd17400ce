import { injectable } from '@client/base/container/storeContainer';
import type { GoodsRecord } from '@client/contract/goods';
import { NewRecordSave } from '@/components/form-edit/NewRecordSave';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GoodsDao } from '@/core/database/dao/GoodsDao';

/** What the user knows a new style by: its number, or its name if the service chooses the number. */
export const labelOf = ({ code, name = '' }: Partial<GoodsRecord>): string => code || name;

const sorted = (ids = '') => ids.split(',').sort().join();

/** Finds the new style again that was stored although its save got no response, so that a retry changes it. */
@injectable()
export class NewStyleSave extends NewRecordSave<Partial<GoodsRecord>> {
  constructor(goodsDao: GoodsDao, syncSvc: DBSyncSvc) {
    super({
      async idsOf({ code, name = '', colorids, sizeids }) {
        const styles = await goodsDao.getGoodsWithName(name);
        return styles
          .filter((style) => !code || style.code === code)
          .filter(
            (style) =>
              sorted(style.colorids) === sorted(colorids) && sorted(style.sizeids) === sorted(sizeids),
          )
          .map(({ id }) => String(id));
      },
      sync: () => syncSvc.syncDataWithType('dres_style'),
    });
  }
}
