import type { Id } from '@client/contract/session';
import type { SwipeItem } from '@client/vek-component/list/SwipeCell';

/** What a picker shows and returns. */
export interface PickerRow<Entity = unknown> {
  /** Empty for the "none" row, which clears the caller's field. */
  id: string;
  /** Empty for the "none" row. */
  title: string;
  subTitle?: string;
  prefixTitle?: string;
  originData?: Entity;
  checked?: boolean;
  swipeItems?: readonly SwipeItem[];
}

/** A list of ids, or one text of ids joined by ",". */
export type IdList = Id | readonly Id[] | null | undefined;

export const NONE_ROW = { id: '', title: '' } as const;

export const splitIds = (ids: IdList): string[] =>
  String(ids ?? '')
    .split(',')
    .filter(Boolean);

export const namedRow = <Entity extends { id: Id; name: string }>(entity: Entity): PickerRow<Entity> => ({
  id: String(entity.id),
  title: entity.name,
  originData: entity,
});
