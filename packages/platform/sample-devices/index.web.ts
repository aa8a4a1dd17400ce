import { developerOption } from '../browser/developerOption';

/** Turned on by `/?devices=sample` and off by `/?devices=none`. The module must load at start-up. */
export const usesSampleDevices: boolean = developerOption('devices') === 'sample';
