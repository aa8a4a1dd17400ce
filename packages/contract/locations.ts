import { byApiKey, type ServerResult } from './operation';

/** A storage location of a shop or warehouse. */
export interface StorageLocation {
  id: string;
  name: string;
  capacity?: string | number;
  delFlag?: string | number;
}

/** A location is named by its id, its name or its number. */
export interface LocationQuery {
  invId?: string | number;
  locatId?: string;
  locatName?: string;
  locatNo?: string;
}

export const locationOps = {
  info: byApiKey<LocationQuery, ServerResult<StorageLocation>>('qv-vek-wms-getInvLocatInfo'),
};
