import type { SubmissionDraft } from '@client/base/request/Submission';
import { listOf, recordOf } from '@client/base/storage/shapes';
import type { Id } from '@client/contract/session';
import { type LocationRow, markOf, type NamedLocation } from './locationRow';

/** "singleLoc": all goods go to one location. "multiLoc": each row has its own. */
export type OnShellMode = 'singleLoc' | 'multiLoc';

/** What is entered on a form for the goods of a location. */
export interface LocationDraft extends SubmissionDraft {
  /** The location whose goods are chosen. */
  goodsLocationId?: Id;
  shoppingCarList: readonly LocationRow[];
  stockVersion?: Id;
  // A put-away or a move
  onLocat?: NamedLocation;
  offLocat?: NamedLocation;
  onShellMode?: OnShellMode;
  // A count
  inventoryLocat?: NamedLocation;
  remark?: string;
  /** The company, since another one may have a warehouse with the same id. */
  epid?: string;
}

export const isLocationDraft = recordOf<LocationDraft>({
  shoppingCarList: listOf<LocationRow>(recordOf()),
});

/** The last save had no response, so it may be stored. */
export function isUnanswered({ goodsLocationId, shoppingCarList, unanswered = [] }: LocationDraft) {
  const marks = shoppingCarList.map((row) => markOf(goodsLocationId, row));
  return unanswered.some((save) => !save.addedPk && save.marks.some((mark) => marks.includes(mark)));
}
