/*
 * Collects the entity classes of the local database in one list. The migration test walks through
 * it and expects a fresh file to have exactly the declared columns, so a column added to an entity
 * must also reach the tables that openDatabase creates.
 */
import { BarCode } from './BarCode';
import { Brand } from './Brand';
import { BrandDiscount } from './BrandDiscount';
import { Color } from './Color';
import { ColorGroup } from './ColorGroup';
import { Customer } from './Customer';
import { DBDeviceParam } from './DBDeviceParam';
import { DBSyncSchema } from './DBSyncSchema';
import { GoodsClass } from './GoodsClass';
import { Size } from './Size';
import { SizeGroup } from './SizeGroup';
import { SkuPrice } from './SkuPrice';
import { Spu } from './Spu';
import { Staff } from './Staff';
import { TmpFormData } from './TmpFormData';
import type { EntityClass } from './table';

export const entities: readonly EntityClass[] = [
  BarCode,
  Brand,
  BrandDiscount,
  Color,
  ColorGroup,
  Customer,
  DBDeviceParam,
  DBSyncSchema,
  GoodsClass,
  Size,
  SizeGroup,
  SkuPrice,
  Spu,
  Staff,
  TmpFormData,
];
