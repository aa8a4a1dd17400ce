/*
 * Pairs one generic list screen, EntitysSelectScreen, with a different store for each kind of row,
 * so the screens exported here differ only in their store. The store class handed to screenOf
 * decides what is listed, and withLocalStore joins store and screen into one component. A further
 * picker of this shape needs a store that extends EntitysSelectBaseStore and one more call of
 * screenOf.
 */
import { type StoreClass, withLocalStore } from '@client/base/container/storeContainer';
import type { EntitysSelectBaseStore, PickerEntity } from '@/components/entity-picker/EntitysSelectBaseStore';
import { EntitysSelectScreen } from '@/components/entity-picker/EntitysSelectScreen';
import { BrandSelectStore } from './BrandSelectStore';
import { CitySelectStore } from './CitySelectStore';
import { ClassSelectStore } from './ClassSelectStore';
import { CustomerCateSelectStore } from './CustomerCateSelectStore';
import { CustomerSelectStore } from './CustomerSelectStore';
import {
  GoodsDesignerListStore,
  GoodsWashingListStore,
  ShippingSpaceListStore,
} from './goodsDictionaryStores';
import { PackStatusSelectStore } from './PackStatusSelectStore';
import { ProviderSelectStore } from './ProviderSelectStore';
import { StaffSelectStore } from './StaffSelectStore';
import { UnitSelectStore } from './UnitSelectStore';

/**
 * The type parameter ties both halves to the same row type, so a store of one entity cannot be
 * joined to a screen for another. Naming EntitysSelectScreen with its type argument only fixes the
 * type; nothing is rendered or called here.
 */
const screenOf = <Entity extends PickerEntity>(Store: StoreClass<EntitysSelectBaseStore<Entity>>) =>
  withLocalStore(EntitysSelectScreen<Entity>, Store);

export const BrandSelectScreen = screenOf(BrandSelectStore);
export const CitySelectScreen = screenOf(CitySelectStore);
export const ClassSelectScreen = screenOf(ClassSelectStore);
export const CustomerCateSelectScreen = screenOf(CustomerCateSelectStore);
export const CustomerSelectListScreen = screenOf(CustomerSelectStore);
export const GoodsDesignerListScreen = screenOf(GoodsDesignerListStore);
export const GoodsWashingListScreen = screenOf(GoodsWashingListStore);
export const PackStatusSelectScreen = screenOf(PackStatusSelectStore);
export const ProviderSelectScreen = screenOf(ProviderSelectStore);
export const ShippingSpaceListScreen = screenOf(ShippingSpaceListStore);
export const StaffSelectScreen = screenOf(StaffSelectStore);
export const UnitSelectScreen = screenOf(UnitSelectStore);
