/*
 * Keeps the chosen reader power in local storage and lists the levels to choose from.
 */
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isNumber } from '@client/base/storage/shapes';

export const CHECKKEYS_RFIDPOWER = 'CHECKKEYSRFIDPOWER';

/**
 * The added 1 makes the upper bound a level too: '0' to '30' in landscape, otherwise '0' to '33'.
 */
export const powerLevels = (isLandscape: boolean): string[] =>
  Array.from({ length: (isLandscape ? 30 : 33) + 1 }, (_, level) => String(level));

export const loadPower = () => loadStored(CHECKKEYS_RFIDPOWER, isNumber);

/**
 * A failed save is logged and still resolves, so callers need not await it.
 */
export const storePower = (power: number): Promise<void> =>
  localStorage
    .save({ key: CHECKKEYS_RFIDPOWER, data: power })
    .catch((error) => kwlog(`storePower: ${error}`));
