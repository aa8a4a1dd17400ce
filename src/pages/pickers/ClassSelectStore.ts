import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { NamedId } from '@client/contract/session';
import { EntitysSelectBaseStore } from '@/components/entity-picker/EntitysSelectBaseStore';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';

/** The goods classes that are in use. */
@injectable()
export class ClassSelectStore extends EntitysSelectBaseStore<NamedId> {
  constructor(private readonly api: GoodsBaseDataApi) {
    super();
    this.reset();
  }

  reset(): void {
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t('class') }),
      searchConfig: { hidden: true },
      emptyHidden: true,
      isPaged: false,
    });
  }

  protected async fetchPage() {
    return (await this.api.getUsedMatClass()).usedmatcls ?? [];
  }
}
