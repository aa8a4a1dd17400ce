/*
 * Maps each sync type to the table it fills: a label for user messages, the entity that takes the
 * rows, and the events to emit after a change. Types and entities have different names, as with
 * dres_style and Spu, so code that knows only the type finds the rest here. The record is keyed by
 * SyncType, so a type without an entry doesn't compile.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { KeyIn } from '@client/base/i18n/KeyIn';
import type { SyncType } from '@client/contract/baseData';
import { type DBSyncEvent, DBSyncEventTypes } from './DBSyncEventTypes';
import { BarCode } from './entities/BarCode';
import { Brand } from './entities/Brand';
import { BrandDiscount } from './entities/BrandDiscount';
import { Color } from './entities/Color';
import { ColorGroup } from './entities/ColorGroup';
import { Customer } from './entities/Customer';
import { DBDeviceParam } from './entities/DBDeviceParam';
import { GoodsClass } from './entities/GoodsClass';
import { Size } from './entities/Size';
import { SizeGroup } from './entities/SizeGroup';
import { SkuPrice } from './entities/SkuPrice';
import { Spu } from './entities/Spu';
import { Staff } from './entities/Staff';
import type { EntityClass } from './entities/table';

export interface SyncTable {
  /** The table's name in user messages. */
  readonly name: string;
  readonly entity: EntityClass;
  /** Emitted after its rows have changed. */
  readonly events: readonly DBSyncEvent[];
}

/**
 * Builds one entry. The events are optional: the one for sc_dict_brand passes none and gets an
 * empty list, while the one for sc_dwxx lists two, for customers and for providers.
 */
const table = (textKey: KeyIn<'_syncTable'>, entity: EntityClass, ...events: DBSyncEvent[]): SyncTable => ({
  // A getter looks the text up at each read. A plain field would keep the text from the moment
  // this module was loaded, whatever the language is later. Spreading an entry into a new object
  // would fix the text in the same way.
  get name() {
    return i18n.t(`_syncTable.${textKey}`);
  },
  entity,
  events,
});

const { SYNC_GOODS, SYNC_GOODS_DETAILS, SYNC_CUSTOMER, SYNC_PROVIDER, SYNC_COLOR, SYNC_SIZE } =
  DBSyncEventTypes;

/** Their rows can depend on the user's shop. */
export const GOODS_TABLES: readonly SyncType[] = [
  'dres_style',
  'dres_style_detail',
  'dres_style_detail_price',
];

/** The synchronised tables. Small ones that the first screen needs come first. */
export const syncTables: Readonly<Record<SyncType, SyncTable>> = {
  sc_dict_color: table('colors', Color, SYNC_COLOR),
  sc_dict_size: table('sizes', Size, SYNC_SIZE),
  sc_dict_color_group: table('colorGroups', ColorGroup),
  sc_dict_size_group: table('sizeGroups', SizeGroup),
  dres_style_class: table('categories', GoodsClass),
  sc_dict_brand: table('brands', Brand),
  sc_brand_discount: table('brandDiscounts', BrandDiscount),
  sc_device_param: table('deviceParams', DBDeviceParam),
  hr_staff: table('staff', Staff),
  sc_dwxx: table('partners', Customer, SYNC_CUSTOMER, SYNC_PROVIDER),
  dres_style: table('styles', Spu, SYNC_GOODS),
  dres_style_detail: table('barcodes', BarCode, SYNC_GOODS_DETAILS),
  dres_style_detail_price: table('prices', SkuPrice),
};
