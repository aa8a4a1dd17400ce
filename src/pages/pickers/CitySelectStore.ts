import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CategoryNode } from '@client/contract/goodsBaseData';
import type { NamedId } from '@client/contract/session';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { NONE_ROW, namedRow } from '@/components/entity-picker/pickerRow';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';

type Area = NamedId & { parentName?: string };

const flatten = (nodes: readonly CategoryNode[], parentName?: string): Area[] =>
  nodes.flatMap(({ id, name, children = [] }) => [{ id, name, parentName }, ...flatten(children, name)]);

/** The area tree as a flat list. It is fetched once and searched on the device. */
@injectable()
export class CitySelectStore extends EntitysSelectBaseStore<Area> {
  private areas?: Area[];

  constructor(private readonly api: GoodsBaseDataApi) {
    super();
    this.reset();
  }

  reset(): void {
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t('region') }),
      searchConfig: { placeholder: i18n.t('searchName') },
      isPaged: false,
      noneRow: NONE_ROW,
    });
  }

  protected async fetchPage({ searchText }: PickerQuery) {
    const areas = this.areas ?? (await this.refreshSource());
    const sought = searchText.toLowerCase();
    return areas.filter(({ name, parentName = '' }) =>
      `${parentName},${name}`.toLowerCase().includes(sought),
    );
  }

  protected toRow(area: Area) {
    return { ...namedRow(area), prefixTitle: area.parentName };
  }

  protected async refreshSource() {
    this.areas = flatten((await this.api.fetchGoodsCategoryTreeList()).dataList ?? []);
    return this.areas;
  }
}
