import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';

/** How received goods are put on storage locations. The numbers are stored and sent: see `resolveLocationScanAction`. */
export enum OnShellTypeEnum {
  /** Not yet: they stay on the default location. */
  None,
  /** All on one location. */
  ByOrder,
  /** Each style on a location of its own. */
  ByStyle,
}

export interface OnShellOption {
  id: OnShellTypeEnum;
  name: string;
}

/** A shop may limit the choice to one location per bill. */
export const onShellTypes = (isLimited = false): OnShellOption[] => [
  { id: OnShellTypeEnum.None, name: i18n.t('shelf.later') },
  { id: OnShellTypeEnum.ByOrder, name: i18n.t('shelf.oneLocation') },
  ...(isLimited ? [] : [{ id: OnShellTypeEnum.ByStyle, name: i18n.t('shelf.byStyle') }]),
];

/** The option with a stored value or, when it is no longer offered, the first one. */
export const restoreOnShellMode = (
  stored: Id | undefined,
  options: readonly OnShellOption[],
): OnShellOption => options.find(({ id }) => sameId(id, stored)) ?? options[0]!;
