import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, runInAction } from 'mobx';
import { UserApi } from '@/core/api/UserApi';
import { UserStore } from '@/core/session/UserStore';
import { GoodsItemBuilder } from '@/pages/goods-flow/form/items/GoodsItemBuilder';
import { type GoodsFormItem, GoodsFormItemType } from '@/pages/goods-flow/form/items/goodsFormItem';
import {
  defaultLayout,
  EXTRA_PRICES,
  findItemInsertPosition,
  GROUP,
  hasChosenProps,
  isExtraPrice,
  keysIn,
} from '@/pages/goods-flow/form/items/itemLayout';
import {
  defaultRequiredProps,
  defaultShowProps,
  layoutKeyOf,
  oldSupportedCustomizeProps,
} from '@/pages/goods-flow/record/goodsLayout';
import { FieldLayoutStore, type FieldRow, shownText, VIEW_TYPE } from './FieldLayoutStore';

const { t } = i18n;

/** A field, or with an empty title the header of a section. */
export interface GoodsFieldRow extends FieldRow {
  isRequire?: boolean;
  /** The form always shows the field. */
  skipSelect?: boolean;
  /** The user cannot change whether the field is required. */
  skipRequire?: boolean;
  relatePosKey?: string;
}

export const isHeader = ({ title }: GoodsFieldRow): boolean => title === '';

const HEADER: GoodsFieldRow = { key: GROUP, title: '' };

/** Without "code" a saved layout would be read as the old format. */
const ALWAYS_SHOWN = [...defaultRequiredProps, 'purinjson'];

/** Fields that are edited on a page of their own or stand for several inputs. */
const NEVER_REQUIRED = ['purinjson', 'skuPriceDTOList', 'barcode', 'maxminInv', EXTRA_PRICES];

function rowOf(item: GoodsFormItem): GoodsFieldRow {
  const key = isExtraPrice(item.key) ? EXTRA_PRICES : layoutKeyOf(item);
  const ownTitles: Partial<Record<string, string>> = {
    fileid: t('_media.title'),
    [EXTRA_PRICES]: t('_priceType.extra'),
  };
  return {
    key,
    title: ownTitles[key] ?? item.title ?? '',
    skipSelect: ALWAYS_SHOWN.includes(key),
    skipRequire: NEVER_REQUIRED.includes(key) || item.type === GoodsFormItemType.switch,
    relatePosKey: item.relatePosKey,
  };
}

/** Starts a section at each header, and numbers the headers from 1. */
function toSections(rows: readonly GoodsFieldRow[]): GoodsFieldRow[][] {
  const sections: GoodsFieldRow[][] = [];
  for (const row of rows) {
    if (isHeader(row) || !sections.length) sections.push([{ ...HEADER, key: String(sections.length + 1) }]);
    if (!isHeader(row)) sections.at(-1)!.push(row);
  }
  return sections;
}

/** Which fields the goods form shows and requires, and in which groups and order. */
@injectable()
export class GoodsPropsCustomStore extends FieldLayoutStore<GoodsFieldRow> {
  readonly title = t('_goods.goodsPropPersonal');
  readonly menuCode = 'altimo_goods_prop';
  requireItemKeys: readonly string[] = [];

  constructor(
    readonly userStore: UserStore,
    private readonly itemBuilder: GoodsItemBuilder,
    userApi: UserApi,
  ) {
    super(userApi);
    makeObservable(this);
  }

  async getSelfView(): Promise<void> {
    const { listSelfView = [] } = await this.userApi.fetchSelfView({
      jsonparam: { menuCode: this.menuCode },
    });
    const id = listSelfView.find(({ viewType }) => String(viewType) === VIEW_TYPE)?.id;
    if (id) this.pk = String(id);
    await this.userStore.getSelfView(listSelfView);
    await this.itemBuilder.loadSettings();
    this.takeKeys();
    this.setup();
  }

  setup(): void {
    this.showItems(this.buildSections());
  }

  buildSections(): GoodsFieldRow[][] {
    // Several items of the form can share a row: the extra prices, and the two kinds of unit.
    const rows = this.itemBuilder
      .shopItems()
      .map(rowOf)
      .filter((row) => !isHeader(row));
    const fields = new Map(rows.map((row) => [row.key, row]));
    const { allPropsTds } = this.userStore;
    const order = hasChosenProps(allPropsTds) ? keysIn(allPropsTds) : [...defaultLayout];
    for (const row of fields.values()) {
      if (!order.includes(row.key)) order.splice(findItemInsertPosition(order, row), 0, row.key);
    }
    return toSections(
      order.flatMap((key) => {
        if (key === GROUP) return HEADER;
        const row = fields.get(key);
        // A key that is stored twice gets one row.
        fields.delete(key);
        return row ? { ...row, ...this.flagsOf(key) } : [];
      }),
    );
  }

  /** Takes all rows, headers included, in their order after a drag. */
  @action chgItemsSortStatus(rows: readonly GoodsFieldRow[]): void {
    this.propItems = toSections(rows);
  }

  chgItemRequireStatus(key: string, isRequire: boolean): void {
    this.changeRow(key, (row) => ({ ...row, isRequire }));
  }

  saveSelfView(): Promise<void> {
    const rows = this.propItems.flat();
    return this.saveLayout(
      shownText(rows),
      rows.flatMap(({ key, isSelected, isRequire }) => (isSelected && isRequire ? key : [])).join(),
      rows.map((row) => (isHeader(row) ? GROUP : row.key)).join(),
    );
  }

  async resetSelfView(): Promise<void> {
    await this.saveLayout(defaultShowProps.join(), defaultRequiredProps.join(), defaultLayout.join());
    this.setup();
  }

  /** Unlike the form's `calculateConfig`, this compares whole keys. */
  private flagsOf(key: string) {
    const { goodsPropsTds, allPropsTds } = this.userStore;
    const followsRecord = keysIn(goodsPropsTds).includes('code')
      ? keysIn(allPropsTds).includes(key)
      : hasChosenProps(goodsPropsTds) && oldSupportedCustomizeProps.includes(key);
    return {
      isSelected:
        ALWAYS_SHOWN.includes(key) ||
        (followsRecord ? this.selectedItemKeys : defaultShowProps).includes(key),
      isRequire: (followsRecord ? this.requireItemKeys : defaultRequiredProps).includes(key),
    };
  }

  private takeKeys(): void {
    this.selectedItemKeys = keysIn(this.userStore.goodsPropsTds);
    this.requireItemKeys = keysIn(this.userStore.goodsPropsRequires);
  }

  private async saveLayout(tds: string, require: string, allTds: string): Promise<void> {
    await this.saveRecord({ tds, options: JSON.stringify({ require, allTds }) });
    runInAction(() => {
      this.userStore.goodsPropsTds = tds;
      this.userStore.goodsPropsRequires = require;
      this.userStore.allPropsTds = allTds;
    });
    this.takeKeys();
  }
}
